using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>Arranges children from left to right; <see cref="Align"/> positions the whole row.</summary>
public sealed class HorizontalLayout : Layout
{
    public TextAlign Align { get; set; } = TextAlign.Left;

    /// <summary>Makes the whole row smaller when it is wider than its node.</summary>
    public bool Shrinks { get; set; }

    public override Vector2 PreferredSize
    {
        get
        {
            var (width, height) = (-Spacing, 0f);
            foreach (var child in Node.Children)
            {
                if (child.Active)
                {
                    var size = SizeOf(child);
                    width += size.X + Spacing;
                    height = Math.Max(height, size.Y);
                }
            }

            return new Vector2(Math.Max(0, width), height) + (2 * Padding);
        }
    }

    protected override void Place()
    {
        var width = PreferredSize.X;
        var scale = Shrinks ? Shrink(width, Node.Size.X) : 1;
        var free = (Node.Size.X / scale) - width;
        var x = (Node.RectMin.X / scale) + Padding.X + Align switch
        {
            TextAlign.Left => 0,
            TextAlign.Right => free,
            _ => free / 2,
        };
        var middle = Node.RectMin.Y + (Node.Size.Y / 2);
        foreach (var child in Node.Children)
        {
            if (child.Active)
            {
                var size = SizeOf(child);
                Put(child, new Vector2(x, middle - (size.Y / 2)), size);
                x += size.X + Spacing;
            }
        }
    }
}
