using System.Numerics;
using System.Runtime.InteropServices;

namespace Quillmoor.Game;

/// <summary>
/// Finds places where several figures overlap, such as at a giant's feet, and moves them apart, so that a part of each is visible. This
/// only affects the view, not the units' positions in the battle.
/// </summary>
internal sealed class Throngs
{
    /// <summary>Two fighting units are easy to tell apart; a third one makes a throng.</summary>
    private const int Others = 2;

    /// <summary>Maximum distance of the feet at which figures overlap, as a fraction of their heights.</summary>
    private const float Beside = 0.28f;
    private const float Behind = 0.8f;

    /// <summary>
    /// Distance kept between figures, as a fraction of their heights. They are easier to see next to each other than behind each other.
    /// </summary>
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

    /// <summary>A group from one card alone doesn't count as a throng.</summary>
    private static void CountTroops(ref Figure one, ref Figure other)
    {
        if (!AreFromSameCard(one.View, other.View))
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
            var isTroop = AreFromSameCard(one.View, other.View);
            MoveAside(one.View, step, isTroop);
            MoveAside(other.View, -step, isTroop);
        }
    }

    /// <summary>Whether they come from the same card.</summary>
    private static bool AreFromSameCard(StageUnitView one, StageUnitView other) => one.Unit.m_UnitInfo == other.Unit.m_UnitInfo;

    /// <summary>Units from one card look alike, so they always move apart; others only do in a crowd.</summary>
    private static void MoveAside(StageUnitView view, Vector2 step, bool isTroop)
    {
        if (view.CanMoveAside)
        {
            view.Aside = MakingRoom.Limit(view.Aside + (step * (isTroop ? 1 : view.Crowd)), FarthestAside);
        }
    }

    private record struct Figure(StageUnitView View, Vector2 Feet, float Tall, int Around = 0);
}
