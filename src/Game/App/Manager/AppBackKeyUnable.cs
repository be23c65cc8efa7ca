using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A short sign that the back key does nothing now.</summary>
public sealed class AppBackKeyUnable : Component
{
    private const float TIME_WAIT = 0.5f;
    private const float TIME_FADE_OUT = 0.1f;

    public MessageLabel m_Label;
    public Group m_Group;

    private float m_StartTime;

    public void Setup() => m_Label.SetLabel(m_Label.m_Label);

    public void SetDisp()
    {
        m_StartTime = Time.Now;
        m_Group.Opacity = 1;
        Node.Active = true;
    }

    protected override void OnStep()
    {
        var faded = (Time.Now - m_StartTime - TIME_WAIT) / TIME_FADE_OUT;
        m_Group.Opacity = 1 - Math.Clamp(faded, 0, 1);
        Node.Active = faded < 1;
    }
}
