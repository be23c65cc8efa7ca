using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A growing value of a unit: shows the old value and the gain, until the animation has added it.</summary>
[UsesAnimation(Sets = "apply skip", Awaits = "apply_loop")]
public sealed class Menu_Profile_UnitStepup : Component
{
    public Picture m_Icon;
    public Label m_Title;
    public Label m_Value;
    public Label m_Value_new;
    public Label m_Plus;

    /// <summary>Whether the row has no value to count up.</summary>
    public bool IsNameUnit { get; private set; }

    /// <summary>Sets the old and the new state of the unit.</summary>
    public void Setup(UNIT_INFO before, UNIT_INFO after, StatusData status)
    {
        status = Menu_Profile_UnitStatus.Growing(status);
        Node.Name = status.m_StatsuStr;
        m_Icon.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_ICON_STATUS, status.m_StatsuNo);
        IsNameUnit = !Menu_Profile_UnitStatus.IsKnown(after, status);
        m_Title.Text = Menu_Profile_UnitStatus.GetTitle_String(after, status);
        m_Value.Text = Menu_Profile_UnitStatus.GetValue_String(before, status);
        m_Value_new.Get<Menu_StepupUnitStatusDemo>().Setup(
            way => IsNameUnit ? "" : Menu_Profile_UnitStatus.GetValue_String(before, after, status, way));
        m_Plus.Text = IsNameUnit ? "" : Menu_Profile_UnitStatus.GetPlus_String(before, after, status);
    }

    /// <summary>Starts counting up the values, one row after the other.</summary>
    public static void PlayApplyAnim(IEnumerable<Menu_Profile_UnitStepup> rows)
    {
        const float between = 0.6f;
        foreach (var (number, row) in rows.Index().Where(entry => !entry.Item.IsNameUnit))
        {
            row.After(number * between, () => row.Node.Get<Animator>().SetBool("apply", true));
        }
    }

    public void PlayApplyAnimSkip() => Node.Get<Animator>().SetBool("skip", true);

    /// <summary>Whether the animation has reached the new value.</summary>
    public bool UpdateApplyLoop() => IsNameUnit || Node.Get<Animator>().GetBool("apply_loop");
}
