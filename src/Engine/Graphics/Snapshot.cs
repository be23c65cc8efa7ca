namespace Quillmoor.Engine;

/// <summary>Draws a world into a picture, as its cameras see it, with or without a window or a display.</summary>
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

    /// <summary>A copy of what cameras drew into a target last.</summary>
    public static Texture Read(RenderTarget target) => With(renderer => renderer.Read(target));

    /// <summary>Takes a picture and writes it as a PNG file.</summary>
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
        GraphicsContext.StartUnseen();
        return GraphicsContext.Hidden();
    }
}
