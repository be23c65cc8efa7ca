using System.Runtime.InteropServices;

namespace Quillmoor.Engine;

/// <summary>Limits the memory held by the program, both by .NET and by native code such as a software graphics driver.</summary>
public static partial class SystemMemory
{
    private const int LargestKeptPiece = -3;

    /// <summary>Garbage, or unused heap, that triggers a garbage collection, as a share of the live data.</summary>
    private const double MostSpare = 0.12;

    /// <summary>.NET releases memory only after several collections have found it unused.</summary>
    private const int CleaningsInTurn = 12;

    private static Task _packing = Task.CompletedTask;
    private static long _lastCleaning = -1;
    private static int _cleaningsLeft;

    /// <summary>
    /// Returns all unused memory to the system. This blocks for a tenth of a second, so only call it while a curtain covers the screen.
    /// </summary>
    public static void GiveBack()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        Ask(() => Trim(0));
    }

    /// <summary>
    /// Compresses unused images and collects garbage, both in the background. .NET alone would let memory grow to twice of what is needed,
    /// since images are large and rarely freed. Call it regularly.
    /// </summary>
    internal static void ReleaseUnusedMemory()
    {
        if (_packing.IsCompleted)
        {
            _packing.Wait();
            _packing = Task.Run(RestingPixels.PackIdle);
        }

        var last = GC.GetGCMemoryInfo(GCKind.Background);
        if (last.Index == _lastCleaning)
        {
            return;
        }

        var mostSpare = MostSpare * last.PromotedBytes;
        if (GC.GetTotalMemory(forceFullCollection: false) - last.PromotedBytes > mostSpare)
        {
            _cleaningsLeft = CleaningsInTurn;
        }
        else if (_cleaningsLeft == 0 || last.TotalCommittedBytes - last.HeapSizeBytes < mostSpare)
        {
            return;
        }

        _cleaningsLeft--;
        _lastCleaning = last.Index;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
    }

    /// <summary>
    /// By default, freeing large images raises the size up to which the system's allocator keeps freed memory, to as much as 32 MB. With a
    /// fixed limit it returns large blocks at once.
    /// </summary>
    internal static void ReturnLargeBlocksToSystem() => Ask(() => Set(LargestKeptPiece, 1 << 20));

    private static void Ask(Func<int> call)
    {
        try
        {
            _ = call();
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            Log.Info("This system's allocator has no such setting and doesn't need it.");
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int Set(int parameter, int value);

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint kept);
}
