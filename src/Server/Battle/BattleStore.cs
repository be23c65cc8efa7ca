using System.Globalization;
using System.Text.RegularExpressions;
using Microsoft.Data.Sqlite;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Stores the battles of the last month.</summary>
public sealed partial class BattleStore(Database database)
{
    private const int HistoryLength = 20;

    private static readonly TimeSpan Life = TimeSpan.FromDays(30);

    /// <summary>From the start to the last report, with all the time that slow machines and lost connections may take.</summary>
    public static readonly TimeSpan LongestBattle = TimeSpan.FromMinutes(15);

    /// <summary>From the report of the start, before the field appears, to a king's fall. No battle between equals was ever won this fast.</summary>
    private static readonly TimeSpan ShortestBattle = TimeSpan.FromSeconds(20);

    /// <summary>Full-grown companions need 13 seconds for the tale's first opponents.</summary>
    private static readonly TimeSpan ShortestEpisode = TimeSpan.FromSeconds(10);

    public Battle? Find(string room, int playerID) =>
        database.Query($"SELECT record FROM battles WHERE room = {room} AND player = {playerID}", Read).SingleOrDefault();

    /// <summary>False when the player is already in that battle.</summary>
    public bool Add(Battle battle)
    {
        var now = RecordContext.Now();
        battle.Started = DateText.Write(now);
        if (database.CheckDate())
        {
            database.Execute($"DELETE FROM battles WHERE started < {DateText.Write(now - Life)}");
        }

        return database.Execute($"""
            INSERT OR IGNORE INTO battles (room, player, type, started, record)
            VALUES ({battle.Room}, {battle.PlayerID}, {(int)battle.Type}, {battle.Started}, {JsonOverlay.Write(battle)})
            """) > 0;
    }

    public void Save(Battle battle) => database.Execute($"""
        UPDATE battles SET record = {JsonOverlay.Write(battle)} WHERE room = {battle.Room} AND player = {battle.PlayerID}
        """);

    public void Remove(Battle battle) =>
        database.Execute($"DELETE FROM battles WHERE room = {battle.Room} AND player = {battle.PlayerID}");

    public void Finish(Battle battle, eBattleResult result, int score = 0, int replayVersion = 0)
    {
        battle.Result = new LOG_BATTLE_RESULT
        {
            m_Datetime = AppDateTime.GetNowToString(),
            m_UserID = battle.PlayerID,
            m_BattleType = battle.Type,
            m_RoomName = battle.Room,
            m_Result = (int)result,
            m_Score = score,
            m_ReplayVer = replayVersion
        };
        Save(battle);
    }

    /// <summary>How often the player has already beaten the other this week, in battles that pay for victories.</summary>
    /// <param name="room">The current battle, which doesn't count.</param>
    public int CountVictories(int playerID, int otherID, string room) => database.Query($"""
        SELECT mine.started FROM battles AS mine JOIN battles AS other USING (room)
        WHERE mine.player = {playerID} AND other.player = {otherID} AND room <> {room}
            AND mine.type IN ({(int)eBattleType.ARENA}, {(int)eBattleType.FREE_MULTI})
            AND json_extract(mine.record, '$.Result.m_Result') = {(int)eBattleResult.WIN}
            AND json_extract(mine.record, '$.Start.m_TeamID') <> json_extract(other.record, '$.Start.m_TeamID')
        """, row => row.GetString(0)).Count(started => !AppDateTime.IsBlockTypeReset(eBlockType.PERIOD_WEEK, started));

    /// <summary>The player's current battle, if others can watch it already.</summary>
    public Battle? Shown(int playerID) => Running(playerID) is { IsPreparing: false } battle ? battle : null;

    /// <summary>The player's current battle, which may still be in preparation.</summary>
    public Battle? Running(int playerID) => database.Query($"""
        SELECT record FROM battles
        WHERE player = {playerID} AND started BETWEEN {DateText.Write(RecordContext.Now() - LongestBattle)} AND {AppDateTime.GetNowToString()}
        ORDER BY started DESC LIMIT 1
        """, Read).SingleOrDefault(battle => battle is { Result: null, Reported: "" });

    /// <summary>Whether somebody is still in a competition's battle that began before its end. Computer players win when somebody loses.</summary>
    public bool IsRunningIn(T_COMPETITIONS competition) => database.Query($"""
        SELECT record FROM battles
        WHERE type = {(int)eBattleType.TOURNAMENT}
            AND started BETWEEN {DateText.Write(RecordContext.Now() - LongestBattle)} AND {competition.m_EndDatetime}
        """, Read).Exists(battle =>
            battle.Result is null && battle.ContestID == competition.m_CompetitionsID && !ComputerPlayers.IsComputer(battle.PlayerID));

    /// <summary>
    /// Whether the battle lasted long enough to be won. Nobody fights two battles at once, so one that was left for another doesn't count.
    /// </summary>
    public bool IsFought(Battle battle)
    {
        var end = battle.Reported == "" ? AppDateTime.GetNowToString() : battle.Reported;
        return CanBeWon(battle, end)
            && (ComputerPlayers.IsComputer(battle.PlayerID) || database.Query($"""
                SELECT 1 FROM battles
                WHERE player = {battle.PlayerID} AND room <> {battle.Room} AND started BETWEEN {battle.Started} AND {end} LIMIT 1
                """, _ => true).Count == 0);
    }

    /// <summary>Whether anybody can have won the battle by then.</summary>
    public static bool CanBeWon(Battle battle, string end) =>
        (DateText.ParseOrDefault(end) - DateText.ParseOrDefault(battle.Started)).Duration()
            >= (battle.Type == eBattleType.STORY ? ShortestEpisode : ShortestBattle);

    public List<Battle> InRoom(string room) => database.Query($"SELECT record FROM battles WHERE room = {room} ORDER BY player DESC", Read);

    /// <summary>The player's latest battles of a type, newest first. Those from when the clock was ahead come last.</summary>
    public List<Battle> LastOf(int playerID, eBattleType type) => database.Query($"""
        SELECT record FROM battles WHERE player = {playerID} AND type = {(int)type}
        ORDER BY started > {AppDateTime.GetNowToString()}, started DESC LIMIT {HistoryLength}
        """, Read);

    /// <summary>
    /// Room names consist of the creation time and the owner, such as 20190722153000_00012345; without a relay, also the owner's code.
    /// </summary>
    public static bool IsRoomName(string name) => RoomName().IsMatch(name);

    public static int OwnerOf(string room) =>
        int.TryParse(room.Split('_')[1], NumberStyles.None, CultureInfo.InvariantCulture, out var id) ? id : 0;

    public static string RoomOf(ApiCall call) => call.Text(AppConfigParam.BTL_ROOM) is var room && IsRoomName(room)
        ? room
        : throw new Refusal(eRefusal.UNVERIFIED, "invalid room name");

    [GeneratedRegex(@"^[0-9]{14}_[0-9]{8,10}(_[0-9A-Z]{1,16})?\z")]
    private static partial Regex RoomName();

    private static Battle Read(SqliteDataReader row) => JsonOverlay.Read<Battle>(row.GetString(0));
}
