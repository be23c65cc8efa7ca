using System.Collections.Concurrent;

namespace Quillmoor.Engine;

/// <summary>
/// Packs the pixels of pictures that nobody has asked for lately. Safe on any thread.
/// </summary>
internal static class RestingPixels
{
    private static readonly ConcurrentQueue<WeakReference<Texture>> Awake = new();

    /// <summary>From now on the picture's pixels may be packed, so nobody may paint them anew.</summary>
    public static void Watch(Texture texture) => Awake.Enqueue(new WeakReference<Texture>(texture));

    /// <summary>Packs whatever nobody has asked for since the last call. That takes a while, so it is to be done beside the game.</summary>
    /// <returns>So many bytes have become rubbish.</returns>
    public static long PackIdle()
    {
        var rubbish = 0L;
        for (var rest = Awake.Count; rest > 0 && Awake.TryDequeue(out var watched); rest--)
        {
            if (!watched.TryGetTarget(out var texture))
            {
                continue;
            }

            if (texture.TryRest())
            {
                rubbish += texture.Width * texture.Height * 4L;
            }
            else
            {
                Awake.Enqueue(watched);
            }
        }

        return rubbish;
    }
}
