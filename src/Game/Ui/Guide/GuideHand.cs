using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// A hand that presses, moves to another place and lets go there, in a loop while it is shown. It leaves a glowing trail.
/// </summary>
public sealed class GuideHand : Component
{
    // Durations in seconds.
    private const float Press = 0.15f;
    private const float Way = 0.7f;
    private const float LetGo = 0.15f;
    private const float Round = 1.6f;

    private const float PressedScale = 0.86f;

    /// <summary>The ghost's opacity: it only suggests the result.</summary>
    private const float Ghost = 0.75f;

    public Node m_Hand;
    public Picture[] m_Dots = [];
    public Picture m_Ghost;

    private Vector2 _from;
    private Vector2 _to;
    private float _time;

    /// <summary>Both places are in interface coordinates.</summary>
    /// <param name="ghost">May be null.</param>
    public void Lead(Vector2 from, Vector2 to, Sprite? ghost)
    {
        (_from, _to, _time) = (from, to, 0);
        m_Ghost.Sprite = ghost;
        m_Ghost.Enabled = ghost is not null;
        m_Ghost.Node.Position = new Vector3(to, 0);
        for (var i = 0; i < m_Dots.Length; i++)
        {
            m_Dots[i].Node.Position = new Vector3(Vector2.Lerp(from, to, (i + 1f) / (m_Dots.Length + 1)), 0);
        }

        OnStep();
    }

    protected override void OnStep()
    {
        _time = (_time + Time.Delta) % Round;
        var way = Math.Clamp((_time - Press) / Way, 0, 1);
        way = Util.easeInOutQuad(way, 0, 1, 1);
        m_Hand.Position = new Vector3(Vector2.Lerp(_from, _to, way), 0);
        var pressed = Math.Min(_time / Press, 1) - Math.Clamp((_time - Press - Way) / LetGo, 0, 1);
        var scale = float.Lerp(1, PressedScale, pressed);
        m_Hand.LocalScale = new Vector3(scale, scale, 1);
        for (var i = 0; i < m_Dots.Length; i++)
        {
            m_Dots[i].Enabled = way * (m_Dots.Length + 1) > i + 1;
        }

        m_Ghost.Tint = m_Ghost.Tint.WithAlpha(way * Ghost);
    }
}
