namespace Quillmoor.Engine;

/// <summary>Renders a world to an image through its cameras, with or without a window or display.</summary>
public static class Snapshot
{
    private static readonly Lock Turn = new();
    private static GraphicsContext? _hidden;

    public static Texture Take(World world, int width = (int)ReferenceScreen.Width, int height = (int)ReferenceScreen.Height)
    {
        var target = new RenderTarget(width, height);
        return With(renderer =>
        {
            renderer.Draw(world, target);
            return renderer.Read(target);
        });
    }

    /// <summary>Copies the content of a render target.</summary>
    public static Texture Read(RenderTarget target) => With(renderer => renderer.Read(target));

    /// <summary>Renders a world to a PNG file.</summary>
    public static void Save(World world, string file, int width = (int)ReferenceScreen.Width, int height = (int)ReferenceScreen.Height) =>
        File.WriteAllBytes(file, PictureFile.EncodePng(Take(world, width, height)));

    private static Texture With(Func<Renderer, Texture> use)
    {
        if (GraphicsContext.OfThisThread is { } shown)
        {
            return use(shown.Renderer);
        }

        lock (Turn)
        {
            _hidden ??= Open();
            _hidden.Take();
            try
            {
                return use(_hidden.Renderer);
            }
            finally
            {
                _hidden.Leave();
            }
        }
    }

    private static GraphicsContext Open()
    {
        GraphicsContext.StartWithoutDisplay();
        return GraphicsContext.Hidden();
    }
}
