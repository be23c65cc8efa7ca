using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>One way to grow: where the unit stands, where a step leads, and what it costs. What the player lacks is red.</summary>
public sealed class Menu_Profile_UnitWindow_LvUp : Component
{
    private static readonly Rgba Missing = Rgba.Parse("#EE5F52");

    public Menu_Profile_UnitWindow.eStepType _type;
    public Label m_Before;
    public Label m_After;

    /// <summary>Children: places with "Icon" and "Text".</summary>
    public Node m_Costs;

    public Node m_Button;

    public void Setup(UNIT_INFO unit)
    {
        var (value, isTop, step) = _type switch
        {
            Menu_Profile_UnitWindow.eStepType.LIMIT_UP => (unit.Data.m_ClassID, unit.IsRankMax, unit.GetStepPtnClass()),
            Menu_Profile_UnitWindow.eStepType.LEVEL_UP => (unit.Level, unit.IsLevelMax, unit.GetStepPtnLevel()),
            _ => (unit.Data.m_Skill, unit.IsSkillMax, unit.GetStepPtnSkill()),
        };
        Node.Active = _type switch
        {
            Menu_Profile_UnitWindow.eStepType.LIMIT_UP => unit.ParamBase.m_ClassID > 0,
            Menu_Profile_UnitWindow.eStepType.LEVEL_UP => unit.ParamCalc.IsLevelUp,
            _ => unit.ParamCalc.IsSkillUp,
        };
        m_Before.Text = value.ToString(CultureInfo.InvariantCulture);
        m_After.Text = isTop ? M_MESSAGE_MULTI_DICT.GetText("mesCstatus_Max") : (value + 1).ToString(CultureInfo.InvariantCulture);
        var canPay = ShowCosts(isTop ? null : step);
        m_Button.Get<Image_Change>().ChangeIndex(canPay ? 0 : 1);
        m_Button.Get<Picture>().TakesTaps = canPay;
    }

    /// <summary>True when the player can pay.</summary>
    private bool ShowCosts(M_STEP_PTN step)
    {
        var costs = step is null ? [] : JsonHelper.ArryFromJson(step.m_Material_ItemIDJson)
            .Zip(JsonHelper.ArryFromJson(step.m_Material_ItemNumJson))
            .Prepend((ITEM_ID.COIN, step.m_Material_Coin_Num))
            .Where(cost => cost.Item2 > 0)
            .ToArray();
        var canPay = step is not null;
        for (var i = 0; i < m_Costs.Children.Count; i++)
        {
            var place = m_Costs.Children[i];
            place.Active = i < costs.Length;
            if (place.Active)
            {
                var (item, count) = costs[i];
                var isEnough = AppManager.UserData.GetHaveItemNum(item) >= count;
                canPay &= isEnough;
                place.Find("Icon").Get<Picture>().Sprite = AppManager.Resource.LoadItemIcon(item, 0);
                place.Get<PresetHelpWindow>().SetItemMessage(item);
                var text = place.Find("Text").Get<Label>();
                text.Text = string.Create(CultureInfo.InvariantCulture, $"x{count}");
                text.Tint = isEnough ? Rgba.White : Missing;
            }
        }

        return canPay;
    }
}
