/*
 * Gathers the built icons into titled groups and paints them as a grid on one tall picture. The
 * constructor finds the files and stores one drawing action per icon; Save measures the groups and
 * runs the actions. Those actions use the open sheets, so Save has to come before Dispose.
 */
using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>One picture with every built icon, to compare them side by side.</summary>
public sealed class IconSheet : IDisposable
{
    private const int Width = 1500;
    private const int Cell = 92;
    private const int Gap = 8;

    private static readonly LetterStyle Heading = new(Palette.Plum, Weight: .86f);

    private readonly Lettering _letters;
    private readonly string _made;
    private readonly List<PaintedSheet> _sheets = [];
    private readonly List<(string Title, List<Action<SKCanvas, SKRect>> Icons)> _groups = [];

    /// <param name="made">Folder with the built content.</param>
    public IconSheet(ContentFolder content, string made)
    {
        _letters = new Lettering(content.ReadText("pictures/lettering.txt"));
        this._made = made;
        AddPictures("Items", "item");
        AddPictures("Emblems", "emblem");
        AddPictures("Units", "unit", "*_icon.png");
        foreach (var file in Directory.EnumerateFiles(Path.Combine(made, "stamp"), "*.png").Order(StringComparer.Ordinal))
        {
            AddSheet("Stamps", file);
        }

        AddSheet("Menus", Path.Combine(made, "resources/Interface/icons.png"));
        foreach (var name in new[] { "arena_rank_icon", "unit_icon_feature", "unit_icon_class", "unit_icon_status", "unit_icon_frame01a",
            "unit_icon_frame01b" })
        {
            AddSheet("Resident", Path.Combine(made, $"resources/ResTexture/Atlas/{name}.png"));
        }
    }

    public void Save(string file)
    {
        // This gives (1500 - 8) / (92 + 8) = 14 icons per row.
        const int PerRow = (Width - Gap) / (Cell + Gap);
        // Has to add up the same steps as the loop below, or the last rows are cut off. A group of
        // 15 icons takes 44 for its heading and two rows of 100, so 244.
        var height = _groups.Sum(g => 44 + (g.Icons.Count + PerRow - 1) / PerRow * (Cell + Gap)) + Gap;
        using var picture = new SKBitmap(Width, height);
        using (var canvas = new SKCanvas(picture))
        {
            canvas.Clear(Palette.Parchment);
            var top = 0;
            foreach (var (title, icons) in _groups)
            {
                _letters.Draw(canvas, title, Gap * 2, top + 34, 18, Heading, align: 0);
                top += 44;
                for (var i = 0; i < icons.Count; i++)
                {
                    icons[i](canvas, SKRect.Create(Gap + i % PerRow * (Cell + Gap), top + i / PerRow * (Cell + Gap), Cell, Cell));
                }

                top += (icons.Count + PerRow - 1) / PerRow * (Cell + Gap);
            }
        }

        PngFile.Write(picture, file, colorStep: 1);
    }

    public void Dispose() => _sheets.ForEach(s => s.Dispose());

    private List<Action<SKCanvas, SKRect>> Group(string title)
    {
        // Compares with the last group only, so all stamp files in a row share one heading, while
        // a title that returns later starts a new group. On an empty list the default title is
        // null, which also starts one.
        if (_groups.LastOrDefault().Title != title)
        {
            _groups.Add((title, []));
        }

        return _groups[^1].Icons;
    }

    /// <summary>
    /// The list of files is fixed here, but each picture is decoded when it is drawn and released
    /// right after, so the files must still exist during Save.
    /// </summary>
    private void AddPictures(string title, string folder, string pattern = "*.png") => Group(title).AddRange(
        Directory.EnumerateFiles(Path.Combine(_made, folder), pattern).Order(StringComparer.Ordinal)
            .Select(file => new Action<SKCanvas, SKRect>((canvas, place) =>
        {
            using var icon = SKImage.FromEncodedData(file);
            canvas.DrawImage(icon, place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        })));

    private void AddSheet(string title, string file)
    {
        var sheet = new PaintedSheet(file);
        // Kept for Dispose, because the actions below draw from the sheet long after this method
        // returns.
        _sheets.Add(sheet);
        Group(title).AddRange(sheet.Names.Where(n => !n.StartsWith("free_", StringComparison.Ordinal))
            .Select(name => new Action<SKCanvas, SKRect>((canvas, place) =>
            sheet.Draw(canvas, name, place))));
    }
}
