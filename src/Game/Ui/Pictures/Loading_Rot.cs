using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A mark that rotates while something loads, and fades in and out.</summary>
public sealed class Loading_Rot : Component
{
    /// <summary>Change of opacity per second.</summary>
    private const float FadeSpeed = 5;

    private eState _state;

    private enum eState
    {
        NONE = 0,
        IN = 1,
        OUT = 2,
    }

    private Picture Mark => Node.Get<Picture>();

    public void In()
    {
        if (!Node.Active)
        {
            Mark.Tint = Mark.Tint.WithAlpha(0);
            Node.Active = true;
        }

        _state = eState.IN;
    }

    public void Out()
    {
        if (Node.Active)
        {
            _state = eState.OUT;
        }
    }

    protected override void OnStep()
    {
        Node.LocalAngle -= 360 * Time.Delta;
        if (_state == eState.NONE)
        {
            return;
        }

        var isComing = _state == eState.IN;
        var alpha = Math.Clamp(Mark.Tint.A + ((isComing ? FadeSpeed : -FadeSpeed) * Time.Delta), 0, 1);
        Mark.Tint = Mark.Tint.WithAlpha(alpha);
        if (alpha == (isComing ? 1 : 0))
        {
            _state = eState.NONE;
            Node.Active = isComing;
        }
    }
}
