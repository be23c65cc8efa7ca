namespace Quillmoor.Engine;

/// <summary>Draws a world into a picture, as its cameras see it, with or without a window or a display.</summary>
public static class Snapshot
{
    private static readonly Lock Turn = new();
    private static GraphicsContext? _hidden;

    public static Texture Take(World world, int width = (int)ReferenceScreen.Width, int height = (int)ReferenceScreen.Height)
    {
        var target = new RenderTarget(width, height);
        if (GraphicsContext.OfThisThread is { } shown)
        {
            return shown.Renderer.Capture(world, target);
        }

        lock (Turn)
        {
            _hidden ??= Open();
            _hidden.Take();
            try
            {
                return _hidden.Renderer.Capture(world, target);
            }
            finally
            {
                _hidden.Leave();
            }
        }
    }

    /// <summary>Takes a picture and writes it as a PNG file.</summary>
    public static void Save(World world, string file, int width = (int)ReferenceScreen.Width, int height = (int)ReferenceScreen.Height) =>
        File.WriteAllBytes(file, PictureFile.EncodePng(Take(world, width, height)));

    private static GraphicsContext Open()
    {
        GraphicsContext.StartUnseen();
        return GraphicsContext.Hidden();
    }
}
