using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Quillmoor.Engine;

/// <summary>A native window with its graphics context, either shown to the player or hidden for off-screen rendering.</summary>
internal sealed unsafe class GraphicsContext
{
    private const string Unseen = "offscreen";

    private static readonly Lock Opening = new();

    [ThreadStatic]
    private static GraphicsContext? _shown;

    private readonly SDL_GLContextState* _context;

    /// <exception cref="NotSupportedException">The graphics driver is too old.</exception>
    private GraphicsContext(string title, int width, int height, SDL_WindowFlags flags)
    {
        using var turn = Opening.EnterScope();
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 1);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        Window = SDL_CreateWindow(title, width, height, SDL_WindowFlags.SDL_WINDOW_OPENGL | flags);
        _context = Window is null ? null : SDL_GL_CreateContext(Window);
        if (_context is null)
        {
            throw new NotSupportedException($"No window with OpenGL 3.1 can be opened: {SDL_GetError()}");
        }

        Renderer = new Renderer(GL.GetApi(name => SDL_GL_GetProcAddress(name)));
    }

    public SDL_Window* Window { get; }

    public Renderer Renderer { get; }

    /// <summary>The context of this thread's window, if it has one.</summary>
    public static GraphicsContext? OfThisThread => _shown;

    /// <summary>Initialises the window system. Without a display it sets up off-screen rendering and returns false.</summary>
    public static bool StartVideo()
    {
        using var turn = Opening.EnterScope();
        SystemMemory.ReturnLargeBlocksToSystem();

        // Text fields show uncommitted text themselves. Input methods ask for this when the video starts.
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition");
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO))
        {
            return SDL_GetCurrentVideoDriver() != Unseen;
        }

        var reason = SDL_GetError();
        StartWithoutDisplay();
        Log.Info($"No window can be shown: {reason}.");
        return false;
    }

    /// <summary>Sets up rendering without a display; hidden windows are used if the system has no driver for it.</summary>
    public static void StartWithoutDisplay()
    {
        using var turn = Opening.EnterScope();
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, Unseen);
        var done = SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
        SDL_ResetHint(SDL_HINT_VIDEO_DRIVER);
        if (!done && !SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO))
        {
            throw new InvalidOperationException($"Nothing can be drawn here: {SDL_GetError()}");
        }
    }

    public static GraphicsContext Shown(string title, int width, int height) => _shown = new(
        title, width, height, SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);

    public static GraphicsContext Hidden() => new("", 64, 64, SDL_WindowFlags.SDL_WINDOW_HIDDEN);

    public void Take() => Check(SDL_GL_MakeCurrent(Window, _context));

    /// <summary>Releases the context for another thread.</summary>
    public void Leave() => Check(SDL_GL_MakeCurrent(Window, null));

    public void Close()
    {
        _shown = _shown == this ? null : _shown;
        SDL_GL_DestroyContext(_context);
        SDL_DestroyWindow(Window);
    }

    private static void Check(SDLBool done)
    {
        if (!done)
        {
            throw new InvalidOperationException($"The graphics context is out of reach: {SDL_GetError()}");
        }
    }
}
