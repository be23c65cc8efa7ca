using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A star that flies in a curve from a defeated unit to the counter.</summary>
[UsesAnimation("effect/UI_star_fly01a", Sets = "end", States = "end")]
[UsesAnimation("effect/UI_star_fly01b", Sets = "end", States = "end")]
public sealed class Battle_StarFly : Component
{
    private const float FlightTime = 1;

    private Vector2 _posStart;
    private Vector2 _posEnd;
    private Vector2 _posPower;
    private float _time;
    private Action? _arrived;

    /// <summary>In interface coordinates.</summary>
    public void Setup(Vector2 start, Vector3 end, Action arrived)
    {
        _arrived = arrived;
        _posStart = start;
        _posEnd = new Vector2(end.X, end.Y);
        var way = start - _posEnd;
        var aside = start.Y > 0 ? new Vector2(-way.Y, way.X) : new Vector2(way.Y, -way.X);
        _posPower = start + way / 2 + aside / 2;
        Fly(0);
    }

    protected override void OnStep()
    {
        var animator = Get<Animator>();
        if (_arrived is null)
        {
            if (animator.State() is { Name: "end", IsOver: true })
            {
                Node.Destroy();
            }

            return;
        }

        _time += Time.Delta;
        Fly(MathF.Min(_time / FlightTime, 1));
        if (_time > FlightTime)
        {
            animator.SetBool("end", true);
            _arrived();
            _arrived = null;
        }
    }

    private void Fly(float t) => Node.Position = new Vector3(
        (1 - t) * (1 - t) * _posStart + 2 * t * (1 - t) * _posPower + t * t * _posEnd, 0);
}
