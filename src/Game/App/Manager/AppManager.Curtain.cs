using System.Globalization;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>The curtain between scenes, with its progress bar, message and tips.</content>
public sealed partial class AppManager
{
    /// <summary>The loading progress when the scene has been read, and when it has been created. Then follows what it shows.</summary>
    private const float ReadShare = 0.4f;
    private const float CreatedShare = 0.6f;

    /// <summary>The curtain; its opacity is the fade.</summary>
    public Group m_LoadingGroup;

    public Node m_LoadingInfo;
    public Node m_LoadingMater;
    public Picture m_LoadingBar;
    public Label m_Text_Loading;
    public MessageLabel m_Text_Message;
    public MessageTips m_MessageTips;

    private bool _showsLoadingTips;
    private float _fadeStart = 1;
    private float _fadeAlpha = 1;
    private eFade _fading;
    private float _fadeNowTime;
    private float _fadeMaxTime;

    public enum eFade
    {
        NONE = 0,
        IN = 1,
        OUT = 2,
    }

    public bool IsFade() => _fading != eFade.NONE;

    public float GetFadeAlpha() => _fadeAlpha;

    public bool IsLoadingGroup() => m_LoadingGroup.Node.Active;

    public void SetLoadingInfo(bool show) => m_LoadingInfo.Active = show;

    /// <summary>Opens the curtain, and removes the tips shown during loading.</summary>
    public void FadeIn(float time)
    {
        FadeSet(eFade.IN, time);
        if (_showsLoadingTips)
        {
            Tips_PopMessage();
            _showsLoadingTips = false;
        }
    }

    public void FadeOut(float time) => FadeSet(eFade.OUT, time);

    /// <summary>Starts a fade from the curtain's current state, unless the same one is running.</summary>
    public void FadeSet(eFade fade, float time)
    {
        if (_fading == fade)
        {
            return;
        }

        _fading = fade;
        _fadeStart = _fadeAlpha;
        _fadeNowTime = 0;
        _fadeMaxTime = time;
    }

    public void StartLoadingMeter()
    {
        SetLoadingMeter(0);
        m_LoadingMater.Active = true;
    }

    public void SetLoadingMeter(float progress)
    {
        m_LoadingBar.Fill = progress;
        m_Text_Loading.Text = ((int)(progress * 100)).ToString(CultureInfo.InvariantCulture) + " %";
    }

    /// <param name="waitFont">Adds animated dots.</param>
    public void Load_Message(string label, bool waitFont)
    {
        if (waitFont)
        {
            m_Text_Message.SetLabelWaitFont(label);
        }
        else
        {
            m_Text_Message.SetLabel(label);
        }
    }

    public void Tips_PushMessage() => m_MessageTips.PushMessage();

    public void Tips_PopMessage() => m_MessageTips.PopMessage();

    private void UpdateFade()
    {
        if (_fading != eFade.NONE)
        {
            var target = _fading == eFade.OUT ? 1 : 0;
            if (_fadeNowTime < _fadeMaxTime)
            {
                _fadeAlpha = _fadeStart + ((target - _fadeStart) * _fadeNowTime / _fadeMaxTime);
                _fadeNowTime += Time.Delta;
            }
            else
            {
                _fadeAlpha = target;
                m_LoadingGroup.Node.Active &= _fading != eFade.IN;
                _fading = eFade.NONE;
            }
        }

        if (_fadeAlpha > 0 && Battle.AppGlobalParam.m_FadeExec)
        {
            if (!m_LoadingGroup.Node.Active)
            {
                m_LoadingGroup.Node.Active = true;
                m_Text_Loading.Node.Active = true;
            }

            m_LoadingGroup.Opacity = _fadeAlpha;
            if (_fading == eFade.IN)
            {
                m_Text_Loading.Node.Active = false;
            }
        }
    }
}
