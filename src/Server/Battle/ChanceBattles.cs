using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Occasionally turns a battle against others into a chance battle, which has its own rewards.</summary>
public sealed class ChanceBattles(Database database, GameTables tables, Rewards rewards, Random random)
{
    private const int MostPerDay = 3;
    private const int PointsPerBattle = 100;
    private const int MostPoints = 1000;

    private static readonly TimeSpan Life = TimeSpan.FromDays(1);

    private readonly List<M_CHANCE_SYSTEM> _chances = tables.Rows<M_CHANCE_SYSTEM>();

    /// <summary>
    /// Every battle against others makes a chance battle more likely, until one comes. Buttons flash more strongly accordingly.
    /// </summary>
    public static void CountBattle(Player player, eBattleType type)
    {
        if (!type.IsPlayedAlone())
        {
            var matching = player.Data.m_T_MATCHING;
            matching.m_ChancePoint = Math.Min(matching.m_ChancePoint + PointsPerBattle, MostPoints);
        }
    }

    /// <summary>Decides it for a room before the battle begins.</summary>
    public CHANCE_DATA Draw(Player player, eBattleType type, string room)
    {
        if (type is not (eBattleType.ARENA or eBattleType.FREE_MULTI) || Pick(player, type) is not { } chance)
        {
            return new CHANCE_DATA();
        }

        var now = AppDateTime.GetNowToString();
        var today = player.Counter(eCounter.CHANCE_BATTLE, 0);
        today.m_Value = AppDateTime.IsBlockTypeReset(eBlockType.PERIOD_DAY, today.m_UpdateDatetime) ? 0 : today.m_Value;
        if (today.m_Value < MostPerDay)
        {
            database.Execute($"DELETE FROM chances WHERE made < {DateText.Write(RecordContext.Now() - Life)}");
            if (database.Execute($"INSERT OR IGNORE INTO chances (room, chance, made) VALUES ({room}, {chance.m_ChanceID}, {now})") > 0)
            {
                today.m_Value++;
                today.m_UpdateDatetime = now;
                player.Data.m_T_MATCHING.m_ChancePoint = 0;
            }
        }

        return In(room);
    }

    /// <summary>The decision for a room; an empty record for an ordinary battle.</summary>
    public CHANCE_DATA In(string room) => new() { m_M_CHANCE_SYSTEM = Find(room) ?? new M_CHANCE_SYSTEM() };

    public List<M_REWARD_APPLY> Grant(Player player, string room, bool isWon)
    {
        if (Find(room) is not { } chance)
        {
            return [];
        }

        chance.JsonToArray();
        return isWon
            ? rewards.GrantList(player, chance.m_WinTypeArray, chance.m_WinIDArray, chance.m_WinNumArray)
            : rewards.GrantList(player, chance.m_LoseTypeArray, chance.m_LoseIDArray, chance.m_LoseNumArray);
    }

    /// <summary>
    /// With all points a chance battle is certain. Only two players who were to fight each other can meet a boss together.
    /// </summary>
    private M_CHANCE_SYSTEM? Pick(Player player, eBattleType type)
    {
        var chances = _chances.FindAll(chance => !chance.IsTeam || type == eBattleType.ARENA);
        var sure = chances.Sum(chance => chance.m_ChancePer);
        var blanks = Math.Max(100 - sure, 0) * (MostPoints - player.Data.m_T_MATCHING.m_ChancePoint) / MostPoints;
        var place = random.Next(Math.Max(sure + blanks, 1));
        return chances.Find(chance => (place -= chance.m_ChancePer) < 0);
    }

    private M_CHANCE_SYSTEM? Find(string room)
    {
        var id = database.Query($"SELECT chance FROM chances WHERE room = {room}", row => row.GetInt32(0)).SingleOrDefault();
        return _chances.Find(chance => chance.m_ChanceID == id);
    }
}
