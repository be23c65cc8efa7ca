using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Finds the picture for a moment and a direction in a figure's sheet: a row for each direction from down to up the screen, eight frames in
/// each. Who looks to the other side is the same, mirrored.
/// </summary>
public static class SheetFrames
{
    public const int InRow = 8;
    public const int Rows = 7;

    private const float Hundredth = 0.01f;

    /// <summary>The smallest angles, away from "up the screen", of the rows 5, 4, 3, 2, 1 and 0.</summary>
    private static readonly float[] RowAngles = [11.25f, 33.75f, 67.5f, 112.5f, 146.25f, 168.75f];

    /// <param name="angle">Degrees away from "up the screen", to either side.</param>
    public static int RowOf(float angle)
    {
        var row = RowAngles.Length;
        while (row > 0 && angle >= RowAngles[RowAngles.Length - row])
        {
            row--;
        }

        return row;
    }

    public static bool IsMirrored(float angle, int row) => angle > 0 && row is >= 1 and <= 5;

    public static Sprite Find(Sprite[] sheet, int frame, int row) => sheet[(frame + InRow * row) % sheet.Length];

    /// <summary>How high the middle of a picture is over the ground.</summary>
    /// <param name="anchor">How much of the picture is above the feet, in hundredths.</param>
    public static float MiddleOver(Sprite sprite, float anchor) => (anchor * Hundredth - 0.5f) * HeightOf(sprite);

    /// <summary>With the empty rim that the sheet leaves out.</summary>
    public static float HeightOf(Sprite sprite) => sprite.FullSize.Y / sprite.PixelsPerUnit;

    /// <param name="times">How long each frame shows, in hundredths.</param>
    public static float Length(int[] times)
    {
        var total = 0;
        foreach (var time in times)
        {
            total += time;
        }

        return total * Hundredth;
    }

    /// <inheritdoc cref="Length"/>
    public static int FrameAt(int[] times, float moment)
    {
        var end = 0f;
        for (var i = 0; i < times.Length; i++)
        {
            end += times[i] * Hundredth;
            if (end >= moment)
            {
                return i;
            }
        }

        return times.Length - 1;
    }
}
