using System.Diagnostics;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Quillmoor.Engine;

/// <summary>
/// Whether a Wayland desktop still shows the window's pictures. Of a minimised window, or one on another workspace, some desktops only tell
/// by no longer confirming them, and the library misses what others say.
/// </summary>
internal sealed unsafe partial class WaylandPictures
{
    private const string Library = "libwayland-client.so.0";
    private const uint RequestFrame = 3;

    /// <summary>A busy desktop confirms late.</summary>
    private static readonly TimeSpan LongestWait = TimeSpan.FromSeconds(3);

    private readonly nint _surface;
    private readonly nint _answerKind = NativeLibrary.GetExport(NativeLibrary.Load(Library), "wl_callback_interface");
    private readonly Answered _answered;
    private readonly nint* _listener = (nint*)NativeMemory.Alloc((nuint)sizeof(nint));
    private long? _asked;

    private WaylandPictures(nint surface)
    {
        _surface = surface;
        _answered = TakeAnswer;
        *_listener = Marshal.GetFunctionPointerForDelegate(_answered);
    }

    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    private delegate void Answered(nint data, nint answer, uint time);

    public bool AreShown => _asked is not { } asked || Stopwatch.GetElapsedTime(asked) < LongestWait;

    /// <summary>Returns null if the window isn't on Wayland.</summary>
    public static WaylandPictures? Of(SDL_Window* window)
    {
        var surface = SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_WAYLAND_SURFACE_POINTER, 0);
        return surface == 0 ? null : new WaylandPictures(surface);
    }

    /// <summary>Asks the desktop to confirm the next picture, unless it still has to confirm an earlier one.</summary>
    public void Ask()
    {
        if (_asked is null)
        {
            _asked = Stopwatch.GetTimestamp();
            long newAnswer = 0;
            _ = Listen(Request(_surface, RequestFrame, &newAnswer, _answerKind), _listener, 0);
        }
    }

    [LibraryImport(Library, EntryPoint = "wl_proxy_marshal_array_constructor")]
    private static partial nint Request(nint receiver, uint request, long* arguments, nint answerKind);

    [LibraryImport(Library, EntryPoint = "wl_proxy_add_listener")]
    private static partial int Listen(nint answer, nint* listener, nint data);

    [LibraryImport(Library, EntryPoint = "wl_proxy_destroy")]
    private static partial void Forget(nint answer);

    private void TakeAnswer(nint data, nint answer, uint time)
    {
        Forget(answer);
        _asked = null;
    }
}
