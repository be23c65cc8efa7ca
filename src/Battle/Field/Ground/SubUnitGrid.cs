using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>
/// Offsets for units that appear together, in a grid with as many rows as columns. The first row holds the remainder and is closest to the
/// other side.
/// </summary>
/// <param name="shiftsFullRow">Shifts the first row sideways even if it is full.</param>
/// <param name="columns">Units in a full row; 0 for a square.</param>
public readonly struct SubUnitGrid(int count, float spacing, bool isFrontTeam, bool shiftsFullRow = false, int columns = 0)
{
    private const float SpacingPerSize = 0.2f;

    private readonly int _columns = columns > 0 ? columns : BattleMath.CeilToInt(MathF.Sqrt(count));
    private readonly float _step = isFrontTeam ? spacing : -spacing;

    public Vec2 this[int index]
    {
        get
        {
            var leftOver = count % _columns;
            var firstRow = leftOver == 0 ? _columns : leftOver;
            var isInFirstRow = index < firstRow;
            var row = isInFirstRow ? 0 : 1 + (index - firstRow) / _columns;
            var column = isInFirstRow ? index : (index - firstRow) % _columns;

            var x = _step * (column - (_columns - 1) / 2f);
            if (isInFirstRow && (leftOver != 0 || shiftsFullRow))
            {
                x += _step * (_columns - leftOver) / 2;
            }

            return new Vec2(x, _step * ((_columns - 1) / 2f - row));
        }
    }

    /// <param name="factor">From the summoner's row; 0 counts as 1.</param>
    public static float SpacingOf(float factor, UNIT_INFO unit) =>
        (factor == 0 ? 1 : factor) * unit.ParamCalc.m_CollisionSize * SpacingPerSize;
}
