using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>Figures as shown in other pictures: views, banners and stamps.</summary>
public sealed class Cast
{
    private readonly Dictionary<int, FigureRecipe> _figures;
    private readonly FigurePainter _painter;

    public Cast(ContentFolder content)
    {
        var book = new FigureBook(content);
        _figures = book.Figures.ToDictionary(f => f.Number);
        _painter = new FigurePainter(book.Materials);
        Fingerprint = book.MaterialText + string.Concat(book.Figures.Select(f => f.Text));
    }

    public string Fingerprint { get; }

    /// <summary>A whole figure in a square picture, with its feet at <see cref="ThingBook.FootHeight"/>.</summary>
    /// <param name="pose">rest, wind-up, strike, follow, or a step of the walk such as walk3.</param>
    /// <param name="turn">Degrees to its right; 0 faces the viewer.</param>
    public SKBitmap Paint(int number, string pose, int size, float pixelsPerUnit, float turn, float outline) =>
        Paint(number, pose, new View(size, size, pixelsPerUnit, size / 2f, size * ThingBook.FootHeight)
        {
            Turn = turn * MathF.PI / 180, Tilt = View.Portrait, Samples = 3, Outline = outline,
        });

    public SKBitmap Paint(int number, string pose, View view)
    {
        var figure = Find(number);
        return _painter.Paint(figure, PoseOf(figure, pose), view);
    }

    /// <summary>A close-up of the face, tilted by an angle in degrees.</summary>
    /// <param name="zoom">Below 1 for figures with wings or tall hats.</param>
    public SKBitmap Face(int number, string pose, int size, float lean, float zoom)
    {
        var figure = Find(number);
        var scale = size * .50f * figure.Zoom * zoom;
        var posed = PoseOf(figure, pose);
        posed.HeadRoll += lean * MathF.PI / 180;
        return _painter.Paint(figure, posed, new View(size, size, scale / figure.Size, size * .5f,
            size * .54f + figure.Eyes * MathF.Cos(View.Portrait) * scale)
        {
            Turn = .36f, Tilt = View.Portrait, Samples = 3, Outline = size * .021f,
        });
    }

    private static Pose PoseOf(FigureRecipe figure, string pose) => pose switch
    {
        "rest" => figure.Motion.Rest,
        "wind-up" => figure.Motion.WindUp,
        "strike" => figure.Motion.Strike,
        "follow" => figure.Motion.Follow,
        _ when pose.StartsWith("walk", StringComparison.Ordinal) => figure.Motion.Walk(int.Parse(pose[4..])),
        _ => throw new FormatException($"There is no pose \"{pose}\"."),
    };

    private FigureRecipe Find(int number) =>
        _figures.GetValueOrDefault(number) ?? throw new FormatException($"There is no figure {number}.");
}
