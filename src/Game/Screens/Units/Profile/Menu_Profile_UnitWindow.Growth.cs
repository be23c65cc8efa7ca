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
    public Menu_Profile_UnitStepup[] m_Stepup_Values = [];

    /// <summary>By the kind of growth.</summary>
    public SoundClip[] m_Jingle = [];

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
        var growing = m_Stepup_Values.Where(row => row.Node.Active && !row.UpdateApplyLoop()).ToArray();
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
        var changed = StatusData.ListOf(m_UnitInfo)
            .Concat(StatusData.MakeStatusDataList(m_UnitProfile.m_TapSkill_StatusTable))
            .Where(value => m_UnitInfo.ParamCalc.IsMember(value.m_StatsuStr))
            .Where(value => Menu_Profile_UnitStatus.GetValue_String(before, value) != Menu_Profile_UnitStatus.GetValue_String(m_UnitInfo, value))
            .DistinctBy(value => value.m_StatsuNo)
            .ToArray();
        const float between = 0.6f;
        for (var i = 0; i < m_Stepup_Values.Length; i++)
        {
            var row = m_Stepup_Values[i];
            row.Node.Active = i < changed.Length;
            if (i < changed.Length)
            {
                row.SetupGrown(before, m_UnitInfo, changed[i]);
                row.PlayApplyAnim(i * between);
            }
        }
    }
}
