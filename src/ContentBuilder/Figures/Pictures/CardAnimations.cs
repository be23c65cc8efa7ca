/*
 * Paints four short animations of a figure and stores each under all of the figure's numbers. Each
 * entry of Kinds joins a name and a frame size with a function that gives pose and turn for a
 * frame; Write collects these for the whole animation, has them painted in one call and packs
 * them. Files predicts the paths, so its folder and names must match those in Write; NameOf serves
 * both.
 */
using System.Numerics;

namespace Quillmoor.ContentBuilder;

/// <summary>Short animations for cards and windows: eight frames of one size, seen from the angle of a portrait.</summary>
public sealed class CardAnimations(FigurePainter painter)
{
    /// <summary>
    /// Turns are in radians: .42 is about 24 degrees away from facing the viewer, .80 about 46.
    /// </summary>
    private static readonly (string Name, int Size, Func<Motion, int, (Pose Pose, float Turn)> Frame)[] Kinds =
    [
        ("anim_deck_00", 200, (motion, frame) => (motion.Walk(frame), .42f)),
        ("anim_entry_00", 200, LeapAway),
        ("anim_photo_00", 280, (motion, frame) => (motion.Walk(frame), .42f)),
        ("anim_photo_01", 280, (motion, frame) => (motion.Attack(frame), .80f)),
    ];

    public static IEnumerable<string> Files(int number) =>
        Kinds.SelectMany(kind => new[] { "png", "sheet" }.Select(type => $"unit/{NameOf(number, kind.Name)}.{type}"));

    public void Write(FigureRecipe recipe, IReadOnlyList<int> numbers, string outputFolder)
    {
        foreach (var kind in Kinds)
        {
            var poses = Enumerable.Range(0, Motion.Frames).Select(frame => kind.Frame(recipe.Motion, frame)).ToArray();
            var frames = painter.PaintFitted(recipe, kind.Size, poses);
            SheetPacker.Write(frames, 100, Path.Combine(outputFolder, "unit"), numbers.Select(number => NameOf(number, kind.Name)));
        }
    }

    /// <summary>Crouches, turns its back to the viewer and leaps towards the field.</summary>
    private static (Pose Pose, float Turn) LeapAway(Motion motion, int frame)
    {
        var pose = motion.Rest;
        // Stays 0 for frames 0 to 2, while Squash falls to .93, .86 and .79. It then rises by a
        // quarter per frame and stays 1 from frame 6.
        var leap = Math.Clamp((frame - 2) / 4f, 0, 1);
        pose.Squash *= frame < 3 ? 1 - .07f * (frame + 1) : 1.08f;
        // Only .6 of half a wave is used, so the figure peaks near frame 5 and ends still in the
        // air, at about .21. The feet get .8 of this and trail behind the hip.
        var height = new Vector3(0, .22f * MathF.Sin(leap * MathF.PI * .6f), 0);
        pose.Hip += height;
        pose.Foot += height * .8f;
        pose.OffFoot += height * .8f;
        pose.Flow = leap * .8f;
        return (pose, Curves.Mix(.42f, MathF.PI, Curves.Step(0, 1, frame / 6f)));
    }

    private static string NameOf(int number, string kind) => $"unit_{number:D6}_{kind}";
}
