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
    private readonly List<(int One, int Other)> _covering = [];

    public void Step(IEnumerable<StageUnitView> views, float time)
    {
        _figures.Clear();
        _covering.Clear();
        foreach (var view in views)
        {
            view.Aside = MakingRoom.Return(view.Aside, time);
            view.IsInThrong = false;
            if (view.TakesRoom)
            {
                _figures.Add(new Figure(view, view.Feet, view.Tall));
            }
        }

        var figures = CollectionsMarshal.AsSpan(_figures);
        for (var i = 0; i < figures.Length; i++)
        {
            for (var j = i + 1; j < figures.Length; j++)
            {
                Part(figures[i], figures[j], time);
                if (Cover(figures[i], figures[j]))
                {
                    _covering.Add((i, j));
                    CountTroops(ref figures[i], ref figures[j]);
                }
            }
        }

        foreach (var (one, other) in _covering)
        {
            if (figures[one].Around >= Others || figures[other].Around >= Others)
            {
                figures[one].View.IsInThrong = figures[other].View.IsInThrong = true;
            }
        }
    }

    private static bool Cover(in Figure one, in Figure other)
    {
        var way = one.Feet - other.Feet;
        return MathF.Abs(way.X) < Beside * (one.Tall + other.Tall) && MathF.Abs(way.Y) < Behind * (way.Y > 0 ? other.Tall : one.Tall);
    }

    /// <summary>A troop alone makes no throng.</summary>
    private static void CountTroops(ref Figure one, ref Figure other)
    {
        if (!AreTroop(one.View, other.View))
        {
            one.Around++;
            other.Around++;
        }
    }

    private static void Part(in Figure one, in Figure other, float time)
    {
        var way = one.Feet + one.View.Aside - other.Feet - other.View.Aside;
        var step = MakingRoom.StepApart(way with { Y = way.Y * Depth }, Room * (one.Tall + other.Tall), time);
        if (step != default)
        {
            var isTroop = AreTroop(one.View, other.View);
            MoveAside(one.View, step, isTroop);
            MoveAside(other.View, -step, isTroop);
        }
    }

    /// <summary>They have come from one card.</summary>
    private static bool AreTroop(StageUnitView one, StageUnitView other) => one.Unit.m_UnitInfo == other.Unit.m_UnitInfo;

    /// <summary>Those of a troop look alike, so they part wherever they stand; others only where it is crowded.</summary>
    private static void MoveAside(StageUnitView view, Vector2 step, bool isTroop)
    {
        if (view.CanMoveAside)
        {
            view.Aside = MakingRoom.Limit(view.Aside + (step * (isTroop ? 1 : view.Crowd)), FarthestAside);
        }
    }

    private record struct Figure(StageUnitView View, Vector2 Feet, float Tall, int Around = 0);
}
