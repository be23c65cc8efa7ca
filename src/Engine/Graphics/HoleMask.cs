using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>Covers its node's rectangle with a colour or pattern, except for up to four soft holes, which may overlap.</summary>
public sealed class HoleMask : Visual
{
    private readonly HoleCuts _cuts = new();

    /// <summary>A repeating pattern, drawn at its own size; without one the rectangle has the plain tint.</summary>
    public Sprite? Sprite { get; set; }

    public List<Hole> Holes { get; set; } = [];

    protected internal override void Draw(Painter painter)
    {
        _cuts.Open.Clear();
        foreach (var hole in Holes)
        {
            if (hole.Shape is { } shape && hole.Scale.X * hole.Scale.Y != 0)
            {
                var size = shape.FullSize / shape.PixelsPerUnit * hole.Scale;
                _cuts.Open.Add((shape, painter.OnScreen(Box.At(hole.Place - (size / 2), size))));
            }
        }

        var rect = Box.At(Node.RectMin, Node.Size);
        var repeats = Sprite is { } sprite ? Node.Size * sprite.PixelsPerUnit / sprite.FullSize : Vector2.One;
        Span<Corner> corners = stackalloc Corner[4];
        Corner.SetRectangle(corners, rect, new Box(Vector2.Zero, repeats), Tint);
        painter.Draw(Sprite, corners, default, _cuts);
    }
}
