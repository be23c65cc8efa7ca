using System.Runtime.InteropServices;

namespace Quillmoor.Engine;

/// <summary>How the system hands out memory to what isn't .NET, such as a graphics driver that draws without a card.</summary>
internal static partial class SystemMemory
{
    private const int LargestKeptPiece = -3;

    /// <summary>
    /// By itself it learns from pictures that go to keep the room of all that come, up to 32 MB each. With a limit of its own it gives
    /// large pieces back at once.
    /// </summary>
    public static void GiveLargePiecesBack()
    {
        try
        {
            _ = Set(LargestKeptPiece, 1 << 20);
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            Log.Info("This system has no such setting, nor the habit.");
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int Set(int parameter, int value);
}
