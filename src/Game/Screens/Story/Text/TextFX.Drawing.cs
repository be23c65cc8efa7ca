using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>Draws each letter separately: first its shadow, then the letter, both moved by its animation.</content>
public sealed partial class TextFX
{
    private const float Slant = 0.2f;

    /// <summary>The part of a letter's advance that the reader adds as space between characters.</summary>
    private const float UsualSpace = 1;

    private static readonly Vector2 ShadowPlace = new(2, -2);

    private GlyphQuad[] _quads = [];
    private int _count;
    private Look? _drawn;

    /// <summary>When the last letter has fully appeared. From then on the picture stays the same.</summary>
    private float _complete;

    public override ReadOnlySpan<GlyphQuad> Quads(float pixelsPerMeasure)
    {
        var pages = GlyphPages.Current;
        pages.Begin(World.Clock.Frame);
        var look = new Look(pixelsPerMeasure, alpha * _alpha, _time < _complete ? _time : float.PositiveInfinity, pages.Generation);
        if (_drawn != look)
        {
            _drawn = look;
            _count = 0;
            if (_quads.Length < _page.Slots.Count * 2)
            {
                _quads = new GlyphQuad[_page.Slots.Count * 2];
            }

            foreach (var slot in _page.Slots)
            {
                if (slot.delay <= _time)
                {
                    Paint(slot, look);
                }
            }
        }

        return _quads.AsSpan(0, _count);
    }

    /// <summary>Measures a character as it is drawn here.</summary>
    public static (float Min, float Max)? Measure(char character, int size, eFontStyle style)
    {
        var face = FaceOf(style);
        return face.Has(character)
            ? (0, ((face.Width(character) * size) - UsualSpace) / ScenarioReader.WidthsOf(character))
            : null;
    }

    private static Face FaceOf(eFontStyle style) => style.HasFlag(eFontStyle.Bold) ? Face.Bold : Face.Normal;

    private static Pose PoseOf(TextSlot slot, float p)
    {
        var rest = 1 - p;
        return slot.atype switch
        {
            AnimType.SlideFade => Pose.Still with { Move = new Vector2(-rest * rest * slot.fontSize, 0) },
            AnimType.FlipFade => Pose.Still with { Scale = new Vector2(p, 1) },
            AnimType.SlideDownFade => Pose.Still with { Move = new Vector2(0, rest * rest * slot.prevLineH) },
            AnimType.RotFade => new Pose(default, new Vector2(p), rest * -65),
            AnimType.HStrechFade => Pose.Still with { Scale = new Vector2((p * p) + ((1 - (p * p)) * 4), 1) },
            AnimType.JumpFade => new Pose(
                new Vector2(0, MathF.Sin(MathF.PI * p) * slot.prevLineH), Vector2.One, MathF.Cos(1.5f * MathF.PI * p) * -45),
            _ => Pose.Still,
        };
    }

    private void Paint(TextSlot slot, in Look look)
    {
        var p = slot.duration > 0 ? Math.Min((look.Time - slot.delay) / slot.duration, 1) : 1;
        var opacity = p * look.Opacity;
        var pose = p < 1 ? PoseOf(slot, p) : Pose.Still;
        if (slot.imageID is not null)
        {
            if (Stage?.FindImage(slot.imageID) is { } image)
            {
                Add(image.Texture, default, new Vector2(slot.fontSize), default, Vector2.One, Rgba.White.WithAlpha(opacity), slot.ofs, pose, 0);
            }

            return;
        }

        var size = slot.fontSize * look.Scale;
        var (x, phase) = pose == Pose.Still ? GlyphPages.Snap(slot.ofs.X * look.Scale, size) : (slot.ofs.X * look.Scale, 0);
        var y = slot.ofs.Y * look.Scale;
        var pen = new Vector2(x, pose == Pose.Still ? MathF.Round(y) : y) / look.Scale;
        var glyph = GlyphPages.Current.Get(FaceOf(slot.fontStyle), slot.ch, size, phase: phase);
        if (glyph.Size == Vector2.Zero)
        {
            return;
        }

        var pixel = GlyphPages.Enlarged(size) / look.Scale;
        var slant = slot.fontStyle.HasFlag(eFontStyle.Italic) ? Slant : 0;
        var (from, extent) = (glyph.Offset * pixel, glyph.Size * pixel);
        Add(glyph.Page, from + ShadowPlace, extent, glyph.TextureMin, glyph.TextureMax, slot.scolor.WithAlpha(opacity), pen, pose, slant);
        Add(glyph.Page, from, extent, glyph.TextureMin, glyph.TextureMax, slot.color.WithAlpha(opacity), pen, pose, slant);
    }

    private void Add(
        Texture texture, Vector2 from, Vector2 extent, Vector2 textureMin, Vector2 textureMax, Rgba colour, Vector2 pen, in Pose pose, float slant)
    {
        var turn = Matrix3x2.CreateScale(pose.Scale) * Matrix3x2.CreateRotation(pose.Angle * MathF.PI / 180);
        from.X += from.Y * slant;
        _quads[_count++] = new GlyphQuad(
            texture,
            pen + pose.Move + Vector2.Transform(from, turn),
            Vector2.Transform(new Vector2(extent.X, 0), turn),
            Vector2.Transform(new Vector2(extent.Y * slant, extent.Y), turn),
            textureMin,
            textureMax,
            colour);
    }

    /// <summary>A letter's offset from its final position during the animation.</summary>
    private readonly record struct Pose(Vector2 Move, Vector2 Scale, float Angle)
    {
        public static readonly Pose Still = new(default, Vector2.One, 0);
    }

    private readonly record struct Look(float Scale, float Opacity, float Time, int Generation);
}
