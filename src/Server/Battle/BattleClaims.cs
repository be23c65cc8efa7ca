using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>
/// What people say about the battles that they fight with each other. Somebody's word counts when the others say the same, or have left the
/// room at the relay or fallen silent there. Two who contradict each other have neither won nor lost; one among four isn't believed.
/// </summary>
/// <param name="patience">How long somebody waits for the others' word, however often they ask. Clients give up after five seconds.</param>
public sealed class BattleClaims(Relay relay, BattleStore battles, TimeSpan patience)
{
    private const int Looks = 40;
    private const int MostKept = 10000;

    /// <summary>
    /// From its start to the last report, with slow machines and torn lines. Whoever says nothing until then has nothing to say.
    /// </summary>
    private static readonly TimeSpan LongestBattle = TimeSpan.FromMinutes(6);

    private readonly Lock _turn = new();
    private readonly OrderedDictionary<(string Room, int Player), Claim> _claims = [];

    /// <summary>Notes what a player says, and waits for a while until the others have said something, too, or are gone.</summary>
    public Task Hear(Battle battle, eBattleResult said)
    {
        lock (_turn)
        {
            _claims.TryAdd(
                (battle.Room, battle.PlayerID), new Claim(said, relay.IsFightingIn(battle.Room, battle.PlayerID), Task.Delay(patience)));
            if (_claims.Count > MostKept)
            {
                _claims.RemoveAt(0);
            }
        }

        return Wait(Find(battle.Room, battle.PlayerID)?.Patience ?? Task.CompletedTask, Others(battle));
    }

    /// <summary>Others still fight, and what they will say may decide what the player's word is worth.</summary>
    public bool IsOpen(Battle battle, eBattleResult said) => Settle(battle, said) is null && Others(battle).Exists(IsAwaited);

    /// <summary>What the battle has come to for the player; none when it counts for nobody.</summary>
    public eBattleResult? Settle(Battle battle, eBattleResult said)
    {
        var wasThere = Find(battle.Room, battle.PlayerID)?.WasThere != false;
        List<(bool IsPartner, eBattleResult? Result)> words = [(true, said)];
        foreach (var other in Others(battle))
        {
            var claim = Find(battle.Room, other.PlayerID);
            var isPartner = other.Start.m_TeamID == battle.Start.m_TeamID;
            var result = isPartner ? claim?.Result : Mirrored(claim?.Result);
            var isWitness = claim?.WasThere ?? IsAwaited(other);
            if (claim is { WasThere: true } && !wasThere && result != said)
            {
                // Who has left has lost, whatever happened on that computer afterwards.
                return eBattleResult.LOSE;
            }

            if (isWitness || (claim is not null && !wasThere))
            {
                words.Add((isPartner, result));
            }
        }

        return words.GroupBy(word => word.Result).FirstOrDefault(same => same.Count() == words.Count || IsBelieved([.. same], words.Count))?.Key;
    }

    /// <summary>The player has said how the battle ended.</summary>
    public bool HasSpoken(Battle battle) => Find(battle.Room, battle.PlayerID) is not null;

    /// <summary>
    /// Those who left the battle without a word, in the eyes of somebody who has won it. Whose own line has ended can't tell: perhaps the
    /// server was away, and nobody has left.
    /// </summary>
    public List<Battle> Deserters(Battle won) => Find(won.Room, won.PlayerID)?.WasThere != true ? [] : Others(won).FindAll(other =>
        other.Result is null && Find(won.Room, other.PlayerID) is null && !IsAwaited(other));

    /// <summary>Partners may lie together. So most have to say the same, and people of both sides.</summary>
    private static bool IsBelieved((bool IsPartner, eBattleResult?)[] same, int people) =>
        same.Length * 2 > people && same.DistinctBy(word => word.IsPartner).Count() == 2;

    /// <summary>Somebody who is there and hasn't said how the battle has ended.</summary>
    private bool IsAwaited(Battle other) => Find(other.Room, other.PlayerID) is null && relay.IsHeardIn(other.Room, other.PlayerID)
        && RecordContext.Now() - DateText.ParseOrDefault(other.Started) < LongestBattle;

    /// <summary>The people who fight there, too. Computers have somebody who speaks for them.</summary>
    private List<Battle> Others(Battle battle) =>
        battles.InRoom(battle.Room).FindAll(other => other.PlayerID != battle.PlayerID && other.ReporterID == other.PlayerID);

    private Claim? Find(string room, int playerID)
    {
        lock (_turn)
        {
            return _claims.GetValueOrDefault((room, playerID));
        }
    }

    private async Task Wait(Task end, List<Battle> others)
    {
        while (!end.IsCompleted && others.Exists(IsAwaited))
        {
            await Task.WhenAny(end, Task.Delay(patience / Looks));
        }
    }

    private static eBattleResult? Mirrored(eBattleResult? result) => result switch
    {
        eBattleResult.WIN => eBattleResult.LOSE,
        eBattleResult.LOSE => eBattleResult.WIN,
        _ => result
    };

    /// <param name="WasThere">The player hadn't left the relay's room by then.</param>
    /// <param name="Patience">Until it is over, the player waits for the others.</param>
    private sealed record Claim(eBattleResult Result, bool WasThere, Task Patience);
}
