namespace Quillmoor.Server;

/// <summary>What a player's client says about the end of a battle. Its fields are serialised.</summary>
public sealed class BattleClaim
{
    public eBattleResult Result;

    /// <summary>Whether the player was still in the relay's room at that time.</summary>
    public bool WasThere;

    /// <summary>The players who had left before the end, so that the computer played for them.</summary>
    public int[] Deserters = [];

    public string Made = "";
}
