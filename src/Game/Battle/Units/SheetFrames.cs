using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Finds the frame for a time and a direction in a figure's sheet. It has a row of eight frames for each direction, from down to up the
/// screen. Figures facing right are mirrored, or have further rows in large sheets.
/// </summary>
public static class SheetFrames
{
    public const int InRow = 8;
    public const int Rows = 7;

    /// <summary>The rows for facing right are counted back from here: 7 belongs to 5, and 11 to 1.</summary>
    private const int RightRows = 12;

    /// <summary>Sheets with at least this many frames have separate rows for facing right.</summary>
    private const int PicturesOfLargeSheet = 80;

    private const float Hundredth = 0.01f;

    /// <summary>An icon has hardly any border below the feet.</summary>
    private const float AnchorOfIcon = 95;

    /// <summary>The smallest angles from "up the screen" for the rows 5, 4, 3, 2, 1 and 0.</summary>
    private static readonly float[] RowAngles = [11.25f, 33.75f, 67.5f, 112.5f, 146.25f, 168.75f];

    /// <param name="angle">Degrees from "up the screen", in either direction.</param>
    /// <returns>The row for facing left.</returns>
    public static int RowOf(float angle)
    {
        var row = RowAngles.Length;
        while (row > 0 && angle >= RowAngles[RowAngles.Length - row])
        {
            row--;
        }

        return row;
    }

    /// <summary>The row for the side that the figure faces; straight up and down have only one.</summary>
    public static int OnSide(int row, float angle) => angle > 0 && row is >= 1 and <= 5 ? RightRows - row : row;

    public static (Sprite Picture, bool IsMirrored) Find(Sprite[] sheet, int frame, int row)
    {
        var isMirrored = row >= Rows && sheet.Length < PicturesOfLargeSheet;
        return (sheet[(frame + InRow * (isMirrored ? RightRows - row : row)) % sheet.Length], isMirrored);
    }

    /// <summary>Whether the unit has no sheet and shows its icon instead.</summary>
    public static bool IsIcon(Sprite[] sheet) => sheet.Length < 2;

    /// <summary>The scale of a unit's frames. Icons only exist in high resolution.</summary>
    public static float ScaleOf(Sprite[] sheet, M_UNIT_PARAM row) =>
        row.GetSpriteSize(IsIcon(sheet) || AppConfig.ASSET_BUNDLE_UNIT_SWITCH == AppConfig.ASSET_BUNDLE_UNIT_HIGH);

    /// <param name="anchor">The row's value, which is for a whole sheet.</param>
    public static float AnchorOf(Sprite[] sheet, float anchor) => IsIcon(sheet) ? AnchorOfIcon : anchor;

    /// <summary>Height of a frame's centre above the ground.</summary>
    /// <param name="anchor">Percentage of the frame above the feet.</param>
    public static float MiddleOver(Sprite sprite, float anchor) => (anchor * Hundredth - 0.5f) * HeightOf(sprite);

    /// <summary>Includes the empty border that the sheet leaves out.</summary>
    public static float HeightOf(Sprite sprite) => sprite.FullSize.Y / sprite.PixelsPerUnit;

    /// <summary>How high the frame of a walk is above the ground. Flyers don't hop.</summary>
    public static float HopOf(M_UNIT_ANIM row, int frame) => row.m_WalkOffset.Length == row.m_Walk.Length && row.m_FloatingHeight <= 0
        ? row.m_WalkOffset.ElementAtOrDefault(frame) * Hundredth
        : 0;

    /// <param name="times">Duration of each frame in hundredths of a second.</param>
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

        return Math.Max(times.Length - 1, 0);
    }
}
