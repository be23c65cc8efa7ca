using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>One way to improve a unit: its current step, the next one, and the cost.</summary>
public sealed class Menu_Profile_UnitWindow_LvUp : Component
{
    public Menu_Profile_UnitWindow.eStepType _type;
    public Label m_Before;
    public Label m_After;

    /// <summary>Classes have icons instead of numbers.</summary>
    public Picture m_Before_Class;

    public Picture m_After_Class;
    public ShortList m_Costs;

    /// <summary>Shown in place of the costs when only copies of the unit lead to its next class.</summary>
    public Node _notUseItemText;

    public Image_Change m_Button;

    /// <summary>Shown when the player can pay for the next step.</summary>
    public Badge m_Badge;

    public bool CanGrow { get; private set; }

    public void Setup(UNIT_INFO unit)
    {
        var step = new GrowthStep(unit, _type, AppManager.UserData);
        Node.Active = step.IsOffered;
        var isClass = _type == Menu_Profile_UnitWindow.eStepType.LIMIT_UP;
        m_Before.Text = isClass ? "" : step.Reached.ToString(CultureInfo.InvariantCulture);
        m_After.Text = step.IsTop ? M_MESSAGE_MULTI_DICT.GetText("mesCstatus_Max")
            : isClass ? ""
            : (step.Reached + 1).ToString(CultureInfo.InvariantCulture);
        ShowClass(m_Before_Class, step.Reached, isClass);
        ShowClass(m_After_Class, step.Reached + 1, isClass && !step.IsTop);
        m_Costs.Fill(
            step.Costs,
            (CostIcon row, (int Item, int Count, bool IsEnough) cost) => row.Setup(cost.Item, cost.Count, cost.IsEnough));
        _notUseItemText.Active = step.IsOnlyByCopies;
        CanGrow = step.IsOffered && step.CanPay;
        m_Badge.Set(CanGrow);

        // Players who can't pay yet can still see what the step would change.
        m_Button.ChangeIndex(step.IsTop ? 1 : 0);
        m_Button.Get<Picture>().TakesTaps = !step.IsTop;
    }

    private static void ShowClass(Picture sign, int unitClass, bool isShown)
    {
        sign.Enabled = isShown;
        if (isShown)
        {
            sign.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_ICON_CLASS, unitClass);
        }
    }
}
