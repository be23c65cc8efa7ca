using SDL;
using static SDL.SDL3;

namespace Quillmoor.Engine;

/// <summary>Draws a world into a picture, as its cameras see it, with or without a window or a display.</summary>
public static class Snapshot
{
    private static readonly Lock Turn = new();
    private static GraphicsContext? _context;

    public static Texture Take(World world, int width = (int)ReferenceScreen.Width, int height = (int)ReferenceScreen.Height)
    {
        lock (Turn)
        {
            _context ??= Open();
            _context.Take();
            try
            {
                return _context.Renderer.Capture(world, new RenderTarget(width, height));
            }
            finally
            {
                _context.Leave();
            }
        }
    }

    /// <summary>Takes a picture and writes it as a PNG file.</summary>
    public static void Save(World world, string file, int width = (int)ReferenceScreen.Width, int height = (int)ReferenceScreen.Height) =>
        File.WriteAllBytes(file, PictureFile.EncodePng(Take(world, width, height)));

    private static GraphicsContext Open()
    {
        if (SDL_WasInit(SDL_InitFlags.SDL_INIT_VIDEO) == 0)
        {
            // Without a display this draws all the same; where the driver is missing, a hidden window does.
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen");
            if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            {
                SDL_ResetHint(SDL_HINT_VIDEO_DRIVER);
                if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
                {
                    throw new InvalidOperationException($"Nothing can be drawn here: {SDL_GetError()}");
                }
            }
        }

        return GraphicsContext.Hidden();
    }
}
