using System.Runtime.InteropServices;

namespace Quillmoor.Engine;

/// <summary>
/// What the program holds of the system's memory: .NET, and what isn't .NET, such as a graphics driver that draws without a card.
/// </summary>
public static partial class SystemMemory
{
    private const int LargestKeptPiece = -3;

    /// <summary>So many bytes may come before the program looks what has become rubbish meanwhile.</summary>
    private const long MostNew = 48L << 20;

    private static long _lastCleaning = -1;

    /// <summary>
    /// Lets the system have the room of all that is no longer used. That takes a tenth of a second, so a curtain has to be down.
    /// </summary>
    public static void GiveBack()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        Ask(() => Trim(0));
    }

    /// <summary>
    /// By itself .NET lets the memory grow to twice of what is needed, since pictures are large and seldom go. Cleaning up takes place
    /// beside the game. To be asked every now and then.
    /// </summary>
    internal static void LimitRubbish()
    {
        var last = GC.GetGCMemoryInfo(GCKind.Background);
        if (last.Index != _lastCleaning && GC.GetTotalMemory(forceFullCollection: false) - last.PromotedBytes > MostNew)
        {
            _lastCleaning = last.Index;
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
        }
    }

    /// <summary>
    /// By itself the system learns from pictures that go to keep the room of all that come, up to 32 MB each. With a limit of its own it
    /// gives large pieces back at once.
    /// </summary>
    internal static void GiveLargePiecesBack() => Ask(() => Set(LargestKeptPiece, 1 << 20));

    private static void Ask(Func<int> call)
    {
        try
        {
            _ = call();
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            Log.Info("This system has no such setting, nor the habit.");
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int Set(int parameter, int value);

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint kept);
}
