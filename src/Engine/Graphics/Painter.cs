using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>
/// Draws for visuals, in their node's local coordinates. It clips, applies the opacity of groups above and batches the shapes.
/// </summary>
public sealed class Painter
{
    private readonly Batch _batch;
    private Matrix3x2 _toScreen;
    private Matrix3x2 _view;
    private Vector2 _screenOrigin;
    private float _screenScale;
    private float _opacity;
    private Box _clip;
    private Box _visible;

    internal Painter(Batch batch) => _batch = batch;

    /// <summary>Window pixels per local unit of the node: the size at which to render a glyph so that it is sharp.</summary>
    public float PixelsPerMeasure { get; private set; }

    /// <summary>Draws a convex part of a sprite, or a plain shape without one; the corners may run in either direction.</summary>
    public void Draw(Sprite? sprite, ReadOnlySpan<Corner> corners, in Looks looks) => Draw(sprite, corners, looks, null);

    internal void Draw(Sprite? sprite, ReadOnlySpan<Corner> corners, in Looks looks, HoleCuts? holes)
    {
        if (_opacity <= 0 || corners.Length < 3)
        {
            return;
        }

        Span<Corner> shape = stackalloc Corner[corners.Length];
        var isSeen = false;
        var (min, max) = (new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));
        for (var i = 0; i < corners.Length; i++)
        {
            var place = Vector2.Transform(corners[i].Place, _toScreen);
            shape[i] = corners[i] with { Place = place };
            (min, max) = (Vector2.Min(min, place), Vector2.Max(max, place));
            isSeen |= corners[i].Tint.A > 0;
        }

        if (!isSeen)
        {
            return;
        }

        var around = new Box(min, max);
        if (_clip.Contains(around))
        {
            _batch.Add(sprite, shape, _opacity, looks, _screenScale, holes);
        }
        else if (!around.Common(_clip).IsEmpty)
        {
            Span<Corner> rest = stackalloc Corner[corners.Length + 4];
            rest = rest[..Clipping.Cut(shape, rest, _clip)];
            if (rest.Length >= 3)
            {
                _batch.Add(sprite, rest, _opacity, looks, _screenScale, holes);
            }
        }
    }

    /// <summary>The bounding box of a box of the node, in reference pixels.</summary>
    internal Box OnScreen(Box place) => place.Around(_toScreen);

    /// <summary>Aligns the node's position to whole window pixels, to avoid blur. Rotated nodes aren't changed.</summary>
    public void SnapToPixels()
    {
        if (_toScreen.M12 == 0 && _toScreen.M21 == 0)
        {
            var pixel = (_toScreen.Translation * _screenScale) + _screenOrigin;
            _toScreen.Translation = (new Vector2(MathF.Round(pixel.X), MathF.Round(pixel.Y)) - _screenOrigin) / _screenScale;
        }
    }

    /// <param name="origin">The reference screen's lower left corner in pixels from the surface's.</param>
    internal void StartCamera(in Matrix3x2 view, Vector2 origin, float scale, Vector2 size)
    {
        _view = view;
        _screenOrigin = origin;
        _screenScale = scale;
        _visible = Box.At(-origin / scale, size / scale);
    }

    internal void StartVisual(in DrawItem item)
    {
        _toScreen = DrawList.ToScreen(item.Visual.Node, _view);
        _opacity = item.Opacity;
        _clip = item.Clip.Common(_visible);
        PixelsPerMeasure = MathF.Sqrt(MathF.Abs(_toScreen.GetDeterminant())) * _screenScale;
    }
}
