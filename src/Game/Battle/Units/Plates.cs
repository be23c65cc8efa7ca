using System.Numerics;

namespace Quillmoor.Game;

/// <summary>
/// Keeps the kings' hit points readable: those of kings close together are moved apart, and names are raised until they cover none of them.
/// </summary>
internal sealed class Plates
{
    /// <summary>Minimum distance of two numbers on the same line, and the height of a line.</summary>
    private const float Room = 1.35f;
    private const float Line = 0.46f;
    private const float FarthestAside = 0.5f;

    /// <summary>Fraction of the distance that a plate moves up or down per second.</summary>
    private const float Rising = 10;

    private readonly List<StageUnitView> _kings = [];
    private readonly List<StageUnitView> _named = [];
    private readonly List<Area> _taken = [];

    public void Step(IEnumerable<StageUnitView> views, float time)
    {
        _kings.Clear();
        _named.Clear();
        _taken.Clear();
        foreach (var view in views)
        {
            if (view.Unit.IsKing && view.m_Gauge.Active)
            {
                view.StatusAside = MakingRoom.Return(new Vector2(view.StatusAside, 0), time).X;
                _kings.Add(view);
                _taken.Add(view.NumberArea);
            }

            if (view.m_Level.Active)
            {
                // The kings' names are permanent, so they are placed first.
                _named.Insert(view.Unit.IsKing ? 0 : _named.Count, view);
            }
            else
            {
                view.PlateRise = 0;
            }
        }

        for (var i = 0; i < _kings.Count; i++)
        {
            for (var j = i + 1; j < _kings.Count; j++)
            {
                Part(_kings[i], _kings[j], time);
            }
        }

        foreach (var view in _named)
        {
            Rise(view, time);
        }
    }

    private static void Part(StageUnitView one, StageUnitView other, float time)
    {
        var way = one.NumberArea.Middle - other.NumberArea.Middle;
        if (MathF.Abs(way.Y) < Line)
        {
            var step = MakingRoom.StepApart(way with { Y = 0 }, Room, time);
            one.StatusAside = Math.Clamp(one.StatusAside + step.X, -FarthestAside, FarthestAside);
            other.StatusAside = Math.Clamp(other.StatusAside - step.X, -FarthestAside, FarthestAside);
        }
    }

    private void Rise(StageUnitView view, float time)
    {
        var start = view.PlateArea;
        var place = start;
        for (var i = 0; i < _taken.Count; i++)
        {
            if (place.Covers(_taken[i]))
            {
                // In its new position it may cover an area that was checked before.
                place = place with { Middle = place.Middle with { Y = _taken[i].Middle.Y + _taken[i].Half.Y + place.Half.Y } };
                i = -1;
            }
        }

        if (view.Unit.IsKing)
        {
            _taken.Add(place);
        }

        view.PlateRise += (place.Middle.Y - start.Middle.Y - view.PlateRise) * MathF.Min(Rising * time, 1);
    }

    /// <summary>An area of the field in view coordinates.</summary>
    internal readonly record struct Area(Vector2 Middle, Vector2 Half)
    {
        private const float Touching = 0.01f;

        public bool Covers(Area other)
        {
            var (way, room) = (Vector2.Abs(Middle - other.Middle), Half + other.Half - new Vector2(Touching));
            return way.X < room.X && way.Y < room.Y;
        }
    }
}
