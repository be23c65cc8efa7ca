using Quillmoor.Engine;
using Quillmoor.Records;
using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>
/// The built figures as they move in a battle, frame by frame at battle size: walking, attacking and, where a row has one, the gesture of
/// the tap skill. The lines on the ground are one step apart and scroll at the speed that the row gives the figure, so a foot that stands
/// on a line has to stay on it. The frame on which an attack hits has a red mark.
/// </summary>
/// <param name="made">Folder with the built content. The tables must be loaded.</param>
public sealed class MotionSheet(string made)
{
    private const int CellWidth = 100;
    private const int CellHeight = 108;
    private const int Feet = 84;
    private const int FigureHeight = Rows * CellHeight;
    private const int Rows = 3;

    /// <summary>The sheet rows that are shown, and the direction in which each one walks: towards the viewer, to the left, away.</summary>
    private static readonly (int Row, float Right, float Down)[] Facings = [(0, 0, 1), (3, -1, 0), (6, 0, -1)];

    private static readonly SKColor Meadow = SKColor.Parse("#A9CF6A");
    private static readonly SKColor OtherMeadow = SKColor.Parse("#9FC661");

    /// <param name="units">Numbers of units; empty for all.</param>
    public void Save(string file, IReadOnlyCollection<int> units)
    {
        var shown = M_UNIT_ANIM_DICT.Instance.GetDictionary().Values
            .Where(a => M_UNIT_PARAM_DICT.Instance.Find(a.m_UnitID) is { IsSkillUnit: false })
            .Where(a => units.Count == 0 ? M_UNIT_PARAM.GetOriginUnitID(a.m_UnitID) == a.m_UnitID : units.Contains(a.m_UnitID))
            .OrderBy(a => a.m_UnitID).ToArray();
        if (shown.Length == 0)
        {
            throw new ArgumentException("No unit has such a number.");
        }

        var columns = shown.Max(a => a.m_Walk.Length + a.m_Attack.Length + a.m_Tap.Length);
        using var picture = new SKBitmap(columns * CellWidth, shown.Length * FigureHeight);
        using (var canvas = new SKCanvas(picture))
        {
            canvas.Clear(Meadow);
            for (var i = 0; i < shown.Length; i++)
            {
                Draw(canvas, shown[i], i * FigureHeight);
            }
        }

        PngFile.Write(picture, file, colorStep: 1);
    }

    private void Draw(SKCanvas canvas, M_UNIT_ANIM anim, float top)
    {
        var unit = M_UNIT_PARAM_DICT.Instance.Find(anim.m_UnitID)!;
        using var walk = new PaintedSheet(SheetPath(anim.m_UnitID, "anim_walk"));
        using var attack = new PaintedSheet(SheetPath(anim.m_UnitID, "anim_attack"));
        using var name = new SKFont(SKTypeface.Default, 13);
        using var ink = new SKPaint { Color = Palette.Ink, IsAntialias = true };
        using var hit = new SKPaint { Color = Palette.Coral };
        var step = StepLength(anim) * 100;
        var figures = new List<Action>(); // drawn after the ground of all cells, because weapons reach into neighbouring cells
        for (var i = 0; i < Rows; i++)
        {
            var (row, right, down) = Facings[i];
            var column = 0;
            for (var frame = 0; frame < anim.m_Walk.Length; frame++)
            {
                var cell = Cell(canvas, column++, i, top);
                var moved = step * 2 * frame / anim.m_Walk.Length;
                DrawSteps(canvas, cell, step, step / 2 - moved, right, down);
                Show(walk, cell, row * anim.m_Walk.Length + frame, anim.m_Anchor_Walk);
            }

            for (var frame = 0; frame < anim.m_Attack.Length; frame++)
            {
                var cell = Cell(canvas, column++, i, top);
                if (frame + 1 == anim.m_AttackTimming)
                {
                    canvas.DrawRect(cell.Left, cell.Bottom - 5, cell.Width, 5, hit);
                }

                Show(attack, cell, row * anim.m_Attack.Length + frame, anim.m_Anchor_Attack);
            }

            // The gesture is only seen from the front and from behind.
            foreach (var tap in right == 0 ? anim.m_Tap : [])
            {
                var (sheet, anchor) = tap.m_SprType == 0 ? (walk, anim.m_Anchor_Walk) : (attack, anim.m_Anchor_Attack);
                Show(sheet, Cell(canvas, column++, i, top), down > 0 ? tap.m_SprIndexB : tap.m_SprIndexF, anchor);
            }
        }

        figures.ForEach(draw => draw());
        canvas.DrawText($"{unit.m_UnitID} {unit.m_Name_EN}", 4, top + 14, SKTextAlign.Left, name, ink);

        void Show(PaintedSheet sheet, SKRect cell, int frame, float anchor) => figures.Add(() =>
            sheet.DrawWhole(canvas, frame, new SKPoint(cell.MidX, cell.Top + Feet), anchor / 100, unit.m_Size));
    }

    private string SheetPath(int unit, string animation) => Path.Combine(made, $"unit_high/unit_{unit:D6}_{animation}.png");

    /// <summary>Distance that a unit covers while one foot stands, in game units. Its speed affects both and cancels out.</summary>
    private static float StepLength(M_UNIT_ANIM anim)
    {
        const float speedOfRow = 0.4f;
        return anim.m_Walk.Sum() * 0.01f / 2 * speedOfRow / anim.m_AnimSpeed_Move;
    }

    private static SKRect Cell(SKCanvas canvas, int column, int row, float top)
    {
        var cell = SKRect.Create(column * CellWidth, top + row * CellHeight, CellWidth, CellHeight);
        using var meadow = new SKPaint { Color = (column + row) % 2 == 0 ? Meadow : OtherMeadow };
        canvas.DrawRect(cell, meadow);
        return cell;
    }

    /// <summary>Draws lines across the walking direction, the first of them at the given distance ahead of the cell's centre.</summary>
    private static void DrawSteps(SKCanvas canvas, SKRect cell, float step, float ahead, float right, float down)
    {
        using var line = new SKPaint { Color = SKColor.Parse("#7FA548"), StrokeWidth = 2 };
        canvas.Save();
        canvas.ClipRect(cell);
        for (var i = -5; i <= 5; i++)
        {
            var (x, y) = (cell.MidX + right * (ahead + i * step), cell.Top + Feet + down * (ahead + i * step));
            canvas.DrawLine(x - MathF.Abs(down) * 50, y - MathF.Abs(right) * 14, x + MathF.Abs(down) * 50, y + MathF.Abs(right) * 14, line);
        }

        canvas.Restore();
    }
}
