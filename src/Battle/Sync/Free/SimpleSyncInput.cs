namespace Quillmoor.Battle;

/// <summary>
/// Lets those who follow a battle put values of their own into the local player's next input, and read in every tick what came with it from
/// any player. So they share something in the same tick everywhere, and replays and late watchers have it, too. A value is a byte, a
/// number, a text, bytes or a vector. Free: nobody shares any yet.
/// </summary>
public sealed class SimpleSyncInput
{
    /// <summary>Set while the input is made.</summary>
    internal InputData CurrentInputData { get; set; }

    internal IReadOnlyList<InputData> CurrentAllInputsData { get; set; } = [];

    /// <summary>Nothing happens outside <see cref="ISimpleSyncBehaviour.OnSyncedInput"/>.</summary>
    public void Set<T>(byte key, T value) => CurrentInputData?.Set(key, value);

    public bool Has<T>(byte ownerId, byte key) => Of(ownerId)?.Has<T>(key) == true;

    /// <summary>0 or nothing when the player has no such value in this tick.</summary>
    public T Get<T>(byte ownerId, byte key) => Of(ownerId) is { } input ? input.Get<T>(key) : default;

    private InputData Of(byte ownerId)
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
