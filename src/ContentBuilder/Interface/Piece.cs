/*
 * Expands one recipe line into the sprites it asks for and paints each of them. FromLine gives
 * every piece a name, colours, a state and, for frames, a time; ToPicture later makes the bitmap,
 * and Paint picks the drawing code by kind. Pieces of one line share the same RecipeLine, from
 * which Paint reads further settings only while it draws. State carries whatever distinguishes a
 * variant: a button's state, but also the words to be painted.
 */
using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>One sprite of the interface kit, as described by a recipe line.</summary>
public sealed record Piece(string Name, string Kind, SKSize Size, ColorSet Colors, string State, RecipeLine Line, PaintBox Box)
{
    /// <summary>For effects: how far they have played, from 0 to 1.</summary>
    public float Time { get; init; } = .5f;

    /// <summary>
    /// "colours" makes a sprite for each colour, "states" another for each state: button_gold, button_gold_pressed … "texts" makes one for
    /// each word to paint, "times" as many as it says. "frames" run from an effect's start to its end, or loop with "ring". "jp" and "en"
    /// make one for each language.
    /// </summary>
    public static IEnumerable<Piece> FromLine(RecipeLine line, PaintBox box)
    {
        var size = line.Numbers("size");
        // "size" must hold two numbers. The state "off" replaces the colour asked for with the
        // colour set of that name, so a family needs no grey version of its own.
        Piece Make(string name, string color, string state) =>
            new(name, line.Word("kind"), new SKSize(size[0], size[1]), box.Colors[state == "off" ? "off" : color], state, line, box);

        var families = line.Words("colours");
        // With "colours", the colour becomes part of the name, even if there is just one. Without
        // it the name stays bare and the single "colour" counts, or "paper" if there is none.
        var names = families.Length > 0
            ? families.Select(color => (Name: $"{line.Part}_{color}", Color: color))
            : [(Name: line.Part, Color: line.Word("colour", "paper"))];
        foreach (var (name, color) in names)
        {
            // The ways to multiply a sprite exclude each other, and the first that applies wins:
            // languages, then texts, then frames. Only "times" and "states" work together.
            if (line.Has("en"))
            {
                yield return Make($"{name}_jp", color, line.Word("jp"));
                yield return Make($"{name}_en", color, line.Word("en"));
                continue;
            }

            if (line.Has("texts"))
            {
                foreach (var text in line.Words("texts"))
                {
                    yield return Make($"{name}_{text}", color, text);
                }

                continue;
            }

            var frames = (int)line.Number("frames");
            for (var i = 0; i < frames; i++)
            {
                // Four frames of a ring are at 0, .25, .5 and .75; 1 is left out because it would
                // repeat the first. Otherwise they are at .125, .375, .625 and .875, the middles
                // of four equal spans, so none is spent on the very start or end, where an effect
                // may be empty.
                yield return Make($"{name}_{i}", color, "") with { Time = line.Has("ring") ? i / (float)frames : (i + .5f) / frames };
            }

            if (frames > 0)
            {
                continue;
            }

            // One sprite keeps the plain name, more are numbered from 1. A value of 0 leaves only
            // the states below.
            var times = (int)line.Number("times", 1);
            for (var i = 1; i <= times; i++)
            {
                yield return Make(times > 1 ? $"{name}_{i}" : name, color, "");
            }

            // These come in addition to the plain sprite, so "states" need not name the normal
            // one.
            foreach (var state in line.Words("states"))
            {
                yield return Make($"{name}_{state}", color, state);
            }
        }
    }

    /// <param name="pixelsPerUnit">100 for the size of the reference screen.</param>
    public SKBitmap ToPicture(float pixelsPerUnit)
    {
        // Everything is drawn in units of the reference screen, and the canvas scales it. Rounding
        // up keeps a broken last pixel: 33 units at 150 make 49.5 and so a picture 50 wide. The
        // caller owns the bitmap.
        var scale = pixelsPerUnit / 100;
        var picture = new SKBitmap((int)MathF.Ceiling(Size.Width * scale), (int)MathF.Ceiling(Size.Height * scale));
        using var canvas = new SKCanvas(picture);
        canvas.Scale(scale);
        Paint(canvas);
        return picture;
    }

    private void Paint(SKCanvas canvas)
    {
        var area = SKRect.Create(Size);
        // Read before the kind is known, so a line may set "corner" even where the kind has no use
        // for it.
        var corner = Line.Number("corner", 12);
        switch (Kind)
        {
            case "window": Boards.Window(canvas, area, brass: Line.Has("brass")); break;
            case "plank": Boards.Plank(canvas, area, corner); break;
            case "wall": Boards.Wall(canvas, area); break;
            case "hollow": Boards.Hollow(canvas, area, corner); break;
            case "paper": Boards.Paper(canvas, area, corner); break;
            case "ribbon": Ribbons.Ribbon(canvas, area, Colors); break;
            case "button": Buttons.Button(canvas, area, Colors, State, corner, Line.Number("edge", 8)); break;
            case "groove": Gauges.Groove(canvas, area); break;
            case "alarm": Gauges.Alarm(canvas, area, Colors); break;
            case "filling": Gauges.Filling(canvas, area, Colors); break;
            case "track": Gauges.Track(canvas, area); break;
            case "handle": Gauges.Handle(canvas, area, Colors); break;
            case "badge": Badges.Badge(canvas, area, Colors); break;
            case "rosette": Badges.Rosette(canvas, area, Colors); break;
            case "plate": Badges.Plate(canvas, area, Colors, corner); break;
            case "row": Badges.Row(canvas, area, Colors, corner); break;
            case "shade": Badges.Shade(canvas, area, corner); break;
            case "slot": Badges.Slot(canvas, area, Colors); break;
            case "bubble": Badges.Bubble(canvas, area, corner); break;
            case "bubbletail": Badges.BubbleTail(canvas, area); break;
            case "tab": Controls.Tab(canvas, area, Colors, State == "on"); break;
            case "page": Controls.Page(canvas, area, corner); break;
            case "tickbox": Controls.TickBox(canvas, area, Colors, State == "on"); break;
            case "switch": Controls.Switch(canvas, area, Colors, State == "on"); break;
            case "field": Controls.Field(canvas, area, Colors, State == "focus"); break;
            // Clears the whole canvas and not just a shape in it, so the tone replaces what is
            // there, including its opacity.
            case "flat": canvas.Clear(SKColor.Parse(Line.Word("tone", "#FFFFFF"))); break;
            case "zone": Lights.Zone(canvas, area, Colors); break;
            case "glow": Lights.Glow(canvas, area); break;
            case "halo": Lights.Halo(canvas, area, SKColor.Parse(Line.Word("tone", "#FFFFFF"))); break;
            case "sunburst": Lights.Sunburst(canvas, area); break;
            case "ring": Lights.Ring(canvas, area); break;
            case "sparkle": Lights.Sparkle(canvas, area); break;
            case "mark": Ornaments.Mark(canvas, area, Line.Word("line"), Line.Has("filled")); break;
            case "leafring": Ornaments.LeafRing(canvas, area); break;
            case "acorn": Ornaments.Acorn(canvas, area); break;
            case "hand": Ornaments.Hand(canvas, area); break;
            case "word": Words.Paint(canvas, area, Colors, State, Box.Letters); break;
            case "disc": Emblems.Disc(canvas, area, Colors, Line.Word("line"), Line.Has("filled")); break;
            case "medal": Emblems.Medal(canvas, area, Colors, (int)Line.Number("stars")); break;
            case "crest": Emblems.Crest(canvas, area, Colors, (int)Line.Number("grade"), (int)Line.Number("stars"),
                Line.Word("line", "")); break;
            case "iconframe": UnitFrames.Frame(canvas, area, Colors, (int)Line.Number("grade"), crowned: Line.Has("crown")); break;
            case "iconplate": UnitFrames.Plate(canvas, area, Colors); break;
            case "circle": UnitFrames.Circle(canvas, area, Colors); break;
            case "circlemask": UnitFrames.CircleMask(canvas, area, Colors); break;
            case "bead": UnitFrames.Bead(canvas, area, Colors); break;
            case "thing": PaintThing(canvas, area); break;
            case "emblem":
                Emblems.Plate(canvas, area, Colors);
                // An inset of .16 of the width on each side leaves the thing 68 of 100 units
                // inside its plate.
                PaintThing(canvas, area.Grow(-area.Width * .16f));
                break;
            case "hole": Veils.Hole(canvas, area, Line.Numbers("at", 0, 0), Line.Numbers("hole"), corner); break;
            case "rope": Boards.Rope(canvas, area); break;
            case "cloth": Veils.Cloth(canvas, area); break;
            case "stripes": Veils.Stripes(canvas, area, Colors); break;
            case "banner": new Banners(Box).Banner(canvas, area, Colors, Line, State); break;
            case "backdrop": Banners.Backdrop(canvas, area, Colors); break;
            case "word-button": new Banners(Box).WordButton(canvas, area, Colors, State); break;
            case "word-ribbon": new Banners(Box).WordRibbon(canvas, area, Colors, State); break;
            case "stamp": Stamps.Stamp(canvas, area, Colors, Line, Box, Time); break;
            // Draws no background, which leaves an empty sprite or one that shows only its "mark".
            case "nothing": break;
            case "logo": Logo.Paint(canvas, area, Box.Letters); break;
            case "quill": Logo.Quill(canvas, area); break;
            // Effects are looked up only after the fixed names above, so an effect with the same
            // name as one of those would never be reached.
            case var kind when EffectKinds.TryFind(kind, out var paint): paint(canvas, area, Colors, Time); break;
            default: throw new FormatException($"{Name}: there is no kind of piece named \"{Kind}\".");
        }

        // Comes after the kind so that the sign lies on top. It works with every kind, and its
        // value is path data on the square of 48 that Ornaments.Mark expects.
        if (Line.Has("mark"))
        {
            PaintSign(canvas, area, Line.Word("mark"));
        }
    }

    /// <summary>Painted at the canvas's scale, so that its lines stay sharp.</summary>
    private void PaintThing(SKCanvas canvas, SKRect area)
    {
        // The icon is made in real pixels and not in units: an area of 64 on a canvas scaled by 2
        // asks for 128, so drawing it into the area does not stretch it. This reads the scale from
        // the matrix and relies on the canvas not being turned.
        var size = (int)MathF.Round(area.Width * canvas.TotalMatrix.ScaleX);
        // A line without "thing" uses the sprite's own name. Passing Line.Word lets the icon read
        // further settings from the same line.
        using var picture = Box.Things.Icon(Line.Word("thing", Name), size, Line.Word);
        canvas.DrawBitmap(picture, area, SKSamplingOptions.Default);
    }

    /// <summary>A mark on a button moves down with the button's face.</summary>
    private void PaintSign(SKCanvas canvas, SKRect area, string line)
    {
        var side = Line.Number("mark-size", area.Height * .62f);
        // With an edge of 8, the sign's middle is 7 units above the area's middle, or 1 when
        // pressed, so it sinks by 6, three quarters of the edge. "edge" has the same default here
        // as for the button itself; change both together, or sign and face drift apart.
        var middle = area.MidY - 3 - Line.Number("edge", 8) * (State == "pressed" ? -.25f : .5f);
        Ornaments.Mark(canvas, SKRect.Create(area.MidX - side / 2, middle - side / 2, side, side), line, filled: false);
    }
}
