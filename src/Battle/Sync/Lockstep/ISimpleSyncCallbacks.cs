namespace Quillmoor.Battle;

/// <summary>Callbacks of the lockstep core.</summary>
internal interface ISimpleSyncCallbacks
{
    /// <summary>Whether the battle has a winner; from then on clients no longer need each other.</summary>
    bool IsDecided { get; }

    /// <summary>Called when the local player's input for a future tick is created.</summary>
    void OnSyncedInput(InputData input);

    /// <summary>Runs one tick. The list is only valid during the call.</summary>
    void OnStepUpdate(IReadOnlyList<InputData> inputs);

    void OnAlwaysUpdate();

    void OnGameStarted();

    void OnGamePaused();

    void OnGameUnPaused();

    void OnGameEnded();

    void OnPlayerDisconnection(int playerId);

    /// <summary>See <see cref="BattleCheckSum"/>.</summary>
    BattleCheckSum GetCheckSum();

    /// <summary>Called when another client sees a different battle.</summary>
    void OnParted(byte playerId, string difference);
}
