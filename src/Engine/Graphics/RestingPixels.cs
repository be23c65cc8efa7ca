using System.Collections.Concurrent;

namespace Quillmoor.Engine;

/// <summary>
/// Packs the pixels of pictures that nobody has asked for lately. Safe on any thread.
/// </summary>
internal static class RestingPixels
{
    private static readonly ConcurrentQueue<WeakReference<ShownPixels>> Awake = new();

    public static void Watch(ShownPixels pixels) => Awake.Enqueue(new WeakReference<ShownPixels>(pixels));

    /// <summary>Packs whatever nobody has asked for since the last call. That takes a while, so it is to be done beside the game.</summary>
    public static void PackIdle()
    {
        for (var rest = Awake.Count; rest > 0 && Awake.TryDequeue(out var watched); rest--)
        {
            if (watched.TryGetTarget(out var pixels) && !pixels.TryRest())
            {
                Awake.Enqueue(watched);
            }
        }
    }
}
