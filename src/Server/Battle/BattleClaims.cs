using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>
/// Decides battles between people by what their clients report. A player's claim counts when the others report the same, or have left the
/// relay's room or gone silent. If two contradict each other, neither has won or lost; one out of four is outvoted.
/// </summary>
/// <param name="patience">How long a player waits for the others' reports in total. Clients time out after five seconds.</param>
public sealed class BattleClaims(Relay relay, BattleStore battles, TimeSpan patience)
{
    private const int Looks = 40;
    private const int MostKept = 10000;

    /// <summary>From the start to the last report, including slow machines and lost connections. Later reports aren't awaited.</summary>
    private static readonly TimeSpan LongestBattle = TimeSpan.FromMinutes(6);

    private readonly Lock _turn = new();
    private readonly OrderedDictionary<(string Room, int Player), Claim> _claims = [];

    /// <summary>Records the player's claim, and waits for a while until the others have reported too or are gone.</summary>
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

    /// <summary>Whether the result may still depend on players who are fighting.</summary>
    public bool IsOpen(Battle battle, eBattleResult said) => Settle(battle, said) is null && Others(battle).Exists(IsAwaited);

    /// <summary>The battle's result for the player; null when it doesn't count.</summary>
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
                // A player who left has lost, whatever their client reports afterwards.
                return eBattleResult.LOSE;
            }

            if (isWitness || (claim is not null && !wasThere))
            {
                words.Add((isPartner, result));
            }
        }

        return words.GroupBy(word => word.Result).FirstOrDefault(same => same.Count() == words.Count || IsBelieved([.. same], words.Count))?.Key;
    }

    /// <summary>Whether the player has reported a result.</summary>
    public bool HasSpoken(Battle battle) => Find(battle.Room, battle.PlayerID) is not null;

    /// <summary>
    /// The players who left without reporting, from a winner's point of view. Empty if the winner's own connection was lost: perhaps the
    /// server was unreachable, and nobody has left.
    /// </summary>
    public List<Battle> Deserters(Battle won) => Find(won.Room, won.PlayerID)?.WasThere != true ? [] : Others(won).FindAll(other =>
        other.Result is null && Find(won.Room, other.PlayerID) is null && !IsAwaited(other));

    /// <summary>Partners may lie together, so a result needs a majority that includes players of both sides.</summary>
    private static bool IsBelieved((bool IsPartner, eBattleResult?)[] same, int people) =>
        same.Length * 2 > people && same.DistinctBy(word => word.IsPartner).Count() == 2;

    /// <summary>Whether the player is still there and hasn't reported a result.</summary>
    private bool IsAwaited(Battle other) => Find(other.Room, other.PlayerID) is null && relay.IsHeardIn(other.Room, other.PlayerID)
        && RecordContext.Now() - DateText.ParseOrDefault(other.Started) < LongestBattle;

    /// <summary>The other people in the battle. Computer players are reported by another player's client.</summary>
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

    /// <param name="WasThere">Whether the player was still in the relay's room at that time.</param>
    /// <param name="Patience">Completes when the player stops waiting for the others.</param>
    private sealed record Claim(eBattleResult Result, bool WasThere, Task Patience);
}
