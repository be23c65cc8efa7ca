using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Enlarges its node a little while it is pressed, and reports when it was held long enough to be picked up.</summary>
public sealed class PresetAnimButton : Component
{
    private const float PickUpSeconds = 0.15f;

    public float m_ScaleTarget = 1.1f;

    /// <summary>Fraction of the remaining distance covered in each frame.</summary>
    public float m_ScaleSpeed = 0.5f;

    private bool _down;
    private double _downTime;
    private float _scale = 1;
    private Vector3 _defaultScale;

    public bool IsPickUp => _down && Time.Since(_downTime) > PickUpSeconds;

    public void OnMouseDown()
    {
        if (_down)
        {
            return;
        }

        _down = true;
        _defaultScale = Node.LocalScale;
        _scale = 1;
        _downTime = Time.Now;
    }

    public void OnMouseUp()
    {
        if (_down)
        {
            _down = false;
            Node.LocalScale = _defaultScale;
        }
    }

    /// <summary>Ends a press that another control has taken over.</summary>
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
        if (_down)
        {
            _scale += (m_ScaleTarget - _scale) * m_ScaleSpeed;
            Node.LocalScale = _defaultScale * _scale;
        }
    }

    protected override void OnDisable() => OnMouseUp();
}
