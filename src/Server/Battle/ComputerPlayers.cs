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
    private const int Choices = 12;

    public static bool IsComputer(int userID) => userID is > 0 and < PlayerStore.FirstID;

    /// <summary>Creates missing accounts, and updates the names and decks of all from the table.</summary>
    public void Prepare(IEnumerable<T_NPC_DATA> rows)
    {
        foreach (var row in rows)
        {
            var computer = players.Find(row.m_T_USER_PROFILE.m_UserID) ?? players.AddComputer(NewAccount(row));
            (computer.Profile.m_DisplayName, computer.Profile.m_DisplayName_EN) =
                (row.m_T_USER_PROFILE.m_DisplayName, row.m_T_USER_PROFILE.m_DisplayName_EN);
            SetUnits(computer, row.m_Deck);
            var battles = computer.Battles(eBattleType.ARENA);
            battles.m_Win = Math.Max(battles.m_Win, Arena.WinsBehind(computer.Arena));
            players.Save(computer);
        }
    }

    /// <summary>
    /// Chooses opponents near the player's rank, with units typical for it, or weaker ones if the player should win. Recent opponents and
    /// namesakes of the player are chosen only if there are no others.
    /// </summary>
    /// <param name="rivals">Computer players who compete with the player and are chosen first; may be empty.</param>
    /// <param name="present">Players who are already in the battle.</param>
    public List<T_NPC_DATA> Choose(Player player, int count, bool isEasy, IReadOnlyList<int> rivals, IReadOnlyCollection<int> present)
    {
        var lately = player.Data.m_T_MATCHING.m_PublicArray.TakeLast(Math.Max(M_SYSTEM.Setting.SAME_USER_COUNT, 1)).ToHashSet();
        var near = rivals.Except(present).ToList();
        if (near.Count < count)
        {
            near = [.. players.ComputersNear(player.Arena, Math.Max(Choices, count + lately.Count + present.Count)).Except(present)];
        }

        var choices = near.Select(id => players.Find(id)!).ToArray();
        random.Shuffle(choices);

        var level = OpponentLevel(player) * (isEasy ? EasyRate : 1);
        return [.. choices
            .OrderBy(computer => lately.Contains(computer.ID) || IsNamesake(computer, player))
            .Take(count)
            .Select(computer => Opponent(computer, player, level))];
    }

    private static bool IsNamesake(Player computer, Player player) =>
        new[] { computer.Profile.m_DisplayName, computer.Profile.m_DisplayName_EN }
            .Contains(player.Profile.m_DisplayName.Trim(), StringComparer.OrdinalIgnoreCase);

    private T_NPC_DATA Opponent(Player computer, Player player, float level) => new()
    {
        m_T_USER_PROFILE = computer.Profile,
        m_T_ARENA_RANK = computer.Arena,
        m_KGH = [Unit(computer, eMainUnit.King, level), Unit(computer, eMainUnit.Guard, level), Unit(computer, eMainUnit.Healer, level)],
        m_Deck = [.. computer.Data.GetDeckSelect().m_UnitID.Select(id => AtLevel(id, level))],
        m_ArenaPoint = Math.Max(player.Arena.m_Point + random.Next(-30, 31), 0)
    };

    private T_UNIT_DATA Unit(Player computer, eMainUnit unit, float level) => AtLevel(computer.Data.GetMainUnitID(unit), level);

    private T_UNIT_DATA AtLevel(int unitID, float level)
    {
        var row = M_UNIT_PARAM_DICT.Instance.Find(unitID)!;
        var top = M_STEP_PTN_LIST.Instance.GetMaxStep(row.m_PTN_ID_Level);
        return new T_UNIT_DATA
        {
            m_UnitID = unitID,
            m_ClassID = row.m_ClassID,
            m_Level = Math.Clamp((int)MathF.Round(level) + random.Next(-Spread, Spread + 1), 1, top)
        };
    }

    /// <summary>Players whose decks are ahead of their rank win more often, but nobody falls far behind.</summary>
    public static float OpponentLevel(Player player)
    {
        var own = LevelOf(player);
        return Math.Clamp(LevelOfRank(player.Arena), own - MostApart, own + MostApart);
    }

    private static int LevelOfRank(T_ARENA_RANK arena) => 1 + (arena.m_RankID - 1) * LevelsPerRank;

    /// <summary>The average level of the units that the player fights with.</summary>
    private static float LevelOf(Player player)
    {
        var units = player.Data.GetDeckSelect().m_UnitID.Concat(player.Profile.m_MainUnitID);
        var levels = units.Select(player.Data.FindHaveUnitID).OfType<T_UNIT_DATA>().Select(unit => unit.m_Level);
        return (float)levels.DefaultIfEmpty(1).Average();
    }

    private Player NewAccount(T_NPC_DATA row)
    {
        var computer = newPlayers.Create(row.m_T_USER_PROFILE.m_DisplayName, eLanguage.JP);
        computer.Profile.m_UserID = row.m_T_USER_PROFILE.m_UserID;
        computer.Profile.m_Emblem = row.m_T_USER_PROFILE.m_Emblem;
        computer.Arena.m_Point = row.m_T_ARENA_RANK.m_Point;
        computer.Arena.m_UpdateDatetime = AppDateTime.GetNowToString();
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
            unit.m_Level = LevelOfRank(computer.Arena);
        }
    }
}
