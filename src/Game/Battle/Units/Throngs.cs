using System.Numerics;
using System.Runtime.InteropServices;

namespace Quillmoor.Game;

/// <summary>
/// Finds where several figures cover each other, as at a giant's feet, and lets them part there, so that something of each can be seen.
/// That is the picture's affair: in the battle they stay where they are.
/// </summary>
internal sealed class Throngs
{
    /// <summary>Two who fight each other are easily told apart; with a third it is a throng.</summary>
    private const int Others = 2;

    /// <summary>One figure covers another whose feet are so near to its own, as a part of their heights.</summary>
    private const float Beside = 0.28f;
    private const float Behind = 0.8f;

    /// <summary>How far figures want to be apart, as a part of their heights. Beside each other they are seen better than behind.</summary>
    private const float Room = 0.4f;
    private const float Depth = 0.6f;
    private const float FarthestAside = 0.4f;

    private readonly List<Figure> _figures = [];
    private readonly List<(StageUnitView One, StageUnitView Other)> _covering = [];

    public void Step(IEnumerable<StageUnitView> views, float time)
    {
        _figures.Clear();
        _covering.Clear();
        foreach (var figure in views)
        {
            figure.Aside = MakingRoom.Return(figure.Aside, time);
            figure.Around = 0;
            figure.IsInThrong = false;
            if (figure.TakesRoom)
            {
                _figures.Add(new Figure(figure, figure.Feet, figure.Tall));
            }
        }

        var figures = CollectionsMarshal.AsSpan(_figures);
        for (var i = 0; i < figures.Length; i++)
        {
            for (var j = i + 1; j < figures.Length; j++)
            {
                Meet(figures[i], figures[j], time);
            }
        }

        foreach (var (one, other) in _covering)
        {
            if (one.Around >= Others || other.Around >= Others)
            {
                one.IsInThrong = other.IsInThrong = true;
            }
        }
    }

    private void Meet(in Figure here, in Figure there, float time)
    {
        var (one, other) = (here.View, there.View);
        var way = here.Feet - there.Feet;
        var heights = here.Tall + there.Tall;
        if (MathF.Abs(way.X) < Beside * heights && MathF.Abs(way.Y) < Behind * (way.Y > 0 ? there.Tall : here.Tall))
        {
            // A troop alone makes no throng.
            if (one.Unit.m_UnitInfo != other.Unit.m_UnitInfo)
            {
                one.Around++;
                other.Around++;
            }

            _covering.Add((one, other));
        }

        var shown = way + one.Aside - other.Aside;
        var step = MakingRoom.StepApart(shown with { Y = shown.Y * Depth }, Room * heights, time);
        if (step != default)
        {
            MoveAside(one, step);
            MoveAside(other, -step);
        }
    }

    private static void MoveAside(StageUnitView figure, Vector2 step)
    {
        if (figure.CanMoveAside)
        {
            figure.Aside = MakingRoom.Limit(figure.Aside + (step * figure.Crowd), FarthestAside);
        }
    }

    private readonly record struct Figure(StageUnitView View, Vector2 Feet, float Tall);
}
