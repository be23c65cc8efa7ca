namespace Quillmoor.Battle;

/// <summary>What the lockstep core calls while it runs.</summary>
internal interface ISimpleSyncCallbacks
{
    /// <summary>The battle has a winner: from now on nobody needs the others any more.</summary>
    bool IsDecided { get; }

    /// <summary>The local player's input for a tick to come is made.</summary>
    void OnSyncedInput(InputData input);

    /// <summary>Runs one tick. The list is valid during the call only.</summary>
    void OnStepUpdate(IReadOnlyList<InputData> inputs);

    void OnAlwaysUpdate();

    void OnGameStarted();

    void OnGamePaused();

    void OnGameUnPaused();

    void OnGameEnded();

    void OnPlayerDisconnection(int playerId);

    /// <summary>See <see cref="BattleCheckSum"/>.</summary>
    BattleCheckSum GetCheckSum();

    /// <summary>Another client sees a different battle.</summary>
    void OnParted(byte playerId, string difference);
}
