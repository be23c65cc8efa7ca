namespace Quillmoor.Engine;

/// <summary>A picture that cameras draw into; <see cref="Sprite"/> shows it. It keeps what was drawn last.</summary>
public sealed class RenderTarget
{
    public RenderTarget(int width, int height)
    {
        Width = width;
        Height = height;
        Sprite = Sprite.Whole(new Texture(width, height, []) { Target = this });
    }

    public int Width { get; }

    public int Height { get; }

    public Sprite Sprite { get; }
}
