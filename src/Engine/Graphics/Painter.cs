using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>
/// What visuals draw on, in their node's own measure. It clips, multiplies opacity from above and gathers everything into few calls.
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

    /// <summary>Pixels of the window to one of the node's measure: how large a glyph has to be rendered to look sharp.</summary>
    public float PixelsPerMeasure { get; private set; }

    /// <summary>Draws a whole sprite into a rectangle.</summary>
    public void Draw(Sprite sprite, Box place, Rgba tint, in Looks looks = default) =>
        Draw(sprite, place, new Box(Vector2.Zero, Vector2.One), tint, looks);

    /// <summary>Draws a part of a sprite, given in fractions from its lower left corner; a part that is turned round draws mirrored.</summary>
    public void Draw(Sprite sprite, Box place, Box part, Rgba tint, in Looks looks = default)
    {
        Span<Corner> corners =
        [
            new(place.Min, part.Min, tint),
            new(new Vector2(place.Max.X, place.Min.Y), new Vector2(part.Max.X, part.Min.Y), tint),
            new(place.Max, part.Max, tint),
            new(new Vector2(place.Min.X, place.Max.Y), new Vector2(part.Min.X, part.Max.Y), tint),
        ];
        Draw(sprite, corners, looks);
    }

    /// <summary>Fills a rectangle with a colour.</summary>
    public void Fill(Box place, Rgba tint)
    {
        Span<Corner> corners =
        [
            new(place.Min, default, tint),
            new(new Vector2(place.Max.X, place.Min.Y), default, tint),
            new(place.Max, default, tint),
            new(new Vector2(place.Min.X, place.Max.Y), default, tint),
        ];
        Draw(null, corners, default);
    }

    /// <summary>Draws a convex shape cut out of a sprite, or a plain one without; corners go round in either direction.</summary>
    public void Draw(Sprite? sprite, ReadOnlySpan<Corner> corners, in Looks looks) => Draw(sprite, corners, looks, null);

    internal void Draw(Sprite? sprite, ReadOnlySpan<Corner> corners, in Looks looks, HoleCuts? holes)
    {
        if (_opacity <= 0 || corners.Length < 3)
        {
            return;
        }

        Span<Corner> shape = stackalloc Corner[corners.Length + 4];
        Span<Corner> spare = stackalloc Corner[corners.Length + 4];
        var (min, max) = (new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));
        for (var i = 0; i < corners.Length; i++)
        {
            var place = Vector2.Transform(corners[i].Place, _toScreen);
            shape[i] = corners[i] with { Place = place };
            (min, max) = (Vector2.Min(min, place), Vector2.Max(max, place));
        }

        var around = new Box(min, max);
        if (around.Common(_clip).IsEmpty)
        {
            return;
        }

        shape = _clip.Contains(around) ? shape[..corners.Length] : Clipping.Cut(shape, corners.Length, spare, _clip);
        if (shape.Length >= 3)
        {
            _batch.Add(sprite, shape, _opacity, looks, _screenScale, holes);
        }
    }

    /// <summary>A box of the node as it stands on the screen, in reference pixels.</summary>
    internal Box OnScreen(Box place) => place.Around(_toScreen);

    /// <summary>Moves the node's position onto a whole pixel of the window, for things that must not blur. Turned nodes stay.</summary>
    public void SnapToPixels()
    {
        if (_toScreen.M12 == 0 && _toScreen.M21 == 0)
        {
            var pixel = (_toScreen.Translation * _screenScale) + _screenOrigin;
            _toScreen.Translation = (new Vector2(MathF.Round(pixel.X), MathF.Round(pixel.Y)) - _screenOrigin) / _screenScale;
        }
    }

    /// <param name="origin">Where the reference screen's lower left corner lies, in pixels from the picture's.</param>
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
