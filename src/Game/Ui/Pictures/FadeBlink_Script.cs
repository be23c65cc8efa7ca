using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Fades the picture or text on its node in and out in a loop.</summary>
public class FadeBlink_Script : Component
{
    public float m_Time_fadeIn = 1;
    public float m_Time_fadeWait = 1;
    public float m_Time_fadeOut = 1;

    private double _startTime;

    public void ReStart()
    {
        _startTime = Time.Now;
        OnStep();
    }

    protected override void OnCreate() => ReStart();

    protected override void OnStep()
    {
        var round = m_Time_fadeIn + m_Time_fadeWait + m_Time_fadeOut;
        var passed = (float)((Time.Now - _startTime) % round);
        var visual = Node.Get<Visual>();
        visual.Tint = visual.Tint.WithAlpha(
            passed < m_Time_fadeIn ? passed / m_Time_fadeIn
            : passed < m_Time_fadeIn + m_Time_fadeWait ? 1
            : (round - passed) / m_Time_fadeOut);
    }
}
