using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Quillmoor.Engine;

/// <summary>A native window with its graphics context: shown to the player, or hidden for pictures that nobody watches being drawn.</summary>
internal sealed unsafe class GraphicsContext
{
    private readonly SDL_GLContextState* _context;

    private GraphicsContext(string title, int width, int height, SDL_WindowFlags flags)
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        Window = SDL_CreateWindow(title, width, height, SDL_WindowFlags.SDL_WINDOW_OPENGL | flags);
        _context = Window is null ? null : SDL_GL_CreateContext(Window);
        if (_context is null)
        {
            throw new InvalidOperationException($"No window with OpenGL 3.3 can be opened: {SDL_GetError()}");
        }

        Renderer = new Renderer(GL.GetApi(name => SDL_GL_GetProcAddress(name)));
    }

    public SDL_Window* Window { get; }

    public Renderer Renderer { get; }

    public static GraphicsContext Shown(string title, int width, int height) => new(
        title, width, height, SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);

    public static GraphicsContext Hidden() => new("", 64, 64, SDL_WindowFlags.SDL_WINDOW_HIDDEN);

    public void Take() => Check(SDL_GL_MakeCurrent(Window, _context));

    /// <summary>Lets another thread take the context.</summary>
    public void Leave() => Check(SDL_GL_MakeCurrent(Window, null));

    public void Close()
    {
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
