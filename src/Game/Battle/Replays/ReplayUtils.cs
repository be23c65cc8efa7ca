using Quillmoor.Battle;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Converts battles to text and back, for recordings and for late spectators.</summary>
public static class ReplayUtils
{
    /// <summary>Maximum size in bytes of a decompressed text, more than the longest battle of four needs.</summary>
    private const int LongestReplay = 8 * 1024 * 1024;

    /// <summary>Takes a moment, and may run on another thread.</summary>
    public static string SaveRecordString(BattlePlan plan, ReplayRecord record) => azSerializer.Pack(new REPLAY_DATA
    {
        m_Ver = VersionManager.Battle,
        m_BattleType = plan.BattleType,
        m_Seed = plan.Settings.Seed,
        m_StageID = plan.StageID,
        m_TagMatchBattleLevel = plan.TagMatch?.Row.No ?? 0,
        m_TagMatchData = plan.TagMatch?.Row,
        m_M_CHANCE_DATA = plan.Chance,
        m_PlayerNum_Human = plan.Seats.Count(seat => seat.Type == eGameMode.HUMAN),
        m_UserData = [.. plan.Seats.Select(Describe)],
        m_TakeOverTicks = record.TakeOverTicks,
        replayRecord = record.ToReplayBytes(),
    });

    /// <summary>
    /// The battle for a spectator. Null if the text is damaged, or comes from a version of the game in which the same inputs led to a
    /// different battle.
    /// </summary>
    public static BattlePlan? LoadData(string text) =>
        azSerializer.TryUnpack<REPLAY_DATA>(text, out var data, LongestReplay) && data is not null && IsPlayable(data)
        && MakePlan(data) is var plan && plan.ReadRecord() is not null
            ? plan
            : null;

    private static SetupUserData Describe(BattleSeat seat, int no)
    {
        var setup = new SetupUserData
        {
            m_ID = no,
            m_playerInfo = seat.Describe(),
            m_IsDeveloper = seat.IsDeveloper,
            m_main_Info_List = [.. seat.Units.Take(Battle_Player.MainUnits).Select(Copy)],
            m_unit_Info_List = [.. seat.Units.Skip(Battle_Player.MainUnits).Select(Copy)],
        };

        // The battle has changed the values of the units that were on the field.
        setup.TakeParamFromTables(isComputer: seat.Type == eGameMode.CPU);
        return setup;
    }

    private static UNIT_INFO Copy(UNIT_INFO unit) => new() { m_UnitData = unit.Data };

    private static bool IsPlayable(REPLAY_DATA data) =>
        data is { m_UserData: not null, m_TakeOverTicks: not null, replayRecord: not null }
        && data.m_M_CHANCE_DATA is { m_BgmName: not null, m_JingleWin: not null }
            and { m_WinTypeArray: not null, m_WinIDArray: not null, m_WinNumArray: not null }
        && data.m_Ver == VersionManager.Battle
        && Enum.IsDefined(data.m_BattleType)
        && IsWatchable(data.m_BattleType)
        && M_STAGE_LIST.Instance.FindID(data.m_StageID) is not null
        && (data.m_TagMatchBattleLevel == 0 || IsAsInTables(data.m_TagMatchBattleLevel, data.m_TagMatchData))
        && data.m_UserData.Length == 2 * PlayersPerTeam(data)
        && data.m_UserData.Select((setup, no) => setup is not null && IsAsInTables(setup, no >= data.m_PlayerNum_Human)).All(isSame => isSame);

    private static bool IsWatchable(eBattleType type) => type.HasStandIns() || type is eBattleType.TOURNAMENT or eBattleType.LIMITED_EVENT;

    private static int PlayersPerTeam(REPLAY_DATA data) => data.m_BattleType.IsMulti() || data.m_TagMatchBattleLevel != 0 ? 2 : 1;

    /// <summary>If the units have changed since, the battle would be a different one.</summary>
    private static bool IsAsInTables(SetupUserData setup, bool isComputer)
    {
        var recorded = azSerializer.Serialize(setup);
        return setup.TakeParamFromTables(isComputer) && azSerializer.Serialize(setup) == recorded;
    }

    private static bool IsAsInTables(int no, M_TAG_MATCH_DATA? bosses) =>
        M_TAG_MATCH_DATA_DICT.Instance.Find(no) is { } row && azSerializer.Serialize(row) == azSerializer.Serialize(bosses);

    private static BattlePlan MakePlan(REPLAY_DATA data)
    {
        var terms = new BattleTerms(new ChosenBattle(data.m_BattleType));
        var match = data.m_TagMatchBattleLevel == 0 ? null : new TagMatch(
            M_TAG_MATCH_DATA_DICT.Instance.Get(data.m_TagMatchBattleLevel),
            data.m_UserData.Take(TagMatch.PlayersPerTeam).SelectMany(setup => setup.Units));
        return new BattlePlan
        {
            Settings = new BattleSettings
            {
                BattleType = data.m_BattleType,
                Seed = data.m_Seed,
                PlayersPerTeam = PlayersPerTeam(data),
                ReplayMode = ReplayMode.LOAD_REPLAY,
            },
            StageID = data.m_StageID,
            TagMatch = match,
            Chance = data.m_M_CHANCE_DATA,
            Bosses = match?.Bosses ?? [],
            LocalPlayerNo = -1,
            Record = data.replayRecord,
            TakeOverTicks = data.m_TakeOverTicks,
            Seats = [.. data.m_UserData.Select(Seat)],
        };

        BattleSeat Seat(SetupUserData setup, int no)
        {
            var isComputer = no >= data.m_PlayerNum_Human;
            return BattleSeat.Of(setup, isComputer ? eGameMode.CPU : eGameMode.HUMAN, match?.PostsOf(no) ?? terms.PostsOf(isComputer));
        }
    }
}
