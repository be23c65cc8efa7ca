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

    /// <summary>
    /// Decides it for a room before the battle begins. If that never happens, the player's next room gets the same decision, so that a
    /// chance isn't lost, and can't be found by opening many rooms either.
    /// </summary>
    public CHANCE_DATA Draw(Player player, eBattleType type, string room)
    {
        if (IsPossibleIn(type) && player.Today(eCounter.CHANCE_BATTLE).m_Value < MostPerDay && Pick(player, type) is { } chance)
        {
            database.Execute($"DELETE FROM chances WHERE made < {DateText.Write(RecordContext.Now() - Life)}");
            database.Execute($"""
                INSERT OR IGNORE INTO chances (room, chance, made) VALUES ({room}, {chance.m_ChanceID}, {AppDateTime.GetNowToString()})
                """);
        }

        return In(room);
    }

    /// <summary>Call when the battle begins. The decision was made for the player who owns the room.</summary>
    public void Spend(Player player, Battle battle)
    {
        if (!IsPossibleIn(battle.Type) || BattleStore.OwnerOf(battle.Room) != player.ID)
        {
            return;
        }

        if (player.Luck is null)
        {
            // The decision was made for several rooms, and has already come true in another.
            database.Execute($"DELETE FROM chances WHERE room = {battle.Room}");
        }

        player.Luck = null;
        if (Find(battle.Room) is not null)
        {
            player.Today(eCounter.CHANCE_BATTLE).Count();
            player.Data.m_T_MATCHING.m_ChancePoint = 0;
        }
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

    private static bool IsPossibleIn(eBattleType type) => type is eBattleType.ARENA or eBattleType.FREE_MULTI;

    /// <summary>
    /// With all points a chance battle is certain. Only two players who were to fight each other can meet a boss together.
    /// </summary>
    private M_CHANCE_SYSTEM? Pick(Player player, eBattleType type)
    {
        var chances = _chances.FindAll(chance => !chance.IsTeam || type == eBattleType.ARENA);
        var sure = chances.Sum(chance => chance.m_ChancePer);
        var blanks = Math.Max(100 - sure, 0) * (MostPoints - player.Data.m_T_MATCHING.m_ChancePoint) / MostPoints;
        player.Luck ??= random.NextDouble();
        var place = (int)(player.Luck * Math.Max(sure + blanks, 1));
        return chances.Find(chance => (place -= chance.m_ChancePer) < 0);
    }

    private M_CHANCE_SYSTEM? Find(string room)
    {
        var id = database.Query($"SELECT chance FROM chances WHERE room = {room}", row => row.GetInt32(0)).SingleOrDefault();
        return _chances.Find(chance => chance.m_ChanceID == id);
    }
}
