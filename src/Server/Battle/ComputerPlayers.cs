using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>
/// The players controlled by the computer. They are accounts like all others, with low IDs: they appear in rankings, can be friends and
/// fill in when a battle lacks a player. The table T_NPC_DATA contains their names, ranks and decks.
/// </summary>
public sealed class ComputerPlayers(PlayerStore players, NewPlayers newPlayers, Random random)
{
    private const int LevelsPerRank = 2;

    /// <summary>Greatest difference in level between the decks of player and opponent, and between each unit and its deck.</summary>
    private const int MostApart = 2;
    private const int Spread = 1;
    private const float EasyRate = 0.6f;

    /// <summary>As many as each rank of the ranking has.</summary>
    private const int Choices = 6;

    /// <summary>The number of last opponents who don't come again yet.</summary>
    private const int LatelyMet = 3;

    /// <summary>
    /// What the units of the arena's opponents have reached, from the first rank of the ranking on. "./dev bench month year" shows how often
    /// players win, and how fast they climb.
    /// </summary>
    private static readonly UnitGrowth[] GrowthByRank =
    [
        new(8), new(10), new(13, Classes: 1, Skill: 2), new(16, Classes: 2, Skill: 3),
        new(17, Classes: 3, Skill: 3), new(19, Classes: 3, Skill: 4), new(20, Classes: 4, Skill: 5), new(20, Classes: 4, Skill: 5)
    ];

    public static bool IsComputer(int userID) => userID is > 0 and < PlayerStore.FirstID;

    /// <summary>Creates missing accounts, and updates the names and decks of all from the table.</summary>
    public void Prepare(IEnumerable<T_NPC_DATA> rows)
    {
        // Those that come with an update haven't played before: with a whole season's points they would overtake people overnight.
        var joined = players.Computers().Count > 0 ? AppDateTime.GetNowToString() : "";
        foreach (var row in rows)
        {
            var computer = players.Find(row.m_T_USER_PROFILE.m_UserID) ?? players.AddComputer(NewAccount(row, joined));
            (computer.Profile.m_DisplayName, computer.Profile.m_DisplayName_EN) =
                (row.m_T_USER_PROFILE.m_DisplayName, row.m_T_USER_PROFILE.m_DisplayName_EN);
            SetUnits(computer, row.m_Deck);
            var battles = computer.Battles(eBattleType.ARENA);
            battles.m_Win = Math.Max(battles.m_Win, Arena.WinsBehind(row.m_T_ARENA_RANK) * row.m_T_ARENA_RANK.m_RankID);
            players.Save(computer);
        }
    }

    /// <summary>
    /// Chooses opponents near the player's rank, with units typical for it, or weaker ones if the player should win. Recent opponents and
    /// namesakes of the player are chosen only if there are no others, the latest last.
    /// </summary>
    /// <param name="type">In the arena, the units don't depend on the player's own.</param>
    /// <param name="rivals">Computer players who compete with the player and are chosen first; may be empty.</param>
    /// <param name="present">Players who are already in the battle.</param>
    public List<T_NPC_DATA> Choose(
        Player player, eBattleType type, int count, bool isEasy, IReadOnlyList<int> rivals, IReadOnlyCollection<int> present)
    {
        var lately = player.Data.m_T_MATCHING.m_PublicArray.TakeLast(LatelyMet).ToArray();
        var near = rivals.Except(present).ToList();
        if (near.Count < count)
        {
            near = [.. players.ComputersNear(player.Arena, Math.Max(Choices, count + lately.Length + present.Count)).Except(present)];
        }

        var choices = near.Select(id => players.Find(id)!).ToArray();
        random.Shuffle(choices);

        var growth = GrowthFor(player, type);
        growth = isEasy ? new UnitGrowth(growth.Level * EasyRate) : growth;
        return [.. choices
            .OrderBy(computer => IsNamesake(computer, player))
            .ThenBy(computer => Array.IndexOf(lately, computer.ID))
            .Take(count)
            .Select(computer => Opponent(computer, growth))];
    }

    private static bool IsNamesake(Player computer, Player player) =>
        new[] { computer.Profile.m_DisplayName, computer.Profile.m_DisplayName_EN }
            .Contains(player.Profile.m_DisplayName.Trim(), StringComparer.OrdinalIgnoreCase);

    private T_NPC_DATA Opponent(Player computer, UnitGrowth growth) => new()
    {
        m_T_USER_PROFILE = computer.Profile,
        m_T_ARENA_RANK = computer.Arena,
        m_KGH = [Unit(computer, eMainUnit.King, growth), Unit(computer, eMainUnit.Guard, growth), Unit(computer, eMainUnit.Healer, growth)],
        m_Deck = [.. computer.Data.GetDeckSelect().m_UnitID.Select(id => Grown(id, growth))],
        m_ArenaPoint = computer.Arena.m_Point
    };

    private T_UNIT_DATA Unit(Player computer, eMainUnit unit, UnitGrowth growth) => Grown(computer.Data.GetMainUnitID(unit), growth);

    private T_UNIT_DATA Grown(int unitID, UnitGrowth growth) =>
        growth.Apply(new T_UNIT_DATA { m_UnitID = unitID }, (int)MathF.Round(growth.Level) + random.Next(-Spread, Spread + 1));

    /// <summary>
    /// Where the ranking decides, opponents are as strong as the rank, and who is too weak for it stays below. In all other battles nobody
    /// falls far behind.
    /// </summary>
    public static UnitGrowth GrowthFor(Player player, eBattleType type)
    {
        if (type == eBattleType.ARENA && player.Arena.m_RankID >= T_ARENA_RANK.FirstRankedID)
        {
            return GrowthOf(player.Arena);
        }

        var own = LevelOf(player);
        return new UnitGrowth(Math.Clamp(LevelOfRank(player.Arena), own - MostApart, own + MostApart));
    }

    private static UnitGrowth GrowthOf(T_ARENA_RANK arena) => arena.m_RankID < T_ARENA_RANK.FirstRankedID
        ? new UnitGrowth(LevelOfRank(arena))
        : GrowthByRank[Math.Min(arena.m_RankID - T_ARENA_RANK.FirstRankedID, GrowthByRank.Length - 1)];

    private static int LevelOfRank(T_ARENA_RANK arena) => 1 + ((arena.m_RankID - 1) * LevelsPerRank);

    /// <summary>The average level of the units that the player fights with.</summary>
    private static float LevelOf(Player player)
    {
        var units = player.Data.GetDeckSelect().m_UnitID.Concat(player.Profile.m_MainUnitID);
        var levels = units.Select(player.Data.FindHaveUnitID).OfType<T_UNIT_DATA>().Select(unit => unit.m_Level);
        return (float)levels.DefaultIfEmpty(1).Average();
    }

    private Player NewAccount(T_NPC_DATA row, string joined)
    {
        var computer = newPlayers.Create(row.m_T_USER_PROFILE.m_DisplayName, eLanguage.JP);
        computer.Profile.m_UserID = row.m_T_USER_PROFILE.m_UserID;
        computer.Profile.m_Emblem = row.m_T_USER_PROFILE.m_Emblem;
        computer.Arena.m_Point = row.m_T_ARENA_RANK.m_RankID < T_ARENA_RANK.FirstRankedID ? row.m_T_ARENA_RANK.m_Point : 0;
        computer.Arena.m_UpdateDatetime = joined;
        Arena.SetRank(computer, row.m_T_ARENA_RANK.m_RankID);
        return computer;
    }

    private static void SetUnits(Player computer, T_UNIT_DATA[] units)
    {
        var deck = JsonHelper.ArryToJson(units.Select(unit => unit.m_UnitID));
        foreach (var slot in computer.Data.m_T_DECK)
        {
            slot.m_UnitIDJson = deck;
        }

        computer.Data.MemberJsonToArray();
        computer.Data.m_T_UNIT = NewPlayers.UnitsOf(computer.Data);
        foreach (var unit in computer.Data.m_T_UNIT)
        {
            var growth = GrowthOf(computer.Arena);
            growth.Apply(unit, (int)growth.Level);
        }
    }
}
