using System.Numerics;

namespace Quillmoor.ContentBuilder;

/// <param name="Size">Width and height of a rectangle that ground units can't cross.</param>
public readonly record struct Obstacle(Vector2 Centre, Vector2 Size);

/// <summary>
/// A battlefield as written in its recipe, in field units: x to the right, y up, the centre at 0,0. Both sides have the same layout, so an
/// obstacle or a route point away from the centre adds its counterpart.
/// </summary>
public sealed class StageRecipe
{
    public StageRecipe(string id, string text)
    {
        Id = id;
        Text = text;
        Lines = RecipeLine.ParseAll(text);
        Obstacles = Lines.Where(l => l.Part == "obstacle")
            .SelectMany(l => BothSides(l).Select(at => new Obstacle(at, Pair(l, "size")))).ToArray();
        Points = Lines.Where(l => l.Part == "point").SelectMany(BothSides).ToArray();
        var music = Line("music");
        StoryMusic = music.Word("story", "BGM_battle_tale");
        Music = music.Word("battle", "BGM_battle");
    }

    public string Id { get; }

    public string Text { get; }

    public IReadOnlyList<RecipeLine> Lines { get; }

    public IReadOnlyList<Obstacle> Obstacles { get; }

    /// <summary>Waypoints for units that can't see their target.</summary>
    public IReadOnlyList<Vector2> Points { get; }

    public string StoryMusic { get; }

    public string Music { get; }

    /// <summary>The line with a name, or an empty one.</summary>
    public RecipeLine Line(string part) => Lines.FirstOrDefault(l => l.Part == part) ?? RecipeLine.Parse(part);

    public static Vector2 Pair(RecipeLine line, string key)
    {
        var numbers = line.Numbers(key, 0, 0);
        return new Vector2(numbers[0], numbers[1]);
    }

    private static IEnumerable<Vector2> BothSides(RecipeLine line)
    {
        var at = Pair(line, "at");
        return at == Vector2.Zero ? [at] : [at, -at];
    }
}
