using Quillmoor.Records;
using Quillmoor.Server;

namespace Quillmoor.Workbench;

/// <summary>The player and the time with which a road starts.</summary>
/// <param name="HoursLater">After noon on the Wednesday on which the offline game starts.</param>
/// <param name="IsStranger">The game has just been installed and has no account yet.</param>
/// <param name="Jump">What the first home opens, as after some battles or from a banner.</param>
internal sealed record PlayerKind(
    string Name, Action<Player, Database>? Change = null, eTutorial? Beginner = null, double HoursLater = 0, bool IsStranger = false, string Jump = "")
{
    /// <summary>Four o'clock on Monday morning, when a season ends and a day begins.</summary>
    private const double SeasonsEnd = (4 * 24) + 16;

    private const double DaysEnd = 16;
    private const double AMoment = 0.1;
    private const int AFortune = 999_999;

    /// <summary>An entry code that careless players soon type by chance.</summary>
    private const int GuessedCode = 123;

    /// <summary>What one thing costs, so that nothing is left for a second one.</summary>
    private static readonly Dictionary<int, int> Prices = new()
    {
        [ITEM_ID.COIN] = 1000, [ITEM_ID.STAR] = 3, [ITEM_ID.ENERGY_FREE] = 70, [ITEM_ID.ENERGY_PAY_NOW] = 0, [ITEM_ID.EXCHANGE_ITEM] = 5,
    };

    public static readonly IReadOnlyList<PlayerKind> All =
    [
        new("Marigold"),
        new("stranger", IsStranger: true),
        new("new", Beginner: eTutorial.START),
        new("taught", Beginner: eTutorial.END),
        new("taught-to-grow", Beginner: eTutorial.STEPUP),
        new("poor", (player, _) => SetItems(player, _ => 0)),
        new("rich", (player, _) => SetItems(player, row => Math.Min(row.m_Max, AFortune))),
        new("brimful", (player, _) => Fill(player), Jump: "Pop:Present"),
        new("counting-pennies", (player, _) => SetItems(player, row => Prices.GetValueOrDefault(row.m_ItemID, 1)), Jump: "Pop:ShopSpecial"),
        new("climbing", (player, _) => Climb(player), HoursLater: SeasonsEnd - AMoment),
        new("tireless", (player, _) => Tire(player)),
        new("complete", (player, _) => Complete(player)),
        new("winner", (player, _) => Win(player)),
        new("in-no-competition", (player, database) => LeaveCompetition(player, new CompetitionStore(database)), Jump: "Pop:Tournament"),
        new("guest", (player, database) => JoinCompetition(player, new CompetitionStore(database)), Jump: "Pop:Tournament"),
        new("before-four", HoursLater: DaysEnd - AMoment),
        new("before-seasons-end", HoursLater: SeasonsEnd - AMoment),
        new("back-after-a-month", HoursLater: 30 * 24, Jump: "Pop:Replay"),
    ];

    private static void SetItems(Player player, Func<M_ITEM, int> count)
    {
        var items = M_ITEM_DICT.Instance.GetDictionary().Values;
        foreach (var row in items.Where(row => row.GetItemType() is not (ITEM_TYPE.BOOST or ITEM_TYPE.DAYSPACK or ITEM_TYPE.CAPSULE)))
        {
            Holdings.Record(player, row.m_ItemID).m_Num = count(row);
        }

        player.Arena.m_Point = Holdings.CountOf(player, ITEM_ID.ARENA_POINT);
    }

    /// <summary>Can't hold any more of anything, and has no copies left to use.</summary>
    private static void Fill(Player player)
    {
        SetItems(player, row => row.m_Max);
        Complete(player);
        FillSlots(player.Data.m_T_CAPSULE);
    }

    /// <summary>Has been promoted without seeing it yet, and needs a single win for the next rank.</summary>
    private static void Climb(Player player)
    {
        var arena = player.Arena;
        Server.Arena.SetRank(player, T_ARENA_RANK.FirstRankedID + 1);
        arena.m_Point = Holdings.Record(player, ITEM_ID.ARENA_POINT).m_Num = M_ARENA_BATTLE_LIST.Instance.FindID(arena.m_RankID)!.m_PromotedValue - 1;
        (arena.m_ImmediatePromotedFlag, arena.m_RankingRewardFlag) = (1, eRankingRewardFlag.Immediate);
    }

    /// <summary>Has won everything available in a day, and has no free slot for capsules.</summary>
    private static void Tire(Player player)
    {
        var matching = player.Data.m_T_MATCHING;
        (matching.m_RewardCount, matching.m_UpdateDatetime) =
            (M_ITEM_DICT.Instance.Get(ITEM_ID.REWARD_RESET).m_TypeValue, AppDateTime.GetNowToString());
        FillSlots(player.Data.m_T_CAPSULE);
    }

    private static void FillSlots(T_CAPSULE capsules) =>
        (capsules.m_RankJson, capsules.m_RewardJson) = ("[1,2,2,1,2,1]", "[50100,50101,50102,50100,50101,50102]");

    /// <summary>Wins every battle, needs one more for the event's last prize, and may be asked for a review.</summary>
    private static void Win(Player player)
    {
        foreach (var row in CMS_SYSTEM_DICT.Instance.GetDictionary().Values)
        {
            row.m_SystemStatus = 1;
        }

        player.Battles(eBattleType.ARENA).m_WinningStreak = 3;
        player.Events.Single().m_WinPoint++;
    }

    /// <summary>Lets the player enter other competitions, all of which ask for a code.</summary>
    private static void LeaveCompetition(Player player, CompetitionStore store)
    {
        store.Remove(store.Of(player.ID)!.m_CompetitionsID);
        foreach (var competition in store.Running())
        {
            competition.m_Password = GuessedCode;
            store.Save(competition);
        }
    }

    /// <summary>Enters another player's competition, so that the player can leave it.</summary>
    private static void JoinCompetition(Player player, CompetitionStore store)
    {
        LeaveCompetition(player, store);
        var competition = store.Running()[0];
        store.Save(new T_COMPE_PARTICIPANT
        {
            m_UserID = player.ID,
            m_CompetitionsID = competition.m_CompetitionsID,
            m_Participation = 1,
            m_EntryDatetime = AppDateTime.GetNowToString(),
            m_EndDatetime = competition.m_EndDatetime,
        });
    }

    /// <summary>Every unit, every emblem, and plenty of everything.</summary>
    private static void Complete(Player player)
    {
        player.Data.m_T_UNIT =
        [
            .. M_UNIT_PARAM_DICT.Instance.GetDictionary().Values.Where(row => row.m_DisposeType != DisposeType.PROGRAM)
                .GroupBy(row => row.m_UnitID)
                .Select(rows => new T_UNIT_DATA { m_UnitID = rows.Key, m_ClassID = rows.Max(row => row.m_ClassID), m_Level = 5 }),
        ];
        Server.Arena.SetRank(player, 7);
    }
}
