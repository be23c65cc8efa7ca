using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>One value of a unit that grows: what it is and what is added, until the animation has counted that in.</summary>
[UsesAnimation(Sets = "apply skip", Awaits = "apply_loop")]
public sealed class Menu_Profile_UnitStepup : Component
{
    public Picture m_Icon;
    public Label m_Title;
    public Label m_Value;
    public Label m_Value_new;
    public Label m_Plus;

    /// <summary>A row that has nothing to add.</summary>
    public bool IsNameUnit { get; private set; }

    /// <summary>Leads from the value that a unit had to the one that it has now.</summary>
    public void Setup(UNIT_INFO before, UNIT_INFO after, StatusData status)
    {
        Node.Name = status.m_StatsuStr;
        m_Icon.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_ICON_STATUS, status.m_StatsuNo);
        IsNameUnit = !after.ParamCalc.IsMember(status.m_StatsuStr);
        m_Title.Text = Menu_Profile_UnitStatus.GetTitle_String(after, status);
        m_Value.Text = Menu_Profile_UnitStatus.GetValue_String(before, status);
        m_Value_new.Get<Menu_StepupUnitStatusDemo>().Setup(
            way => IsNameUnit ? "" : Menu_Profile_UnitStatus.GetValue_String(before, after, status, way));
        m_Plus.Text = IsNameUnit ? "" : Menu_Profile_UnitStatus.GetPlus_String(before, after, status);
    }

    /// <summary>Puts the new values in their places, one row after the other.</summary>
    public static void PlayApplyAnim(IEnumerable<Menu_Profile_UnitStepup> rows)
    {
        const float between = 0.6f;
        foreach (var (number, row) in rows.Index().Where(entry => !entry.Item.IsNameUnit))
        {
            row.After(number * between, () => row.Node.Get<Animator>().SetBool("apply", true));
        }
    }

    public void PlayApplyAnimSkip() => Node.Get<Animator>().SetBool("skip", true);

    /// <summary>The new value stands in its place.</summary>
    public bool UpdateApplyLoop() => IsNameUnit || Node.Get<Animator>().GetBool("apply_loop");
}
