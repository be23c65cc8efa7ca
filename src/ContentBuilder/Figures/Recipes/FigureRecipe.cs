namespace Quillmoor.ContentBuilder;

/// <summary>A figure as written in its recipe: its properties, then an empty line, then its parts, one per line.</summary>
public sealed record FigureRecipe
{
    /// <summary>Lines that describe the whole figure instead of adding a part.</summary>
    private static readonly string[] Settled = ["picture", "motion", "rest", "wind-up", "strike", "follow", "walk"];

    public required int Number { get; init; }

    /// <summary>Further unit numbers that look the same, such as the opposing king.</summary>
    public IReadOnlyList<int> Twins { get; init; } = [];

    public required string Name { get; init; }

    public required string JapaneseName { get; init; }

    public required string Role { get; init; }

    /// <summary>A short description of the character.</summary>
    public required string Words { get; init; }

    /// <summary>Drawn size; the ink line stays the same.</summary>
    public float Size { get; init; } = 1;

    /// <summary>Height of the top of the head, for placing marks and gauges, in units before <see cref="Size"/>.</summary>
    public float Height { get; init; } = 1.65f;

    /// <summary>Height that a portrait is centred on.</summary>
    public float Eyes { get; init; } = 1.1f;

    public float Zoom { get; init; } = 1;

    public float Shadow { get; init; } = .42f;

    public required Motion Motion { get; init; }

    public required IReadOnlyList<RecipeLine> Parts { get; init; }

    /// <summary>The whole text including that of its motion: when it changes, the figure is painted again.</summary>
    public required string Text { get; init; }

    /// <summary>Distance covered in one walking cycle without sliding feet or wheels; 0 without a stride.</summary>
    public float Travel =>
        Parts.FirstOrDefault(p => p.Part == "wheels") is { } wheels ? wheels.Number("travel", MachineParts.UsualTravel) * Size
        : Parts.FirstOrDefault(p => p.Part == "four-legs") is { } legs ? 4 * legs.Number("stride", CreatureParts.UsualStride) * Size
        : 4 * Motion.Stride * Size;

    public static FigureRecipe Parse(string text, Func<string, string> motionText)
    {
        var split = text.IndexOf("\n\n", StringComparison.Ordinal);
        if (split < 0)
        {
            throw new FormatException("A recipe has a head, an empty line and parts.");
        }

        var head = text[..split].Split('\n').Select(line => line.Split(':', 2, StringSplitOptions.TrimEntries))
            .ToDictionary(pair => pair[0], pair => pair.Length == 2 ? pair[1] : throw new FormatException($"\"{pair[0]}\" has no value."));
        string Head(string key) => head.GetValueOrDefault(key) ?? throw new FormatException($"The head lacks \"{key}:\".");

        var lines = RecipeLine.ParseAll(text[split..]);
        RecipeLine Settings(string part) => lines.FirstOrDefault(l => l.Part == part) ?? RecipeLine.Parse(part);
        var motionName = Settings("motion").Word("like", "stand");
        var motion = motionText(motionName);
        var picture = Settings("picture");
        var numbers = Head("unit").Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse).ToList();
        var recipe = new FigureRecipe
        {
            Number = numbers[0],
            Twins = numbers[1..],
            Name = Head("name"),
            JapaneseName = Head("name in Japanese"),
            Role = Head("role"),
            Words = Head("character"),
            Size = picture.Number("size", 1),
            Height = picture.Number("height", 1.65f),
            Eyes = picture.Number("eyes", 1.1f),
            Zoom = picture.Number("zoom", 1),
            Shadow = picture.Number("shadow", .42f),
            Motion = Motion.Read([.. RecipeLine.ParseAll(motion), .. lines]),
            Parts = lines.Where(l => !Settled.Contains(l.Part)).ToList(),
            Text = text + motion,
        };
        picture.CheckAllRead();
        return recipe;
    }
}
