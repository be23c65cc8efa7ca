using System.Globalization;
using System.Xml.Linq;

namespace Quillmoor.Battle;

/// <summary>The layout of a battlefield: boxes that block ground units, and waypoints around them.</summary>
public sealed record StageLayout(IReadOnlyList<Vec2> RoutePoints, IReadOnlyList<FieldBox> Obstacles)
{
    /// <summary>A field without obstacles.</summary>
    public static StageLayout Empty { get; } = new([], []);

    /// <param name="stage">The battlefield's element in the layout document.</param>
    public static StageLayout Read(XElement stage)
    {
        var battle = stage.Elements("Battle").ToArray();
        return new StageLayout(
            [.. battle.Elements("RootData").Elements().Select(point => new Vec2(Number(point, "x"), Number(point, "y")))],
            [.. battle.Elements("ColliData").Elements().Select(ReadBox)]);
    }

    private static FieldBox ReadBox(XElement box)
    {
        var (x, y, width, height) = (Number(box, "x"), Number(box, "y"), Number(box, "w"), Number(box, "h"));
        return new FieldBox(x - width / 2, y - height / 2, x + width / 2, y + height / 2);
    }

    private static float Number(XElement element, string name) =>
        float.TryParse(element.Attribute(name)?.Value, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new FormatException($"{element} has no number {name}.");
}
