using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A star that swings out of a beaten unit and curves into the counter.</summary>
[UsesAnimation("effect/UI_star_fly01a", Sets = "end", States = "end")]
[UsesAnimation("effect/UI_star_fly01b", Sets = "end", States = "end")]
public sealed class Battle_StarFly : Component
{
    private const float FlightTime = 1;

    private Vector2 m_pos_start;
    private Vector2 m_pos_end;
    private Vector2 m_pos_power;
    private float m_Time;
    private Action _arrived;

    /// <summary>Places of the interface.</summary>
    public void Setup(Vector2 start, Vector3 end, Action arrived)
    {
        _arrived = arrived;
        m_pos_start = start;
        m_pos_end = new Vector2(end.X, end.Y);
        var way = start - m_pos_end;
        var aside = start.Y > 0 ? new Vector2(-way.Y, way.X) : new Vector2(way.Y, -way.X);
        m_pos_power = start + way / 2 + aside / 2;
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

        m_Time += Time.Delta;
        Fly(MathF.Min(m_Time / FlightTime, 1));
        if (m_Time > FlightTime)
        {
            animator.SetBool("end", true);
            _arrived();
            _arrived = null;
        }
    }

    private void Fly(float t) => Node.Position = new Vector3(
        (1 - t) * (1 - t) * m_pos_start + 2 * t * (1 - t) * m_pos_power + t * t * m_pos_end, 0);
}
