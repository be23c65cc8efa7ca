using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Shows that the game is waiting for the server. A short wait shows nothing, and a visible sign stays for a moment, to avoid flickering.
/// </summary>
public sealed class AppTaskLoading : Component
{
    private const float TimeWaitIn = 0.1f;
    private const float TimeFadeIn = 0.2f;
    private const float TimeWaitOut = 0.1f;
    private const float TimeFadeOut = 0.1f;

    public Group m_CanvasGroup;

    /// <summary>Shown when the network is weak.</summary>
    public Node m_Wifi_Low;

    private double _startTime;
    private eState _state;
    private bool _enable;

    public enum eState
    {
        NONE = 0,
        WAIT = 1,
        FADE_IN = 2,
        LOOP = 3,
        FADE_OUT = 4,
    }

    public void SetWifiLow(bool enable)
    {
        m_Wifi_Low.GetBelow<MessageLabel>().Refresh();
        m_Wifi_Low.Active = enable;
    }

    public void SetLoading(bool enable)
    {
        if (_enable == enable)
        {
            return;
        }

        SetWifiLow(false);
        _enable = enable;
        switch (_state)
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
                _startTime = Time.Now;
                break;
            case eState.FADE_OUT when enable:
                Begin(eState.FADE_IN);
                _startTime -= m_CanvasGroup.Opacity * TimeFadeIn;
                break;
        }
    }

    protected override void OnStep()
    {
        var passed = Time.Since(_startTime);
        switch (_state)
        {
            case eState.WAIT when passed > TimeWaitIn:
                Begin(eState.FADE_IN);
                break;
            case eState.FADE_IN:
                m_CanvasGroup.Opacity = Math.Clamp(passed / TimeFadeIn, 0, 1);
                if (passed >= TimeFadeIn)
                {
                    Begin(eState.LOOP);
                }

                break;
            case eState.LOOP when !_enable && passed > TimeWaitOut:
                Begin(eState.FADE_OUT);
                break;
            case eState.FADE_OUT:
                m_CanvasGroup.Opacity = Math.Max(0, 1 - (passed / TimeFadeOut));
                if (passed >= TimeFadeOut)
                {
                    Hide();
                }

                break;
        }
    }

    private void Begin(eState state)
    {
        _state = state;
        _startTime = Time.Now;
    }

    private void Hide()
    {
        _state = eState.NONE;
        Node.Active = false;
    }
}
