using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Growing the unit: the server takes the price and says what it has become; then the player sees what that changed.</content>
public sealed partial class Menu_Profile_UnitWindow
{
    /// <summary>Class, level, skill.</summary>
    public Menu_Profile_UnitWindow_LvUp[] m_MenuLvUpWindow = [];

    /// <summary>Shows what grew, with the step that was left and the one that was reached.</summary>
    public Node m_Node_Stepup;

    public Label m_Stepup_Title;
    public Label m_Stepup_Before;
    public Label m_Stepup_After;
    public ShortList m_Stepup_Values;

    /// <summary>By the kind of growth.</summary>
    public SoundClip[] m_Jingle = [];

    private IReadOnlyList<Menu_Profile_UnitStepup> _changes = [];

    public enum eStepType
    {
        LEVEL_UP = 0,
        SKILL_UP = 1,
        LIMIT_UP = 2,
    }

    /// <param name="type">An <see cref="eStepType"/>.</param>
    public void ClickStepup(int type)
    {
        if (m_UnitProfile is null)
        {
            return;
        }

        AppManager.Audio.PlaySE(eResSE.SE_BAR);
        var step = (eStepType)type;
        var call = new SERVER_TASK_UNIT_PROFILE(m_UnitInfo.ID);
        call.SetCoomand(step switch { eStepType.LIMIT_UP => "ClassUp", eStepType.LEVEL_UP => "LevelUp", _ => "SkillUp" }, 1);
        Ask(call, answer => Grow(step, answer));
    }

    /// <summary>The first tap shows all new values at once, the next one leads on.</summary>
    public void ClickStepupDemoEnd()
    {
        AppManager.Audio.PlaySE(eResSE.SE_CLICK);
        var growing = _changes.Where(row => !row.UpdateApplyLoop()).ToArray();
        foreach (var row in growing)
        {
            row.PlayApplyAnimSkip();
        }

        m_Node_Stepup.Active = growing.Length > 0;
    }

    private void ShowGrowth()
    {
        foreach (var panel in m_MenuLvUpWindow)
        {
            panel.Setup(m_UnitInfo);
        }
    }

    private void Grow(eStepType step, SERVER_TASK_UNIT_PROFILE answer)
    {
        // The answer writes into the player's own record.
        var before = m_UnitInfo;
        before.UnitDataClone();
        m_Stepup_Before.Text = StepReached(step);
        Take(answer);
        Scene_MenuCube.Instance.RefreshAll();
        ShowProfile(answer.m_M_UNIT_PROFILE ?? m_UnitProfile);
        ShowChanges(step, before);
    }

    private static void Take(SERVER_TASK_UNIT_PROFILE answer)
    {
        var user = AppManager.UserData;
        foreach (var item in answer.m_T_ITEM_LIST ?? [])
        {
            var spent = user.GetHaveItemNum(item.m_ItemID) - item.m_Num;
            if (spent > 0)
            {
                Analytics.LogEvent(AppConfig.ANALYTICS_EVENT_ITEM_USE, ("id", item.m_ItemID), ("num", spent), ("route", "level_up"));
            }

            user.SwapHaveItem(item);
        }

        // An answer without a unit carries an empty one.
        if (answer.m_T_UNIT is { } grown && user.FindHaveUnitID(grown.m_UnitID) is { } unit)
        {
            (unit.m_ClassID, unit.m_Level, unit.m_Skill, unit.m_Overlap) = (grown.m_ClassID, grown.m_Level, grown.m_Skill, grown.m_Overlap);
        }
    }

    private string StepReached(eStepType step) => (step switch
    {
        eStepType.LIMIT_UP => m_UnitInfo.Data.m_ClassID,
        eStepType.LEVEL_UP => m_UnitInfo.Level,
        _ => m_UnitInfo.Data.m_Skill,
    }).ToString(CultureInfo.InvariantCulture);

    /// <summary>Old and new, for every value that isn't what it was.</summary>
    private void ShowChanges(eStepType step, UNIT_INFO before)
    {
        AppManager.Audio.PlayJingle(m_Jingle[(int)step]);
        m_Node_Stepup.Active = true;
        m_Stepup_Title.Text = M_MESSAGE_MULTI_DICT.GetText(step switch
        {
            eStepType.LIMIT_UP => "messCstatus_StepupLimitUp",
            eStepType.LEVEL_UP => "messCstatus_StepupLevelUp",
            _ => "messCstatus_StepupSkillUp",
        });
        m_Stepup_After.Text = StepReached(step);
        _changes = m_Stepup_Values.Fill(
            UnitChanges.Between(before, m_UnitInfo, m_UnitProfile),
            (Menu_Profile_UnitStepup row, StatusData value) => row.Setup(before, m_UnitInfo, value));
        Menu_Profile_UnitStepup.PlayApplyAnim(_changes);
    }
}
