using System.Collections;
using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Shows the pages of a story, each with a picture above and an animated text below. Taps skip ahead and turn pages; buttons lead to the
/// previous or next page, or out of the story.
/// </summary>
public sealed partial class UIEventWindow : Component, IScenarioStage
{
    /// <summary>Its opacity applies to the whole window.</summary>
    public Group basePanel;

    public TextFX textFX;

    public StoryCast m_Cast;

    /// <summary>Tags put before each page's text, to style it for this window.</summary>
    public string m_FrontTag = "";

    /// <summary>Blinks while the page waits for a tap.</summary>
    public Node tapSprite;

    /// <summary>Leaves the story.</summary>
    public Node skipBtn;

    public Node prevBtn;
    public Node nextBtn;

    /// <summary>Replaces the next button on the last page.</summary>
    public Node closeBtn;

    /// <summary>The page number, such as 3/12.</summary>
    public Label pageTextBox;

    private M_STORY_SCENARIO[] _storyScenario = [];
    private int _scenarioNo;
    private bool _isPrevMode;
    private eButton _pressedButtons;
    private float _alpha;

    /// <summary>The buttons pressed while a page was shown.</summary>
    [Flags]
    private enum eButton
    {
        None = 0,
        Close = 1,
        Prev = 2,
        Next = 4,
    }

    public bool clicked { get; set; }

    public bool disableSkip { get; set; }

    public bool waitForClick { get; set; }

    public void SetStoryScenario(M_STORY_SCENARIO[] pages) => _storyScenario = pages;

    /// <summary>Whether the last page has been left.</summary>
    public bool IsScenarioEnd() => _scenarioNo >= _storyScenario.Length;

    public void OnClickPrev() => Turn(eButton.Prev);

    public void OnClickNext() => Turn(eButton.Next);

    /// <summary>Ends the last page.</summary>
    public void OnClickClose()
    {
        textFX.Stop();
        _pressedButtons |= eButton.Next;
    }

    /// <summary>Leaves the story.</summary>
    public void OnClickSkip()
    {
        textFX.Stop();
        _pressedButtons |= eButton.Close;
        Scene_Scenario.Instance.BackMenu();
    }

    protected override void OnCreate()
    {
        tapSprite.Active = false;
        textFX.Stage = this;
    }

    protected override void OnStart()
    {
        TakeButtons();
        Run(PlayPages());
    }

    protected override void OnStep()
    {
        var waitsForTap = waitForClick && !textFX.IsPlaying();
        if (waitsForTap != tapSprite.Active)
        {
            tapSprite.Active = waitsForTap;
            tapSprite.Get<FadeBlink_Script>().ReStart();
        }

        StepAutoClick(waitsForTap);
        clicked |= waitForClick && AppManager.Input.IsTouch;
    }

    protected override void OnLateStep()
    {
        textFX.alpha = basePanel.Opacity * _alpha;
        UpdateAlpha();
    }

    /// <summary>Whether two names mean the same picture or music: those in texts have lost their capitals.</summary>
    private static bool IsSame(string name, string other) => name.Equals(other, StringComparison.OrdinalIgnoreCase);

    private void Turn(eButton button)
    {
        textFX.Skip();
        textFX.Stop();
        _pressedButtons |= button;
    }

    private IEnumerator PlayPages()
    {
        while (!IsScenarioEnd())
        {
            yield return PlayPage(_storyScenario[_scenarioNo]);
            if (_pressedButtons.HasFlag(eButton.Close))
            {
                yield break;
            }

            _isPrevMode = _pressedButtons.HasFlag(eButton.Prev);
            _scenarioNo = _isPrevMode ? Math.Max(_scenarioNo - 1, 0) : _scenarioNo + 1;
            AppManager.Audio.PlaySE(Util.LoadAudioClip("Sound/SE/SE_page"));
            yield return null;
        }

        Scene_Scenario.Instance.BackMenu();
    }

    private IEnumerator PlayPage(M_STORY_SCENARIO page)
    {
        _pressedButtons = eButton.None;
        (disableSkip, waitForClick) = (false, true);
        ChangeBGScale(1, ZoomBack);
        ShowPageNumber();
        textFX.Stop();
        LoadBG(page.m_BG);
        if (_isPrevMode && !IsCtrlBgm(_scenarioNo))
        {
            CtrlBgmData(_scenarioNo);
        }

        yield return Wait.While(AssetBundleSystem.IsBusy);
        textFX.CommandText = m_FrontTag + page.GetText();
        textFX.CreateSprites();
        var picture = page.m_BG.Length > 0 ? page.m_BG : DefaultBg;
        if (!IsSame(_currentBGNo, picture))
        {
            StopZoom();
            SetBG(picture);
        }

        m_Cast.Show(textFX.Cast);
        _alpha = 1;
        yield return Wait.Until(() => basePanel.Opacity >= 1 && Scene_Scenario.Instance.IsStepExec);

        // The next pages go on with this music, also for readers in a hurry.
        if (page.m_BGM.Length > 0 && !_pressedButtons.HasFlag(eButton.Close))
        {
            PlayBGM(page.m_BGM, 0, record: true);
        }

        // A button pressed in the meantime has already turned the page.
        if (_pressedButtons == eButton.None)
        {
            textFX.Play();
            yield return textFX.WaitForFinish();
        }

        FadeSE();
        StopZoom();
    }

    private void ShowPageNumber()
    {
        pageTextBox.Text = string.Create(CultureInfo.InvariantCulture, $"{_scenarioNo + 1}/{_storyScenario.Length}");
        Util.SetBtnEnable(prevBtn, _scenarioNo > 0);
        var isLast = _scenarioNo + 1 >= _storyScenario.Length;
        closeBtn.Active = _hasNext && isLast;
        nextBtn.Active = _hasNext && !isLast;
    }
}
