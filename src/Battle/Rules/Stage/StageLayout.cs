using System.Globalization;
using System.Xml.Linq;

namespace Quillmoor.Battle;

/// <summary>The layout of a battlefield: boxes that block ground units, and waypoints around them.</summary>
public sealed record StageLayout(IReadOnlyList<Vec2> RoutePoints, IReadOnlyList<FieldBox> Obstacles)
{
    /// <param name="stage">The battlefield's element in the layout document.</param>
    public static StageLayout Read(XElement stage)
    {
        var (routePoints, obstacles) = (new List<Vec2>(), new List<FieldBox>());
        Read(stage, routePoints, obstacles);
        return new StageLayout(routePoints, obstacles);
    }

    /// <summary>Adds what stands before an error, too.</summary>
    public static void Read(XElement stage, List<Vec2> routePoints, List<FieldBox> obstacles)
    {
        foreach (var element in stage.Elements("Battle").Elements().Elements())
        {
            switch (element.Parent!.Name.LocalName)
            {
                case "RootData":
                    routePoints.Add(new Vec2(Number(element, "x"), Number(element, "y")));
                    break;
                case "ColliData":
                    obstacles.Add(ReadBox(element));
                    break;
            }
        }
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
