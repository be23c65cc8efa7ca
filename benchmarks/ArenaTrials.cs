using Quillmoor.Battle;
using Quillmoor.Game;
using Quillmoor.Records;

namespace Quillmoor.Benchmarks;

/// <summary>Lets "Auto" fight whole arena battles with a player's own deck against the server's computer players.</summary>
internal sealed class ArenaTrials(Battlefields fields)
{
    /// <summary>Against each opponent, as long as the deck hasn't grown by a level on average. Further battles end like one of these.</summary>
    private const int Battles = 6;

    private const float WeakSkill = 0.1f;

    private readonly Dictionary<(int Opponent, int RankID, bool IsEasy, int Growth), List<bool>> _results = [];
    private readonly Random _random = new(1);

    /// <param name="team">King, healer, guard and the deck.</param>
    /// <param name="isEasy">Whether the player gets an easy battle.</param>
    public bool Wins(T_NPC_DATA computer, IReadOnlyList<T_UNIT_DATA> team, int rankID, bool isEasy)
    {
        var growth = (int)team.Average(unit => unit.m_Level + (3 * unit.m_ClassID) + unit.m_Skill);
        var key = (computer.m_T_USER_PROFILE.m_UserID, rankID, isEasy, growth);
        _results.TryAdd(key, []);
        if (_results[key] is { Count: Battles } known)
        {
            return known[_random.Next(Battles)];
        }

        var isWon = Fight(computer, team, isEasy ? WeakSkill : BattleTerms.ArenaSkill(rankID), M_ARENA_BATTLE_LIST.Instance.FindID(rankID)!.m_StageID);
        _results[key].Add(isWon);
        return isWon;
    }

    private bool Fight(T_NPC_DATA computer, IReadOnlyList<T_UNIT_DATA> team, float skill, int stageID)
    {
        var (king, guard, healer) = (computer.m_KGH[0], computer.m_KGH[1], computer.m_KGH[2]);
        var battle = new ComputerBattle(
            fields.Settings(stageID, _random.Next()),
            aiLevel: 1,
            [[.. team.Take(3), .. Shuffled(team.Skip(3))], [king, healer, guard, .. Shuffled(computer.m_Deck)]]);
        battle.MakeComputer(battle.Context.BackTeam, skill);
        battle.PlayToEnd();
        return battle.Context.m_WinnerPlayerSide == eFieldSide.FRONT;
    }

    private T_UNIT_DATA[] Shuffled(IEnumerable<T_UNIT_DATA> cards)
    {
        var deck = cards.ToArray();
        _random.Shuffle(deck);
        return deck;
    }
}
