namespace Quillmoor.Battle;

/// <summary>
/// Lets observers of a battle add values to the local player's next input, and read the values of all players in every tick. All clients
/// see them in the same tick, and so do replays and late spectators. A value is a byte, a number, a string, a byte array or a vector. Not
/// used yet.
/// </summary>
public sealed class SimpleSyncInput
{
    /// <summary>Only set while the input is created.</summary>
    internal InputData? CurrentInputData { get; set; }

    internal IReadOnlyList<InputData> CurrentAllInputsData { get; set; } = [];

    /// <summary>Does nothing outside <see cref="ISimpleSyncBehaviour.OnSyncedInput"/>.</summary>
    public void Set<T>(byte key, T value) => CurrentInputData?.Set(key, value);

    public bool Has<T>(byte ownerId, byte key) => Of(ownerId)?.Has<T>(key) == true;

    /// <summary>The default value if the player has no such value in this tick.</summary>
    public T? Get<T>(byte ownerId, byte key) => Of(ownerId) is { } input ? input.Get<T>(key) : default;

    private InputData? Of(byte ownerId)
    {
        foreach (var input in CurrentAllInputsData)
        {
            if (input.m_OwnerID == ownerId)
            {
                return input;
            }
        }

        return null;
    }
}
