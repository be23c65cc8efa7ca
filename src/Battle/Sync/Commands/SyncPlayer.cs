using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>
/// Carries a player's decisions to every client: what was queued since the last sampling travels in the input of a tick to come, and all
/// clients carry it out in that tick.
/// </summary>
internal static class SyncPlayer
{
    private const byte CommandKey = 0;

    public static readonly List<SyncCommand> Nothing = [];

    public static void OnSyncedInput(InputData input, List<SyncCommand> queue)
    {
        if (queue.Count == 0)
        {
            input.m_ByteTable[CommandKey] = 0;
            return;
        }

        input.m_StringTable[CommandKey] = azSerializer.Serialize(queue);
        queue.Clear();
    }

    /// <summary>What can't be read counts as no commands.</summary>
    public static List<SyncCommand> GetCommands(InputData input) =>
        input.m_StringTable.TryGetValue(CommandKey, out var text) && azSerializer.TryDeserialize<List<SyncCommand>>(text, out var commands)
            ? commands ?? Nothing
            : Nothing;
}
