namespace Quillmoor.ContentBuilder;

/// <summary>All parts that a recipe can name, each with its default place.</summary>
public static class PartLibrary
{
    private static readonly Dictionary<string, (string Place, Action<FigureBuilder> Make)> Parts =
        new[]
        {
            SolidParts.All, BodyParts.All, ClothParts.All, HeadParts.All, HairParts.All, HatParts.All, WeaponParts.All, ToolParts.All,
            CreatureParts.All, MachineParts.All, TowerParts.All, ItemParts.All, WildParts.All,
        }.SelectMany(table => table).ToDictionary(part => part.Name, part => (part.Place, part.Make));

    public static (string Place, Action<FigureBuilder> Make) Find(string name) =>
        Parts.TryGetValue(name, out var part) ? part : throw new FormatException($"There is no part \"{name}\".");
}

/// <param name="Place">ground, body, head, hand or off-hand.</param>
public sealed record Part(string Name, string Place, Action<FigureBuilder> Make);
