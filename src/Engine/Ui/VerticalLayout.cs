using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>Arranges children from top to bottom.</summary>
public sealed class VerticalLayout : Layout
{
    public TextAlign Align { get; set; } = TextAlign.Centre;

    /// <summary>Makes the whole column smaller when it is higher than its node.</summary>
    public bool Shrinks { get; set; }

    public override Vector2 PreferredSize
    {
        get
        {
            var (width, height) = (0f, -Spacing);
            foreach (var child in Node.Children)
            {
                if (child.Active)
                {
                    var size = SizeOf(child);
                    width = Math.Max(width, size.X);
                    height += size.Y + Spacing;
                }
            }

            return new Vector2(width, Math.Max(0, height)) + (2 * Padding);
        }
    }

    protected override void Place()
    {
        var scale = Shrinks ? Shrink(PreferredSize.Y, Node.Size.Y) : 1;
        var (left, width) = ((Node.RectMin.X / scale) + Padding.X, (Node.Size.X / scale) - (2 * Padding.X));
        var top = ((Node.RectMin.Y + Node.Size.Y) / scale) - Padding.Y;
        foreach (var child in Node.Children)
        {
            if (child.Active)
            {
                var size = SizeOf(child);
                var x = Align switch
                {
                    TextAlign.Left => left,
                    TextAlign.Right => left + width - size.X,
                    _ => left + ((width - size.X) / 2),
                };
                Put(child, new Vector2(x, top - size.Y), size);
                top -= size.Y + Spacing;
            }
        }
    }
}
