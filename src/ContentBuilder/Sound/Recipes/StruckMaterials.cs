namespace Quillmoor.ContentBuilder;

/// <summary>The materials of the game's world, as struck bodies.</summary>
public static class StruckMaterials
{
    public static readonly IReadOnlyDictionary<string, StruckBody> All = new Dictionary<string, StruckBody>
    {
        ["wood"] = new([new(1, 1, 0.13), new(2.57, 0.42, 0.07), new(4.2, 0.2, 0.045), new(6.1, 0.08, 0.03)], 0.45, 0.3),
        ["plank"] = new(
            [new(1, 1, 0.17), new(1.62, 0.6, 0.12), new(2.31, 0.42, 0.085), new(3.27, 0.28, 0.06), new(4.9, 0.12, 0.035)], 0.5, 0.5),
        ["brass"] = new(
            [new(1, 0.8, 1.0), new(2.41, 0.42, 0.6), new(3.95, 0.24, 0.36), new(5.1, 0.12, 0.22), new(7.3, 0.05, 0.12)], 0.35, 0.08, 4),
        ["glass"] = new([new(1, 1, 1.0), new(2.32, 0.22, 0.5), new(4.25, 0.1, 0.26), new(6.63, 0.04, 0.14)], 0.4, 0.04, 3),
        ["blade"] = new(
            [
                new(1, 0.5, 0.5), new(1.47, 0.45, 0.46), new(2.09, 0.6, 0.4), new(2.56, 0.42, 0.33), new(3.39, 0.36, 0.26),
                new(4.08, 0.24, 0.2), new(5.7, 0.14, 0.13),
            ],
            0.25, 0.3),
        ["plate"] = new(
            [new(1, 1, 0.24), new(1.52, 0.8, 0.2), new(2.33, 0.65, 0.16), new(3.1, 0.45, 0.12), new(4.4, 0.3, 0.08)], 0.35, 0.5),
        ["stone"] = new([new(1, 1, 0.075), new(1.83, 0.7, 0.055), new(2.71, 0.5, 0.04), new(3.9, 0.3, 0.03)], 0.4, 0.8),
    };
}
