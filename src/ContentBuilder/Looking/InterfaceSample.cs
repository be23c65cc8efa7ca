/*
 * Composes a mock screen from the built kit and writes it as a PNG, so that the pieces can be
 * judged together. Save opens the kit, which must already be built, and keeps it open while an
 * instance draws. The upper part shows a window with typical controls, the lower part the
 * remaining pieces in their colours and states. All positions are fixed for a canvas of 765 by
 * 1360, and later pieces cover earlier ones, so the order of calls matters.
 */
using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>Lays the finished interface kit out on one screen, to judge it as players see it.</summary>
public sealed class InterfaceSample(PaintedSheet kit, Lettering letters)
{
    private static readonly LetterStyle OnColor = new(SKColors.White, Palette.Ink);
    private static readonly LetterStyle OnPaper = new(Palette.Plum, Weight: .86f);

    /// <param name="output">Folder with the built content.</param>
    public static void Save(ContentFolder content, string output, string file)
    {
        using var kit = new PaintedSheet(Path.Combine(output, "resources/Interface/kit.png"));
        using var picture = new SKBitmap(765, 1360);
        using (var canvas = new SKCanvas(picture))
        {
            canvas.Clear(SKColor.Parse("#7D9A63"));
            new InterfaceSample(kit, new Lettering(content.ReadText("pictures/lettering.txt"))).Draw(canvas);
        }

        PngFile.Write(picture, file, colorStep: 1);
    }

    private void Draw(SKCanvas canvas)
    {
        // Covers the whole green ground first, so that everything else stands on the dimmed
        // screen.
        kit.Draw(canvas, "dim", new SKRect(0, 0, 765, 1360));
        DrawWindow(canvas);
        DrawParts(canvas);
    }

    private void DrawWindow(SKCanvas canvas)
    {
        Place(canvas, "window", 28, 50, 709, 700);
        Place(canvas, "ribbon_teal", 150, 26, 465, 84);
        letters.Draw(canvas, "A Letter Came", 382, 73, 25, OnColor);
        Place(canvas, "button_close", 684, 44, 60, 66);

        string[] tabs = ["Gear", "Skills", "Story"];
        // Runs from right to left because the tabs are 206 wide but 200 apart: each covers the
        // first 6 units of the one to its right.
        for (var i = 2; i >= 0; i--)
        {
            Place(canvas, i == 0 ? "tab_on" : "tab", 76 + i * 200, i == 0 ? 126 : 132, 206, i == 0 ? 54 : 46);
        }

        // The page begins at 174 and so hides the lower ends of the tabs, which reach down to 178
        // and 180.
        Place(canvas, "page", 66, 174, 633, 150);
        // Drawn a second time, now over the page's upper edge, so that the open tab seems joined
        // to the page.
        Place(canvas, "tab_on", 76, 126, 206, 54);
        for (var i = 0; i < 3; i++)
        {
            // The labels are centred: 179 is the tab's left side, 76, plus half its width, 103.
            letters.Draw(canvas, tabs[i], 179 + i * 200, 166, 16, i == 0 ? OnPaper : new LetterStyle(Palette.Cream, Palette.DarkWood));
        }

        string[] slots = ["paper", "gold", "teal", "coral", "violet"];
        for (var i = 0; i < slots.Length; i++)
        {
            Place(canvas, "slot_" + slots[i], 84 + i * 121, 190, 112, 116);
        }

        for (var i = 0; i < 3; i++)
        {
            Place(canvas, i == 1 ? "row_gold" : "row_paper", 72, 336 + i * 62, 430, 56);
            // The last argument, 0, makes the text start at x instead of being centred on it.
            letters.Draw(canvas, new[] { "Health", "Strength", "Speed" }[i], 92, 360 + i * 62, 14, OnPaper, 0);
            Place(canvas, "gauge_thin", 90, 366 + i * 62, 396, 18);
            // The filling sits 4 inside its gauge on each side. Its widths of 150, 230 and 310,
            // out of a possible 388, show three different levels.
            Place(canvas, "gauge_thin_fill_" + new[] { "coral", "gold", "teal" }[i], 94, 370 + i * 62, 150 + i * 80, 10);
        }

        Place(canvas, "tickbox", 520, 338, 46, 46);
        Place(canvas, "tickbox_on", 576, 338, 46, 46);
        Place(canvas, "switch", 518, 396, 88, 46);
        Place(canvas, "switch_on", 608, 396, 88, 46);
        Place(canvas, "field", 516, 452, 180, 56);
        Place(canvas, "gauge", 72, 530, 400, 34);
        // A width of 270 out of 392 is about 0.69, which suits the 14 / 20 written on it.
        Place(canvas, "gauge_fill_leaf", 76, 534, 270, 26);
        letters.Draw(canvas, "14 / 20", 272, 553, 16, OnColor);
        Place(canvas, "dropdown", 490, 518, 206, 52);
        Place(canvas, "mark_down", 652, 526, 32, 32);
        letters.Draw(canvas, "Newest", 514, 548, 15, OnPaper, 0);

        Place(canvas, "button_teal", 70, 590, 290, 100);
        letters.Draw(canvas, "Choose", 215, 647, 25, OnColor);
        // Has to come before the gold button, which then covers its middle and leaves a rim
        // showing all around.
        Place(canvas, "halo", 356, 572, 350, 130);
        Place(canvas, "button_gold_ready", 378, 590, 310, 100);
        letters.Draw(canvas, "Upgrade", 533, 647, 25, new LetterStyle(SKColors.White, SKColor.Parse("#7C3A2C")));
    }

    private void DrawParts(SKCanvas canvas)
    {
        Place(canvas, "window_small", 20, 770, 725, 220);
        string[] states = ["", "_pressed", "_off", "_ready"];
        string[] colors = ["gold", "teal", "coral", "violet"];
        // Pairs each colour with a different state, so four buttons show all of both: the second
        // is button_teal_pressed. Its label sits 6 lower than the others.
        for (var i = 0; i < 4; i++)
        {
            Place(canvas, "button_" + colors[i] + states[i], 52 + i * 166, 800, 160, 74);
            letters.Draw(canvas, new[] { "Normal", "Pressed", "Off", "Ready" }[i], 132 + i * 166, i == 1 ? 848 : 842, 18, OnColor);
        }

        string[] small = ["paper", "leaf", "violet", "coral"];
        for (var i = 0; i < 4; i++)
        {
            Place(canvas, "button_small_" + small[i], 56 + i * 164, 884, 152, 48);
            letters.Draw(canvas, new[] { "Later", "Collect", "Share", "Leave" }[i], 132 + i * 164, 911, 15, i == 0 ? OnPaper : OnColor);
        }

        Place(canvas, "board", 10, 1010, 745, 150);
        Place(canvas, "hollow", 30, 1026, 705, 104);
        for (var i = 0; i < 3; i++)
        {
            Place(canvas, "paper", 42 + i * 230, 1034, 222, 92);
        }

        string[] plates = ["teal", "coral", "gold", "violet", "leaf", "wood", "off"];
        for (var i = 0; i < plates.Length; i++)
        {
            Place(canvas, "plate_" + plates[i], 20 + i * 104, 1176, 100, 46);
        }

        string[] badges = ["coral", "teal", "gold", "leaf", "violet"];
        for (var i = 0; i < badges.Length; i++)
        {
            // The first badge is as wide as it is high and the others are stretched to 60, to show
            // both shapes. The same loop paints the rosettes, so both lists need five names.
            Place(canvas, "badge_" + badges[i], 20 + i * 64, 1230, i == 0 ? 36 : 60, 36);
            Place(canvas, "rosette_" + new[] { "gold", "teal", "coral", "violet", "off" }[i], 350 + i * 74, 1220, 64, 64);
        }

        Place(canvas, "shade", 540, 1290, 215, 60);
        var x = 16f;
        // Takes the marks from the kit by prefix, so a new one appears here by itself. The row
        // doesn't wrap: 18 marks fit, the last ending at 751, and the later ones lie on the shade.
        foreach (var name in kit.Names.Where(n => n.StartsWith("mark_", StringComparison.Ordinal)))
        {
            Place(canvas, name, x, 1290, 38, 38);
            x += 41;
        }

        Place(canvas, "bubble", 300, 1120, 210, 60);
        // Overlaps the bubble's lower edge by 14, so it must follow the bubble to cover that edge.
        Place(canvas, "bubble_tail", 360, 1166, 40, 36);
        Place(canvas, "loading_ring", 590, 1040, 92, 92);
        // Shares its centre with the ring, at 636 and 1086.
        Place(canvas, "loading_acorn", 616, 1066, 40, 40);
        Place(canvas, "hand", 100, 1050, 90, 90);
    }

    private void Place(SKCanvas canvas, string name, float x, float y, float width, float height) =>
        kit.Draw(canvas, name, SKRect.Create(x, y, width, height));
}
