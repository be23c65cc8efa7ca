using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>One way to grow: where the unit stands, where a step leads, and what it costs.</summary>
public sealed class Menu_Profile_UnitWindow_LvUp : Component
{
    public Menu_Profile_UnitWindow.eStepType _type;
    public Label m_Before;
    public Label m_After;
    public ShortList m_Costs;
    public Image_Change m_Button;

    public void Setup(UNIT_INFO unit)
    {
        var step = GrowthStep.Of(unit, _type, AppManager.UserData);
        Node.Active = step.IsOffered;
        m_Before.Text = step.Reached.ToString(CultureInfo.InvariantCulture);
        m_After.Text = step.IsTop
            ? M_MESSAGE_MULTI_DICT.GetText("mesCstatus_Max")
            : (step.Reached + 1).ToString(CultureInfo.InvariantCulture);
        m_Costs.Fill(
            step.Costs,
            (Menu_Profile_UnitCost row, (int Item, int Count, bool IsEnough) cost) => row.Setup(cost.Item, cost.Count, cost.IsEnough));
        m_Button.ChangeIndex(step.CanPay ? 0 : 1);
        m_Button.Get<Picture>().TakesTaps = step.CanPay;
    }
}
