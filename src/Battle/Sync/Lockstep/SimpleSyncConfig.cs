namespace Quillmoor.Battle;

public sealed record SimpleSyncConfig
{
    /// <summary>Ticks between the sampling of an input and the tick that it takes effect in: the time it has to reach the others.</summary>
    public int m_SyncBufferSize { get; init; } = 10;

    /// <summary>Missed steps in a row after which the players who hold the others up are voted out.</summary>
    public int m_PanicCountLimit { get; init; } = 1000000;

    /// <summary>Ticks without a sign of life after which a player is voted out; 0 for never.</summary>
    public int m_CheckSumTickLimit { get; init; } = 300;
}
