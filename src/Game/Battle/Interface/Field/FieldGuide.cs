using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Shows where on the field something can be done. It fades in and out, as it changes the light of the whole field.</summary>
public sealed class FieldGuide : Component
{
    private const float FadeTime = 0.15f;

    public Group m_Group;

    public bool IsShown
    {
        get;
        set
        {
            field = value;
            if (value && !Node.Active)
            {
                m_Group.Opacity = 0;
                Node.Active = true;
            }
        }
    }

    protected override void OnStep()
    {
        // It also fades while the battle is paused.
        var step = Time.Delta / FadeTime;
        m_Group.Opacity = Math.Clamp(m_Group.Opacity + (IsShown ? step : -step), 0, 1);
        Node.Active = IsShown || m_Group.Opacity > 0;
    }
}
