using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Briefly shows that the back key has no effect now.</summary>
public sealed class AppBackKeyUnable : Component
{
    private const float TimeWait = 0.5f;
    private const float TimeFadeOut = 0.1f;

    public MessageLabel m_Label;
    public Group m_Group;

    private double _startTime;

    public void SetDisp()
    {
        m_Label.Refresh();
        _startTime = Time.Now;
        m_Group.Opacity = 1;
        Node.Active = true;
    }

    protected override void OnStep()
    {
        var faded = (Time.Since(_startTime) - TimeWait) / TimeFadeOut;
        m_Group.Opacity = 1 - Math.Clamp(faded, 0, 1);
        Node.Active = faded < 1;
    }
}
