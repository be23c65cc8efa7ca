using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Shows a unit that has just reached a new class, and how its values change. It closes by itself; the caller continues when its node is
/// destroyed.
/// </summary>
[UsesAnimation(Sets = "landed tap apply_wait", Awaits = "apply_wait apply_loop end")]
public sealed class Menu_AutoClassUpWindow : Component, IHoldsPlayer
{
    public GreatMoment m_Moment;

    /// <summary>Circle the unit's shadow and fly into it.</summary>
    public Picture[] m_Quills = [];

    public Picture m_IconClass_Before;
    public Picture m_IconClass_After;

    /// <summary>The values that grow with the class.</summary>
    public ShortList m_Stepup_Values;

    public Animator m_Animator;

    /// <summary>Played when the unit is revealed.</summary>
    public SoundClip m_Jingle;

    private IReadOnlyList<Menu_Profile_UnitStepup> _rows = [];
    private eState _state;

    private enum eState
    {
        /// <summary>Nothing to show.</summary>
        Non,
        Start,
        ApplyWait,
        End,
    }

    /// <param name="unit">The unit at its new class.</param>
    public static Node Create(UNIT_INFO unit)
    {
        var window = Util.Create<Menu_AutoClassUpWindow>(AppManager.GetPopupNode);
        window.Setup(unit);
        return window.Node;
    }

    /// <summary>Shows nothing when no step leads to the unit's class.</summary>
    public void Setup(UNIT_INFO unit)
    {
        var before = new UNIT_INFO();
        before.SetDataParam(unit.Data.Clone(), unit.ParamBase);
        before.Data.m_ClassID--;
        before.UnitParamCalc();
        if (before.GetStepPtnClass() is not { } step)
        {
            return;
        }

        var after = new UNIT_INFO();
        after.SetDataParam(unit.Data.Clone(), unit.ParamBase);
        var images = AppManager.Resource;
        m_IconClass_Before.Sprite = images.GetResAtlasSpr(eAtlas.UNIT_ICON_CLASS, before.Data.m_ClassID);
        m_IconClass_After.Sprite = images.GetResAtlasSpr(eAtlas.UNIT_ICON_CLASS, after.Data.m_ClassID);
        _rows = m_Stepup_Values.Fill(
            UnitChanges.ByClass(before), (Menu_Profile_UnitStepup row, StatusData value) => row.Setup(before, after, value));

        // A class may need nothing but copies.
        var material = JsonHelper.ArryFromJson(step.m_Material_ItemIDJson).FirstOrDefault();
        var quill = images.LoadItemIcon(material, 0);
        foreach (var picture in m_Quills)
        {
            picture.Sprite = quill;
            picture.Enabled = material != 0;
        }

        var figure = images.LoadUnitPict(unit.ID, 0);
        m_Moment.Wait(figure);
        m_Moment.Reveal(figure, m_IconClass_After.Sprite);
        _state = eState.Start;
        Analytics.LogEvent(AppConfig.ANALYTICS_EVENT_CLASS_UP, ("id", unit.ID), ("level", unit.Data.m_ClassID), ("name", unit.ParamBase.m_Name_JP));
    }

    /// <summary>Called when the unit is shown in its colours.</summary>
    public void ShowNewClass()
    {
        AppManager.Audio.PlayJingle(m_Jingle);
        m_Animator.SetBool("landed", true);
    }

    /// <summary>Called for a tap anywhere, which ends the animation early once everything has been shown.</summary>
    public void ClickScreenTap()
    {
        if (_state == eState.End)
        {
            m_Animator.SetBool("tap", true);
        }
    }

    protected override void OnStep()
    {
        switch (_state)
        {
            case eState.Non:
                Node.Destroy();
                break;
            case eState.Start when m_Animator.GetBool("apply_wait"):
                Menu_Profile_UnitStepup.PlayApplyAnim(_rows);
                _state = eState.ApplyWait;
                break;
            case eState.ApplyWait when m_Animator.GetBool("apply_loop") || _rows.All(row => row.UpdateApplyLoop()):
                m_Animator.SetBool("apply_wait", false);
                _state = eState.End;
                break;
            case eState.End when m_Animator.GetBool("end"):
                Node.Destroy();
                break;
        }
    }
}
