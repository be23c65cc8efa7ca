using System.Runtime.InteropServices;

namespace Quillmoor.Engine;

/// <summary>
/// What the program holds of the system's memory: .NET, and what isn't .NET, such as a graphics driver that draws without a card.
/// </summary>
public static partial class SystemMemory
{
    private const int LargestKeptPiece = -3;

    /// <summary>So many bytes may become rubbish, or lie empty, before the program cleans up.</summary>
    private const long MostSpare = 32L << 20;

    /// <summary>.NET gives room back only after several cleanings have found it empty.</summary>
    private const int CleaningsInTurn = 12;

    private static Task _packing = Task.CompletedTask;
    private static long _lastCleaning = -1;
    private static int _cleaningsLeft;

    /// <summary>
    /// Lets the system have the room of all that is no longer used. That takes a tenth of a second, so a curtain has to be down.
    /// </summary>
    public static void GiveBack()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        Ask(() => Trim(0));
    }

    /// <summary>
    /// Packs pictures that nobody needs at the moment, and cleans up: by itself .NET lets the memory grow to twice of what is needed, since
    /// pictures are large and seldom go. All that takes place beside the game. To be asked every now and then.
    /// </summary>
    internal static void LimitRubbish()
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

        if (GC.GetTotalMemory(forceFullCollection: false) - last.PromotedBytes > MostSpare)
        {
            _cleaningsLeft = CleaningsInTurn;
        }
        else if (_cleaningsLeft == 0 || last.TotalCommittedBytes - last.HeapSizeBytes < MostSpare)
        {
            return;
        }

        _cleaningsLeft--;
        _lastCleaning = last.Index;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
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
