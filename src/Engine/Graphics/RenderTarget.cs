namespace Quillmoor.Engine;

/// <summary>A texture that cameras draw into, shown through <see cref="Sprite"/>. It keeps its content until the next drawing.</summary>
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
