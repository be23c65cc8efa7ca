using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>
/// Decides battles between people by what their clients report. A player's claim counts when the others report the same, or have left the
/// relay's room or gone silent. If two contradict each other, neither has won or lost; one out of four is outvoted. A player's first word
/// counts, unless it came before anybody could have won.
/// </summary>
/// <param name="patience">How long a player waits for the others' reports in total. Clients time out after five seconds.</param>
public sealed class BattleClaims(Relay relay, BattleStore battles, TimeSpan patience)
{
    private const int Looks = 40;
    private const int MostKept = 10000;

    private readonly Lock _turn = new();

    /// <summary>When those who have reported stop waiting for the others.</summary>
    private readonly OrderedDictionary<(string Room, int Player), Task> _patience = [];

    /// <summary>Records the player's claim, and waits for a while until the others have reported too or are gone.</summary>
    /// <param name="deserters">See <see cref="BattleClaim.Deserters"/>.</param>
    public Task Hear(Battle battle, eBattleResult said, params int[] deserters)
    {
        if (battle.Claim is null)
        {
            var wasThere = relay.IsFightingIn(battle.Room, battle.PlayerID);
            battle.Claim = new BattleClaim { Result = said, WasThere = wasThere, Deserters = deserters, Made = AppDateTime.GetNowToString() };
            battles.Save(battle);
        }

        Task end;
        lock (_turn)
        {
            _patience.TryAdd((battle.Room, battle.PlayerID), Task.Delay(patience));
            end = _patience[(battle.Room, battle.PlayerID)];
            if (_patience.Count > MostKept)
            {
                _patience.RemoveAt(0);
            }
        }

        return Wait(end, Others(battle));
    }

    /// <summary>Whether the result may still depend on players who are fighting.</summary>
    public bool IsOpen(Battle battle) => Settle(battle) is null && IsOthersTurn(battle);

    /// <summary>Whether others are still fighting.</summary>
    public bool IsOthersTurn(Battle battle) => Others(battle).Exists(IsAwaited);

    /// <summary>The result of a battle whose player has been heard; null when it doesn't count.</summary>
    public eBattleResult? Settle(Battle battle)
    {
        var wasThere = battle.Claim!.WasThere;
        var others = Others(battle);
        var said = others.Count == 0 ? battle.Claim.Result : WordOf(battle)?.Result;
        List<(bool IsPartner, eBattleResult? Result)> words = said is null ? [] : [(true, said)];
        var isBeaten = false;
        foreach (var other in others)
        {
            var word = WordOf(other);
            var isPartner = other.Start.m_TeamID == battle.Start.m_TeamID;
            var result = isPartner ? word?.Result : Mirrored(word?.Result);
            var isWitness = word?.WasThere ?? IsAwaited(other);
            var hasLeft = word is { WasThere: true } && !wasThere && (result != said || word.Deserters.Contains(battle.PlayerID));
            if (hasLeft)
            {
                // Whatever the client reports afterwards.
                return eBattleResult.LOSE;
            }

            isBeaten |= !isPartner && other.Result?.m_Result == (int)eBattleResult.WIN;

            if (isWitness || (word is not null && !wasThere))
            {
                words.Add((isPartner, result));
            }
        }

        var settled = isBeaten ? eBattleResult.LOSE
            : words.GroupBy(one => one.Result)
                .FirstOrDefault(same => same.Count() == words.Count || IsBelieved([.. same], words.Count))?.Key;

        // Losing to the computer that plays for a deserter costs nothing.
        return settled == eBattleResult.LOSE && others.Exists(other => HasDeserted(other, battle)) ? eBattleResult.DRAW : settled;
    }

    /// <summary>
    /// The players who have left the battle, and whose defeat hasn't been counted yet. Empty if the connection of the player who says so was
    /// lost, too: perhaps the server was unreachable.
    /// </summary>
    public List<Battle> Deserters(Battle battle) =>
        battle.Claim?.WasThere != true ? [] : Others(battle).FindAll(other => other.Result is null && HasDeserted(other, battle));

    /// <summary>
    /// Whether the player lost nothing by leaving, because no other person was left in the battle. If all have left at once, perhaps the
    /// server was unreachable.
    /// </summary>
    public bool IsExcused(Battle left) => Others(left) is { Count: > 0 } others && !others.Exists(other => HasFoughtOn(other, left));

    private bool HasFoughtOn(Battle other, Battle left) => relay.HasLeftFirst(left.Room, left.PlayerID, other.PlayerID)
        || (!relay.HasLeftFirst(left.Room, other.PlayerID, left.PlayerID) && (WordOf(other) is not null || IsAwaited(other)));

    private bool HasDeserted(Battle other, Battle witness) => witness.Claim?.Deserters.Contains(other.PlayerID) == true
        && (WordOf(other) is { } word ? !word.WasThere : !relay.IsHeardIn(other.Room, other.PlayerID));

    /// <summary>Null if the player hasn't said how the battle ended, or not when that could be known.</summary>
    private static BattleClaim? WordOf(Battle battle) =>
        battle.Claim is { } claim && (claim.Result == eBattleResult.LOSE || BattleStore.CanBeWon(battle, claim.Made)) ? claim : null;

    /// <summary>Partners may lie together, so a result needs a majority that includes players of both sides.</summary>
    private static bool IsBelieved((bool IsPartner, eBattleResult?)[] same, int people) =>
        same.Length * 2 > people && same.DistinctBy(word => word.IsPartner).Count() == 2;

    /// <summary>Whether the player is still there and hasn't reported a result.</summary>
    private bool IsAwaited(Battle other) => !HasSpoken(other) && relay.IsHeardIn(other.Room, other.PlayerID)
        && RecordContext.Now() - DateText.ParseOrDefault(other.Started) < BattleStore.LongestBattle;

    private bool HasSpoken(Battle other)
    {
        lock (_turn)
        {
            return _patience.ContainsKey((other.Room, other.PlayerID));
        }
    }

    /// <summary>The other people in the battle. Computer players are reported by another player's client.</summary>
    private List<Battle> Others(Battle battle) =>
        battles.InRoom(battle.Room).FindAll(other => other.PlayerID != battle.PlayerID && other.ReporterID == other.PlayerID);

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
}
