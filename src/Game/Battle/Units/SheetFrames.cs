using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Finds the picture for a moment and a direction in a figure's sheet: a row for each direction from down to up the screen, eight frames in
/// each. Who looks to the right is the same, mirrored, or has the rows behind these in large sheets.
/// </summary>
public static class SheetFrames
{
    public const int InRow = 8;
    public const int Rows = 7;

    /// <summary>The rows of who looks to the right count back from here: 7 belongs to 5, and 11 to 1.</summary>
    private const int RightRows = 12;

    /// <summary>Sheets of so many pictures have painted them.</summary>
    private const int PicturesOfLargeSheet = 80;

    private const float Hundredth = 0.01f;

    /// <summary>The smallest angles, away from "up the screen", of the rows 5, 4, 3, 2, 1 and 0.</summary>
    private static readonly float[] RowAngles = [11.25f, 33.75f, 67.5f, 112.5f, 146.25f, 168.75f];

    /// <param name="angle">Degrees away from "up the screen", to either side.</param>
    /// <returns>The row of who looks to the left.</returns>
    public static int RowOf(float angle)
    {
        var row = RowAngles.Length;
        while (row > 0 && angle >= RowAngles[RowAngles.Length - row])
        {
            row--;
        }

        return row;
    }

    /// <summary>The row for the side to which somebody looks; nobody does who looks straight up or down the screen.</summary>
    public static int OnSide(int row, float angle) => angle > 0 && row is >= 1 and <= 5 ? RightRows - row : row;

    public static (Sprite Picture, bool IsMirrored) Find(Sprite[] sheet, int frame, int row)
    {
        var isMirrored = row >= Rows && sheet.Length < PicturesOfLargeSheet;
        return (sheet[(frame + InRow * (isMirrored ? RightRows - row : row)) % sheet.Length], isMirrored);
    }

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
