using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Fades a row of a list in, one row after the other.</summary>
public sealed class PresetAnimCanvasGroup : Component
{
    private const float c_delayTime = 0.05f;
    private const float c_AnimTime = 0.2f;

    private eState m_State;
    private float m_StartTime;

    private enum eState
    {
        NONE = 0,
        FADE_IN = 1,
        END = 2,
    }

    /// <param name="index">Number of the row: later ones begin later.</param>
    public void PlayFadeIn(int index)
    {
        Enabled = true;
        m_StartTime = Time.Now + (index * c_delayTime);
        m_State = eState.FADE_IN;
        Node.GetOrAdd<Group>().Opacity = 0;
    }

    /// <summary>The same, but only the first time.</summary>
    public void PlayFadeIn_One(int index)
    {
        if (m_State != eState.END)
        {
            PlayFadeIn(index);
        }
    }

    protected override void OnCreate() => Enabled = m_State == eState.FADE_IN;

    protected override void OnStep()
    {
        var done = (Time.Now - m_StartTime) / c_AnimTime;
        Node.Get<Group>().Opacity = Math.Clamp(done, 0, 1);
        if (done >= 1)
        {
            m_State = eState.END;
            Enabled = false;
        }
    }
}
