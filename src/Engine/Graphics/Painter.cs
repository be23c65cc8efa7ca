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

    /// <summary>Draws a convex shape cut out of a sprite, or a plain one without; corners go round in either direction.</summary>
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
