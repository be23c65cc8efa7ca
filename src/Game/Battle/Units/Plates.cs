using System.Numerics;

namespace Quillmoor.Game;

/// <summary>
/// Keeps the kings' hit points readable: kings who stand together hold theirs apart, and names rise until they cover none of them.
/// </summary>
internal sealed class Plates
{
    /// <summary>How far apart two numbers want to be when they stand on one line, and what a line measures.</summary>
    private const float Room = 1.35f;
    private const float Line = 0.46f;
    private const float FarthestAside = 0.5f;

    /// <summary>Parts of the way that a plate rises or sinks in a second.</summary>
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
                // The names of kings stay, so they have the first choice.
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
                // Higher up it may cover one that it has passed before.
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

    /// <summary>A box on the field, as it shows.</summary>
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
