using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The game's global state: the player, and the battle being prepared or played.</summary>
public sealed class GameData : Component
{
    /// <summary>Placeholder for pictures that are still loading.</summary>
    public Sprite m_LoadingCircle;

    private eLoadState _loadState;
    private T_USER_DATA _userData = new();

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

    /// <summary>Whether the player's state must be reloaded when the home opens.</summary>
    public bool UserData_Dirty { get; set; }

    public bool MasterData_Dirty { get; set; }

    /// <summary>Kept when scenes change. Replace it to start another battle.</summary>
    public ChosenBattle Battle { get; set; }

    public static int UserID => AppPlayerPrefs.UserID;

    public string PlayerName => _userData.m_T_USER_PROFILE.m_DisplayName;

    public void Init() => Battle = new ChosenBattle(eBattleType.PRACTICE);

    public Sprite GetLoadingSprite() => m_LoadingCircle;

    public bool Load_Start()
    {
        _loadState = eLoadState.NONE;
        return true;
    }

    /// <summary>Continues loading the player's state; returns true when that has ended, successfully or not.</summary>
    public bool Load_End()
    {
        switch (_loadState)
        {
            case eLoadState.NONE:
                _userData.LoadUserData();
                _loadState = eLoadState.USER_DATA;
                return false;
            case eLoadState.USER_DATA:
                if (_userData.IsLastTask_StateOK)
                {
                    AppManager.Instance.Language = (eLanguage)_userData.m_T_USER_PROFILE.m_Language;
                    Analytics.SetFaultsUserID(_userData.m_UserID);
                    if (_userData.IsAdminUser)
                    {
                        Log.Info("This user is administrator. No analytics are collected.");
                        Analytics.IsCollecting = false;
                    }

                    _loadState = eLoadState.OK;
                }
                else if (!AppManager.Server.IsTaskPending(_userData.m_LastTask))
                {
                    _loadState = eLoadState.ERROR;
                }

                return false;
            default:
                return true;
        }
    }

    public bool IsLoadStateOK() => _loadState == eLoadState.OK;

    public T_USER_DATA GetUserData() => _userData;

    /// <summary>An owned unit with its calculated values, or null.</summary>
    public UNIT_INFO? FindUnitInfo(int unitId) => _userData.FindHaveUnitID(unitId) is { } owned ? Info(owned) : null;

    /// <summary>Any unit with its calculated values: the player's own, or as it would be when they get it.</summary>
    public UNIT_INFO MakeUnitInfo(int unitId) =>
        FindUnitInfo(unitId)
        ?? Info(new T_UNIT_DATA { m_UnitID = unitId, m_ClassID = M_UNIT_PARAM_DICT.Instance.Get(unitId).m_ClassID });

    /// <summary>Position of a unit in the selected deck, or -1.</summary>
    public int InDeckNo(int unitId) => Array.IndexOf(_userData.GetDeckSelect().m_UnitID, unitId, 0, _userData.GetDeckNum());

    public bool IsDeck(int unitId) => InDeckNo(unitId) != -1;

    private static UNIT_INFO Info(T_UNIT_DATA unit)
    {
        var info = new UNIT_INFO();
        info.SetDataParam(unit);
        info.BattleCalcSetup(0);
        return info;
    }
}
