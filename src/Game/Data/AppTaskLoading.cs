using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Shows that the game waits for the server. A short wait shows nothing, and what has appeared stays a moment, so nothing flickers.
/// </summary>
public sealed class AppTaskLoading : Component
{
    private const float TIME_WAIT_IN = 0.1f;
    private const float TIME_FADE_IN = 0.2f;
    private const float TIME_WAIT_OUT = 0.1f;
    private const float TIME_FADE_OUT = 0.1f;

    public Group m_CanvasGroup;

    /// <summary>The sign of a weak network.</summary>
    public Node m_Wifi_Low;

    private float m_StartTime;
    private eState m_State;
    private bool m_Enable;

    public enum eState
    {
        NONE = 0,
        WAIT = 1,
        FADE_IN = 2,
        LOOP = 3,
        FADE_OUT = 4,
    }

    public void SetWifiLow(bool enable) => m_Wifi_Low.Active = enable;

    public void SetLoading(bool enable)
    {
        if (m_Enable == enable)
        {
            return;
        }

        SetWifiLow(false);
        m_Enable = enable;
        switch (m_State)
        {
            case eState.NONE when enable:
                m_CanvasGroup.Opacity = 0;
                Node.Active = true;
                Begin(eState.WAIT);
                break;
            case eState.WAIT when !enable:
                Hide();
                break;
            case eState.LOOP when !enable:
                m_StartTime = Time.Now;
                break;
            case eState.FADE_OUT when enable:
                Begin(eState.FADE_IN);
                m_StartTime -= m_CanvasGroup.Opacity * TIME_FADE_IN;
                break;
        }
    }

    protected override void OnStep()
    {
        var passed = Time.Now - m_StartTime;
        switch (m_State)
        {
            case eState.WAIT when passed > TIME_WAIT_IN:
                Begin(eState.FADE_IN);
                break;
            case eState.FADE_IN:
                m_CanvasGroup.Opacity = Math.Clamp(passed / TIME_FADE_IN, 0, 1);
                if (passed >= TIME_FADE_IN)
                {
                    Begin(eState.LOOP);
                }

                break;
            case eState.LOOP when !m_Enable && passed > TIME_WAIT_OUT:
                Begin(eState.FADE_OUT);
                break;
            case eState.FADE_OUT:
                m_CanvasGroup.Opacity = Math.Max(0, 1 - (passed / TIME_FADE_OUT));
                if (passed >= TIME_FADE_OUT)
                {
                    Hide();
                }

                break;
        }
    }

    private void Begin(eState state)
    {
        m_State = state;
        m_StartTime = Time.Now;
    }

    private void Hide()
    {
        m_State = eState.NONE;
        Node.Active = false;
    }
}
