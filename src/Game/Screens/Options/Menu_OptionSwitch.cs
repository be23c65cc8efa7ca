using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A row with a switch, whose text only changes when the knob has reached its new side.</summary>
public sealed class Menu_OptionSwitch : Component
{
    private const float SwitchPosX = 140;
    private const float SwitchSpeed = 1500;

    public Image_Change m_Knob;

    /// <summary>The current state, shown on the knob.</summary>
    public MessageLabel m_State;

    /// <summary>Key of the texts for both states, without its suffix.</summary>
    public string m_Text = "";

    private Func<bool> _isOn;

    public void Setup(Func<bool> isOn)
    {
        _isOn = isOn;
        Settle();
    }

    protected override void OnStep()
    {
        var place = m_Knob.Node.LocalPosition;
        var end = _isOn() ? -SwitchPosX : SwitchPosX;
        if (place.X == end)
        {
            return;
        }

        var step = SwitchSpeed * AppManager.DeltaTime;
        if (MathF.Abs(end - place.X) <= step)
        {
            Settle();
        }
        else
        {
            m_Knob.Node.LocalPosition = place with { X = place.X + (MathF.Sign(end - place.X) * step) };
        }
    }

    private void Settle()
    {
        var isOn = _isOn();
        var knob = m_Knob.Node;
        knob.LocalPosition = knob.LocalPosition with { X = isOn ? -SwitchPosX : SwitchPosX };
        m_Knob.ChangeIndex(isOn ? 0 : 1);
        m_State.SetLabel(m_Text + (isOn ? "_on" : "_off"));
        m_State.Get<Label>().Tint = Menu_OptionWindow.TextTint(isOn);
    }
}
