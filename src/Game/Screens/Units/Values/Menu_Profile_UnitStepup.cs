using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>One value of a unit that grows: what it is and what is added, until the animation puts the new value in its place.</summary>
[UsesAnimation(Sets = "apply skip", Awaits = "apply_loop")]
public sealed class Menu_Profile_UnitStepup : Component
{
    public Picture m_Icon;
    public Label m_Title;
    public Label m_Value;
    public Label m_Value_new;
    public Label m_Plus;
    public Label m_Plus_new;

    /// <summary>A row that has nothing to add.</summary>
    public bool IsNameUnit { get; private set; }

    /// <param name="growth">The line of the growth table that changes the value; none when nothing does.</param>
    /// <param name="steps">How often it counts already.</param>
    /// <param name="added">How often it will count in addition.</param>
    public void Setup(UNIT_INFO unit, StatusData status, StepupData growth, int steps, int added)
    {
        Node.Name = status.m_StatsuStr;
        m_Icon.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_ICON_STATUS, status.m_StatsuNo);
        IsNameUnit = !unit.ParamCalc.IsMember(status.m_StatsuStr);
        m_Title.Text = Menu_Profile_UnitStatus.GetTitle_String(unit, status);
        SetValue(Menu_Profile_UnitStatus.GetValue_String(unit, status));
        SetValueNew(IsNameUnit ? "" : Menu_Profile_UnitStatus.GetValue_String(unit, status));
        m_Plus.Text = m_Plus_new.Text = IsNameUnit || growth is null
            ? ""
            : Menu_Profile_UnitStatus.GetPlus_String(unit, status, growth, steps, added);
    }

    /// <summary>Leads from the value that a unit had to the one that it has now.</summary>
    public void SetupGrown(UNIT_INFO before, UNIT_INFO after, StatusData status)
    {
        // Gains count from the unit as it stood, not from its first level.
        var stood = new UNIT_INFO { m_UnitData = before.Data, m_UnitParam_Base = before.ParamCalc, m_UnitParam_Calc = before.ParamCalc };
        Setup(stood, status, WholeGain(before, after, status), 0, 1);
        SetValueNew(Menu_Profile_UnitStatus.GetValue_String(after, status));
    }

    public void SetValue(string text) => m_Value.Text = text;

    public void SetValueNew(string text) => m_Value_new.Text = text;

    /// <param name="delay">Rows follow one another.</param>
    public void PlayApplyAnim(float delay)
    {
        if (!IsNameUnit)
        {
            After(delay, () => Node.Get<Animator>().SetBool("apply", true));
        }
    }

    public void PlayApplyAnimSkip() => Node.Get<Animator>().SetBool("skip", true);

    /// <summary>The new value stands in its place.</summary>
    public bool UpdateApplyLoop() => IsNameUnit || Node.Get<Animator>().GetBool("apply_loop");

    /// <summary>Everything that has changed a value, as if one line of a growth table had done it.</summary>
    private static StepupData WholeGain(UNIT_INFO before, UNIT_INFO after, StatusData value) => new()
    {
        m_Type = StepupData.eUpType.Addition,
        m_StepLevel = 1,
        m_StatsuStr = value.m_StatsuStr,
        m_StepValue = value.m_StatsuNo == Menu_Profile_UnitStatus.AttackPerSecond
            ? (int)after.AttackSec - (int)before.AttackSec
            : after.ParamCalc.GetMemberValue_Float(value.m_StatsuStr) - before.ParamCalc.GetMemberValue_Float(value.m_StatsuStr),
    };
}
