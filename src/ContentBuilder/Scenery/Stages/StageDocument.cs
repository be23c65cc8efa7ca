using System.Globalization;
using System.Xml.Linq;

namespace Quillmoor.ContentBuilder;

/// <summary>Writes the layout document of all battlefields that the game reads: pictures, route points, obstacles and music.</summary>
public static class StageDocument
{
    public static string Write(IEnumerable<StageRecipe> stages) => new XDocument(new XElement("Stages", stages.Select(Stage))).ToString();

    private static XElement Stage(StageRecipe stage) => new("BgData", new XAttribute("id", stage.Id),
        new XElement("Menu", Sprite("picture", StageMaker.MenuPicture(stage.Id), 0)),
        new XElement("Battle",
            Sprite("surroundings", StageMaker.FarPicture(stage.Id), 1),
            Sprite("ground", StageMaker.GroundPicture(stage.Id), 0),
            new XElement("RootData", stage.Points.Select(p => new XElement("point", Number("x", p.X), Number("y", p.Y)))),
            new XElement("ColliData", stage.Obstacles.Select(o => new XElement("rect",
                Number("x", o.Centre.X), Number("y", o.Centre.Y), Number("w", o.Size.X), Number("h", o.Size.Y)))),
            new XElement("BGM", Music("Story", stage.StoryMusic), Music("Other", stage.Music))));

    private static XElement Sprite(string name, string file, float depth) =>
        new("Sprite", new XAttribute("name", name), new XAttribute("file", file),
        new XElement("position", Number("x", 0), Number("y", 0), Number("z", depth)));

    private static XElement Music(string use, string name) => new(use, new XAttribute("file", name), new XAttribute("loop", "true"));

    private static XAttribute Number(string name, float value) => new(name, value.ToString(CultureInfo.InvariantCulture));
}
