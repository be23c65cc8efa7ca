/*
 * Lays out a picture as rectangles and draws them, with the outline first so that the picture
 * covers it. Both go through the private Draw, which chooses the layout by Mode. Each piece pairs
 * a place in local coordinates with the part of the sprite shown there, in fractions from 0 to 1.
 * The Brush then flips the piece and cuts it to Fill, both relative to the whole picture, so the
 * layout methods needn't deal with either.
 */
using System.Numerics;

namespace Quillmoor.Engine;

public sealed partial class Picture
{
    /// <summary>Frames are shaded from top to bottom, so their middle can be squeezed more in height than in width.</summary>
    private const float LeastWidth = 0.8f;
    private const float LeastHeight = 0.5f;

    protected internal override void Draw(Painter painter)
    {
        if (Fill <= 0)
        {
            return;
        }

        if (Outline > 0 && OutlineTint.A > 0 && Sprite is not null)
        {
            DrawOutline(painter);
        }

        Draw(painter, Vector2.Zero, Tint, _looks);
    }

    /// <summary>Draws the shape eight times in one colour, shifted in all directions.</summary>
    private void DrawOutline(Painter painter)
    {
        // The opaque flash replaces the sprite's own colours. Transparency comes from the tint
        // below instead, so the outline fades together with the picture, and it dissolves with it
        // too.
        var looks = new Looks { Flash = OutlineTint.WithAlpha(1), Dissolve = Dissolve };
        for (var i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 4);
            Draw(painter, new Vector2(cos, sin) * Outline, Rgba.White.WithAlpha(OutlineTint.A * Tint.A), looks);
        }
    }

    private void Draw(Painter painter, Vector2 offset, Rgba tint, in Looks looks)
    {
        var rect = Box.At(Node.RectMin + offset, Node.Size);
        var brush = new Brush(painter, this, rect, tint, looks);
        if (Sprite is not { } sprite)
        {
            brush.Put(rect, Box.Unit);
            return;
        }

        var entry = sprite.Entry;
        var size = new Vector2(entry.Width, entry.Height);
        switch (Mode)
        {
            case PictureMode.Natural:
                // The pivot lies on the node's origin and the node's size plays no part: 200 by
                // 100 pixels with the pivot in their centre and 100 pixels per unit reach from
                // (-1, -0.5) to (1, 0.5). The brush is changed to match, so that flips turn around
                // the pivot and Fill is measured on the sprite, not on the node's rectangle.
                var place = Box.At((-new Vector2(entry.PivotX, entry.PivotY) / sprite.PixelsPerUnit) + offset, size / sprite.PixelsPerUnit);
                (brush with { Mirror = offset * 2, Rect = place }).Put(place, Box.Unit);
                break;
            case PictureMode.Fitted:
                // The smaller ratio lets the whole sprite fit: 200 by 100 in a square of 100
                // becomes 100 by 50, centred. Fill is still measured over the node's rectangle.
                var fitted = size * Math.Min(rect.Size.X / size.X, rect.Size.Y / size.Y);
                brush.Put(Box.At(rect.Centre - (fitted / 2), fitted), Box.Unit);
                break;
            // Without borders there is nothing to keep, so a sliced sprite falls through to plain
            // stretching.
            case PictureMode.Sliced when entry.Border != default:
                PutSliced(brush, rect, sprite);
                break;
            case PictureMode.Tiled:
                PutTiles(brush, rect, size * sprite.Measure);
                break;
            default:
                brush.Put(rect, Box.Unit);
                break;
        }
    }

    private static void PutSliced(in Brush brush, Box rect, Sprite sprite)
    {
        var entry = sprite.Entry;
        var border = entry.Border;
        Span<Strip> columns = stackalloc Strip[4];
        Span<Strip> rows = stackalloc Strip[4];
        // Each axis yields three or four strips, so the sprite is drawn in 9 to 16 pieces.
        columns = columns[..Slice(columns, rect.Min.X, rect.Max.X, border.Left, border.Right, entry.Width, sprite.Measure, LeastWidth)];
        rows = rows[..Slice(rows, rect.Min.Y, rect.Max.Y, border.Bottom, border.Top, entry.Height, sprite.Measure, LeastHeight)];
        foreach (var row in rows)
        {
            foreach (var column in columns)
            {
                brush.Put(
                    new Box(new Vector2(column.From, row.From), new Vector2(column.To, row.To)),
                    new Box(new Vector2(column.PartFrom, row.PartFrom), new Vector2(column.PartTo, row.PartTo)));
            }
        }
    }

    /// <summary>Keeps both borders at their own size and stretches the middle; returns the number of strips.</summary>
    /// <param name="least">Smallest scale of the middle.</param>
    private static int Slice(Span<Strip> strips, float min, float max, float low, float high, float size, float measure, float least)
    {
        // When the rectangle is smaller than its borders, they shrink.
        var room = Math.Min((max - min) / Math.Max((low + high) * measure, 1e-4f), 1) * measure;
        // Here room is the length of one border pixel. Borders of 20 and 20 at a measure of 1 in a
        // width of 30 get a room of 0.75, so each takes 15 and no middle is left.
        var (from, to) = (min + (low * room), max - (high * room));
        var (partFrom, partTo) = (low / size, 1 - (high / size));
        strips[0] = new Strip(min, from, 0, partFrom);
        // The fraction of the sprite that fills the middle at its own scale. With a size of 100,
        // borders of 20, a measure of 1 and a least of 0.8, the middle is 0.6 of the sprite and
        // may shrink to 0.48. A width of 90 gives 0.5 and is squeezed in one piece.
        var part = (to - from) / (size * measure);
        if (part >= (partTo - partFrom) * least)
        {
            strips[1] = new Strip(from, to, partFrom, partTo);
            strips[2] = new Strip(to, max, partTo, 1);
            return 3;
        }

        // Squeezed further, the middle would blur, lines along the edge first of all: only the parts next to the borders are shown.
        var half = (from + to) / 2;
        // A width of 80 in the same example gives a part of 0.4: the halves show 0.2 to 0.4 and
        // 0.6 to 0.8 unscaled, and what lies between is left out.
        strips[1] = new Strip(from, half, partFrom, partFrom + (part / 2));
        strips[2] = new Strip(half, to, partTo - (part / 2), partTo);
        strips[3] = new Strip(to, max, partTo, 1);
        return 4;
    }

    private static void PutTiles(in Brush brush, Box rect, Vector2 tile)
    {
        // The loops advance by the tile's size and would never end with zero or less.
        if (tile.X <= 0 || tile.Y <= 0)
        {
            return;
        }

        for (var y = rect.Min.Y; y < rect.Max.Y; y += tile.Y)
        {
            for (var x = rect.Min.X; x < rect.Max.X; x += tile.X)
            {
                // Tiles start at the lower left, and the last ones are cut, not squeezed: tiles of
                // 40 in a width of 100 end with one of 20 that shows half the sprite.
                var shown = Vector2.Min(tile, rect.Max - new Vector2(x, y));
                brush.Put(Box.At(new Vector2(x, y), shown), new Box(Vector2.Zero, shown / tile));
            }
        }
    }

    /// <summary>A column or row of a sliced sprite: its place, and the part of the sprite it shows.</summary>
    private readonly record struct Strip(float From, float To, float PartFrom, float PartTo);

    /// <summary>Draws pieces of the sprite, mirrored as a whole and cut to the fill.</summary>
    private readonly record struct Brush(Painter Painter, Picture Picture, Box Rect, Rgba Tint, Looks Looks)
    {
        /// <summary>Twice the centre of the flips.</summary>
        public Vector2 Mirror { get; init; } = Rect.Min + Rect.Max;

        public void Put(Box place, Box part)
        {
            var (min, max) = (place.Min, place.Max);
            // Only the place is mirrored, not the part. With a Mirror of 10, a piece from 0 to 3
            // goes from 10 to 7, so min may exceed max; the painter accepts corners in either
            // direction.
            if (Picture.FlipX)
            {
                (min.X, max.X) = (Mirror.X - min.X, Mirror.X - max.X);
            }

            if (Picture.FlipY)
            {
                (min.Y, max.Y) = (Mirror.Y - min.Y, Mirror.Y - max.Y);
            }

            Span<Corner> corners = stackalloc Corner[4];
            Corner.SetRectangle(corners, new Box(min, max), part, Tint);
            // The cut comes after the flips, so FillFrom means a side of the picture as it is
            // seen, not of the sprite.
            if (Picture.Fill >= 1)
            {
                Painter.Draw(Picture.Sprite, corners, Looks);
            }
            else if (Picture.FillFrom == FillFrom.Round)
            {
                PutRound(corners);
            }
            else
            {
                PutFilled(corners);
            }
        }

        private void PutFilled(ReadOnlySpan<Corner> corners)
        {
            // The limit comes from the whole Rect, so the fill runs across all slices or tiles
            // together. The side that direction points to is kept: from 0 to 10 with a Fill of
            // 0.3, Left keeps up to 3 and Right keeps from 7. Pieces cut away entirely have too
            // few corners for the painter to draw.
            var end = Rect.Size * Picture.Fill;
            var (direction, limit) = Picture.FillFrom switch
            {
                FillFrom.Left => (-Vector2.UnitX, -(Rect.Min.X + end.X)),
                FillFrom.Right => (Vector2.UnitX, Rect.Max.X - end.X),
                FillFrom.Bottom => (-Vector2.UnitY, -(Rect.Min.Y + end.Y)),
                _ => (Vector2.UnitY, Rect.Max.Y - end.Y),
            };
            // Cutting a rectangle along one line adds at most one corner; PutRound cuts twice and
            // needs room for six.
            Span<Corner> cut = stackalloc Corner[5];
            Painter.Draw(Picture.Sprite, cut[..Clipping.CutAt(corners, cut, direction, limit)], Looks);
        }

        /// <summary>Draws the right half, then the left one: each is cut at the middle and at the end of the fill.</summary>
        private void PutRound(ReadOnlySpan<Corner> corners)
        {
            Span<Corner> half = stackalloc Corner[5];
            Span<Corner> cut = stackalloc Corner[6];
            var (sin, cos) = MathF.SinCos(Picture.Fill * MathF.Tau);
            // The hand points along (sin, cos), clockwise from the top, and this is the direction
            // at a right angle to it, back over the filled part. At a Fill of 0.25 the hand points
            // right and this points up, which leaves the upper right quarter.
            var behindHand = new Vector2(-cos, sin);
            for (var side = 1; side >= -1; side -= 2)
            {
                var across = Vector2.UnitX * side;
                var count = Clipping.CutAt(corners, half, across, Vector2.Dot(across, Rect.Centre));
                // Beyond a half, the filled shape is no longer convex and one cut can't produce
                // it. At 0.75 the right half is drawn whole and the left one is cut to its lower
                // quarter; at exactly 0.5 the left one is skipped.
                var isWhole = side > 0 && Picture.Fill >= 0.5f;
                if (isWhole)
                {
                    Painter.Draw(Picture.Sprite, half[..count], Looks);
                }
                else if (side > 0 || Picture.Fill > 0.5f)
                {
                    count = Clipping.CutAt(half[..count], cut, behindHand, Vector2.Dot(behindHand, Rect.Centre));
                    Painter.Draw(Picture.Sprite, cut[..count], Looks);
                }
            }
        }
    }
}
