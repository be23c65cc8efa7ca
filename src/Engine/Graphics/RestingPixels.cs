using System.Collections.Concurrent;

namespace Quillmoor.Engine;

/// <summary>Compresses the pixels of images that haven't been read lately. Thread-safe.</summary>
internal static class RestingPixels
{
    private static readonly ConcurrentQueue<WeakReference<ShownPixels>> Awake = new();

    public static void Watch(ShownPixels pixels) => Awake.Enqueue(new WeakReference<ShownPixels>(pixels));

    /// <summary>Compresses all pixels that haven't been read since the last call. Slow: call it in the background.</summary>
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
