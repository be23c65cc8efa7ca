using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Lets whatever is pressed swell a little, and tells when it is held long enough to be picked up.</summary>
public sealed class PresetAnimButton : Component
{
    private const float PickUpSeconds = 0.15f;

    public float m_ScaleTarget = 1.1f;

    /// <summary>Part of the way that is left taken in each frame.</summary>
    public float m_ScaleSpeed = 0.5f;

    private bool m_Down;
    private float m_DownTime;
    private float m_Scale = 1;
    private Vector3 m_DefScale;

    public bool IsPickUp => m_Down && Time.Now - m_DownTime > PickUpSeconds;

    public void OnMouseDown()
    {
        if (m_Down)
        {
            return;
        }

        m_Down = true;
        m_DefScale = Node.LocalScale;
        m_Scale = 1;
        m_DownTime = Time.Now;
    }

    public void OnMouseUp()
    {
        if (m_Down)
        {
            m_Down = false;
            Node.LocalScale = m_DefScale;
        }
    }

    /// <summary>Ends a press that something else has taken over.</summary>
    public void ReleaseMouse() => OnMouseUp();

    protected override void OnStart()
    {
        var taps = Node.GetOrAdd<Taps>();
        taps.On(PointerEventKind.Down, _ => OnMouseDown());
        taps.On(PointerEventKind.Up, _ => OnMouseUp());
        taps.On(PointerEventKind.Exit, _ => OnMouseUp());
    }

    protected override void OnStep()
    {
        if (m_Down)
        {
            m_Scale += (m_ScaleTarget - m_Scale) * m_ScaleSpeed;
            Node.LocalScale = m_DefScale * m_Scale;
        }
    }

    protected override void OnDisable() => OnMouseUp();
}
