using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The state of the game as a whole: the player, and the battle being prepared or played.</summary>
public sealed class GameData : Component
{
    /// <summary>Stands in for pictures that are still on their way.</summary>
    public Sprite m_LoadingCircle;

    private eLoadState m_LoadState;
    private T_USER_DATA m_UserData = new();

    public enum eLoadState
    {
        NONE = 0,
        USER_DATA = 1,
        ERROR = 2,
        OK = 3,
    }

    public enum eBattleResult
    {
        DRAW = 0,
        WIN = 1,
        LOSE = 2,
    }

    /// <summary>The player's state must be loaded anew when the home opens.</summary>
    public bool UserData_Dirty { get; set; }

    public bool MasterData_Dirty { get; set; }

    /// <summary>Stays while scenes change. Whoever begins another battle puts a new one here.</summary>
    public ChosenBattle Battle { get; set; }

    public static int UserID => AppPlayerPrefs.UserID;

    public string PlayerName => m_UserData.m_T_USER_PROFILE.m_DisplayName;

    public void Init() => Battle = new ChosenBattle(eBattleType.PRACTICE);

    public Sprite GetLoadingSprite() => m_LoadingCircle;

    public bool Load_Start()
    {
        m_LoadState = eLoadState.NONE;
        return true;
    }

    /// <summary>One step of loading the player's state; true when it has ended, well or not.</summary>
    public bool Load_End()
    {
        switch (m_LoadState)
        {
            case eLoadState.NONE:
                m_UserData.LoadUserData();
                m_LoadState = eLoadState.USER_DATA;
                return false;
            case eLoadState.USER_DATA:
                if (m_UserData.IsLastTask_StateOK)
                {
                    AppManager.Instance.Language = (eLanguage)m_UserData.m_T_USER_PROFILE.m_Language;
                    m_LoadState = eLoadState.OK;
                }
                else if (!AppManager.Server.IsTaskPending(m_UserData.m_LastTask))
                {
                    m_LoadState = eLoadState.ERROR;
                }

                return false;
            default:
                return true;
        }
    }

    public bool IsLoadStateOK() => m_LoadState == eLoadState.OK;

    public T_USER_DATA GetUserData() => m_UserData;

    public int GetDeckSlotNum() => m_UserData.GetDeckSlotNum();

    public T_DECK GetDeckSlot(int index) => m_UserData.GetDeckSlot(index);

    public int GetDeckNum() => m_UserData.GetDeckNum();

    public int GetHaveUnitNum() => m_UserData.GetHaveUnitNum();

    public T_UNIT_DATA GetHaveUnitIndex(int index) => m_UserData.GetHaveUnitIndex(index);

    public T_UNIT_DATA FindHaveUnitID(int unitId) => m_UserData.FindHaveUnitID(unitId);

    public M_UNIT_PARAM GetUnitParam(int unitId) => M_UNIT_PARAM_DICT.Instance.Find(unitId);

    public M_UNIT_ANIM GetUnitAnim(int unitId) => M_UNIT_ANIM_DICT.Instance.Find(unitId);

    public M_SKILL_DATA GetSkillData(SkillType skill) => M_SKILL_DATA_DICT.Instance.Find(skill);

    public M_STORY_BATTLE_STAGE GetStoryBattleStage(int chapter, int episode) =>
        M_STORY_BATTLE_STAGE_DICT.Instance.Find(chapter, episode);

    public M_TAG_MATCH_DATA GetTagMatchData(int number) => M_TAG_MATCH_DATA_DICT.Instance.Find(number);

    public M_EVENT_DURN GetEventDurn(int number) => M_EVENT_DURN_DICT.Instance.Find(number);

    public M_TUTORIAL_BATTLE_STAGE GetTutorialBattleStage(string stage) => M_TUTORIAL_BATTLE_STAGE_DICT.Instance.Find(stage);

    /// <summary>An owned unit with its values worked out, or none.</summary>
    public UNIT_INFO FindUnitInfo(int unitId) => FindHaveUnitID(unitId) is { } owned ? Info(owned) : null;

    /// <summary>The same also for a unit that the player doesn't own.</summary>
    public UNIT_INFO FindMakeUnitInfo(int unitId) =>
        FindUnitInfo(unitId)
        ?? (GetUnitParam(unitId) is { } row ? Info(new T_UNIT_DATA { m_UnitID = unitId, m_ClassID = row.m_ClassID }) : null);

    /// <summary>Copies still needed to raise a unit to the top class.</summary>
    public int GetUnitRemain(int unitId) => m_UserData.GetUnitRemain(unitId);

    /// <summary>Position of a unit in the selected deck, or -1.</summary>
    public int InDeckNo(int unitId) => Array.IndexOf(m_UserData.GetDeckSelect().m_UnitID, unitId, 0, GetDeckNum());

    public bool IsDeck(int unitId) => InDeckNo(unitId) != -1;

    private static UNIT_INFO Info(T_UNIT_DATA unit)
    {
        var info = new UNIT_INFO();
        info.SetDataParam(unit);
        info.BattleCalcSetup(0);
        return info;
    }
}
