using System.Globalization;
using Quillmoor.Records;
using Quillmoor.Server;

namespace Quillmoor.Workbench;

/// <content>Marigold's battles, those of other players, and competitions.</content>
internal sealed partial class SampleWorld
{
    private const int Battles = 24;

    private static readonly eBattleType[] Kinds =
    [
        eBattleType.ARENA, eBattleType.ARENA, eBattleType.FREE_MULTI, eBattleType.ARENA, eBattleType.FRIEND_SINGLE, eBattleType.ARENA,
        eBattleType.TOURNAMENT, eBattleType.ARENA, eBattleType.LIMITED_EVENT, eBattleType.FRIEND_MULTI,
    ];

    private static readonly eBattleResult[] Results =
        [eBattleResult.WIN, eBattleResult.WIN, eBattleResult.LOSE, eBattleResult.WIN, eBattleResult.DRAW, eBattleResult.LOSE, eBattleResult.WIN];

    private void FightBattles(Player marigold)
    {
        var battles = new BattleStore(_database);
        foreach (var number in Enumerable.Range(0, Battles))
        {
            Ago((Battles - number) * 2.5, () => Fight(battles, marigold, Kinds[number % Kinds.Length], number));
        }

        // A battle that can be watched right now.
        Ago(0.02, () => battles.Add(Part(_wilhelmina, eBattleType.ARENA, team: 1)));
        marigold.Events.Add(new T_EVENT_BATTLE { m_EventID = 1, m_UserID = marigold.ID, m_WinPoint = 3, m_GetGift = 1 });
    }

    private void Fight(BattleStore battles, Player marigold, eBattleType type, int number)
    {
        var computers = _players.Computers();
        var perTeam = type.IsMulti() ? 2 : 1;
        var result = Results[number % Results.Length];
        var parts = Enumerable.Range(0, 2 * perTeam)
            .Select(seat => Part(seat == 0 ? marigold : computers[((number * 5) + seat) % computers.Count], type, team: 1 + (seat / perTeam)))
            .ToList();
        foreach (var part in parts)
        {
            part.Start.m_RoomName = RoomOf(marigold);
            battles.Add(part);
            part.Result = new LOG_BATTLE_RESULT
            {
                m_Datetime = AppDateTime.GetNowToString(),
                m_UserID = part.PlayerID,
                m_BattleType = type,
                m_RoomName = part.Room,
                m_Result = (int)(part.Start.m_TeamID == 1 ? result : Reversed(result)),
                m_Score = 1200 + (number * 310),
                m_ReplayVer = VersionManager.Battle,
            };
            battles.Save(part);
        }

        // The battles are public, but have no recording.
        _replays.Add(RoomOf(marigold), marigold.ID, 1 + (number % 6), recording: "");
        BattleStatistics.Count(marigold, type, result);
        BattleStatistics.Remember(marigold, parts[^1].PlayerID);
        _missions.Count(marigold, eDeed.BATTLE_FOUGHT, kind: (int)type);
        if (result == eBattleResult.WIN)
        {
            _missions.Count(marigold, eDeed.BATTLE_WON, kind: (int)type);
        }
    }

    private static eBattleResult Reversed(eBattleResult result) => result switch
    {
        eBattleResult.WIN => eBattleResult.LOSE,
        eBattleResult.LOSE => eBattleResult.WIN,
        _ => result,
    };

    private static Server.Battle Part(Player player, eBattleType type, int team)
    {
        var deck = new DECK_UNIT_JSON();
        var units = player.Profile.m_MainUnitID.Concat(player.Data.GetDeckSelect().m_UnitID);
        foreach (var unit in units.Select(player.Data.FindHaveUnitID).OfType<T_UNIT_DATA>())
        {
            deck.AddUnitData(unit);
        }

        return new Server.Battle
        {
            Type = type,
            Start = new LOG_BATTLE_START
            {
                m_UserID = player.ID,
                m_DisplayName = player.Profile.m_DisplayName,
                m_RoomName = RoomOf(player),
                m_Emblem = player.Profile.m_Emblem,
                m_TeamID = team,
                m_DeckUnitJson = deck.ToJson(),
            },
        };
    }

    private static string RoomOf(Player player) =>
        string.Create(CultureInfo.InvariantCulture, $"{RecordContext.Now():yyyyMMddHHmmss}_{player.ID:D8}");

    /// <summary>Marigold hosts one; others are open, need a code, or are about to start.</summary>
    private void HoldCompetitions(Player marigold)
    {
        var store = new CompetitionStore(_database);
        var prizes = new CompetitionPrizes(store, new BattleStore(_database), _rewards, new PresentBox(_database, _rewards));
        var competitions = new Competitions(_tables, store, prizes, _players, _timeLine, _random, new Limits());
        Holdings.Record(_captain, ITEM_ID.HUNT_TICKET).m_Num = 9;
        Ago(5, competitions.EnsureComputerCompetitions);
        Ago(4, () => competitions.Create(
            marigold, new CompetitionWish(0, Hours: 12, MostPlayers: 16, Plan: 1, HasPowerLimit: false, HasCode: false)));
        Ago(3.5, () => competitions.Create(
            _captain, new CompetitionWish(24, Hours: 12, MostPlayers: 64, Plan: 2, HasPowerLimit: true, HasCode: true)));
        Ago(3, () => competitions.Join(_wilhelmina, store.Of(marigold.ID)!.m_CompetitionsID, code: 0));
        foreach (var winner in new[] { marigold, _wilhelmina, marigold })
        {
            Ago(2, () => competitions.CountWin(winner.ID, store.Of(marigold.ID)!.m_CompetitionsID, began: RecordContext.Now()));
        }

        // One of the computer rivals is in a battle of the competition right now.
        Ago(0.02, () =>
        {
            var rivals = store.ComputerRivalsOf(marigold.ID);
            new BattleStore(_database).Add(Part(_players.Find(rivals[^1])!, eBattleType.TOURNAMENT, team: 1));
        });
    }
}
