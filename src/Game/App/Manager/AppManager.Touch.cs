using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>Touch effects for taps and drags.</content>
public sealed partial class AppManager
{
    private Vector2 _dragStartPos;
    private float _dragEffectCreateTime;
    private bool _dragEffectCreateRequest;

    public bool ClickEffectEnable { get; set; } = true;

    /// <summary>Movement per frame that starts a trail, in interface units.</summary>
    public float DragEffectCreateDistance { get; set; } = 0.04f;

    public float DragEffectCreateInterval { get; set; } = 0.04f;

    public float DragEffectVelocity { get; set; } = 2.8f;

    public void ClickEffect(Vector2 place)
    {
        if (ClickEffectEnable)
        {
            CreateTouchEffect("res_tap_ripple01a", place).Add<Effect_Script>().SpeedControl = true;
        }
    }

    /// <summary>Shows one ripple even while the effects are disabled.</summary>
    public void ClickEffectOneShot(Vector2 place)
    {
        var enabled = ClickEffectEnable;
        ClickEffectEnable = true;
        ClickEffect(place);
        ClickEffectEnable = enabled;
    }

    public void DragEffect(Vector2 place, Vector2 direction, float degree)
    {
        if (!ClickEffectEnable)
        {
            return;
        }

        var effect = CreateTouchEffect("res_tap_ripple01b", place);
        effect.LocalAngle = degree;
        var flight = effect.Add<DragEffect_Script>();
        (flight.SpeedControl, flight.Direction, flight.Velocity) = (true, new Vector3(direction, 0), DragEffectVelocity);
    }

    private Node CreateTouchEffect(string name, Vector2 place)
    {
        var effect = _resource.Global_Prefab(name);
        Util.SetParentAndLayer(effect, m_EffectLayer);
        effect.LocalPosition = new Vector3(place, 0);
        return effect;
    }

    private void UpdateTouchEffects()
    {
        if (_input.IsStart)
        {
            _dragStartPos = _input.GetPos_UI();
            ClickEffect(_dragStartPos);
            _dragEffectCreateRequest = false;
        }
        else if (_input.IsDrag)
        {
            UpdateTrail(_input.GetPos_UI());
        }
    }

    private void UpdateTrail(Vector2 place)
    {
        var move = place - _dragStartPos;
        if (!_dragEffectCreateRequest)
        {
            if (move.Length() < DragEffectCreateDistance)
            {
                _dragStartPos = place;
                return;
            }

            _dragEffectCreateRequest = true;
            _dragEffectCreateTime = DragEffectCreateInterval;
        }

        _dragEffectCreateTime -= Time.Delta;
        if (_dragEffectCreateTime <= 0)
        {
            var direction = move == Vector2.Zero ? Vector2.UnitY : Vector2.Normalize(move);
            DragEffect(_dragStartPos, direction, (MathF.Atan2(move.Y, move.X) * (180 / MathF.PI)) - 90);
            _dragEffectCreateRequest = false;
        }

        _dragStartPos = place;
    }
}
