using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Shows the time left until a moment, updated once a second. Its owner calls <see cref="Update"/> every frame.</summary>
public sealed class DateTime_Remain
{
    private string _targetDatetime = "";
    private int _timeIndex;

    /// <summary>The text to fill; may be null.</summary>
    public Label? m_RemainText { get; set; }

    /// <summary>True when the moment has passed, or none was set.</summary>
    public bool m_TimeEnd { get; private set; }

    /// <param name="target">"yyyy-MM-dd HH:mm:ss" in server time.</param>
    /// <returns>Whether the moment has already passed.</returns>
    public bool SetTargetDatetime(string target)
    {
        _targetDatetime = target;
        _timeIndex = -1;
        m_TimeEnd = false;
        Update();
        return m_TimeEnd;
    }

    public void Update()
    {
        var second = (int)Time.Now;
        if (m_TimeEnd || second == _timeIndex)
        {
            return;
        }

        _timeIndex = second;
        m_TimeEnd = true;
        if (string.IsNullOrEmpty(_targetDatetime))
        {
            return;
        }

        var passed = AppDateTime.GetTimeSpan_FromString(_targetDatetime);
        m_TimeEnd = passed >= TimeSpan.Zero;
        if (m_RemainText.IsAlive())
        {
            m_RemainText.Text = AppDateTime.GetRemainStringL(passed);
        }
    }
}
