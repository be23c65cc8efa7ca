using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// A chapter as a path with a place for each episode. It animates progress made since it was last shown, and an opening if the chapter is
/// new.
/// </summary>
[UsesAnimation("UI_Menu_Story", At = "root", Sets = "open open_wait start", States = "normal fade")]
public sealed class Menu_StoryChapter : Component
{
    /// <summary>For chapters without a picture.</summary>
    private const string FirstView = "way_1";

    private const float ReadCleared = 2;
    private const float ReadComplete = 4;

    /// <summary>The progress shown last; static, to survive a battle.</summary>
    private static T_STORY_BATTLE? _shownProgress;

    public Animator m_Root;

    /// <summary>The path's picture, and its drawing before it is coloured.</summary>
    public Picture[] m_Views = [];

    /// <summary>Of a longer chapter, these are the places up to the player's next episode.</summary>
    public Story_Place[] m_Places = [];

    public StoryHare m_Hare;

    /// <summary>Shows new players where the story begins.</summary>
    public Node m_First;

    /// <summary>The heading of a newly opened chapter.</summary>
    public Label m_Text_NumLarge;

    public Label m_Text_NumSmall;
    public TextFxWrapper m_Text_Chapter;
    public Node SE_slideChapter;

    private Menu_Story _menuStory;
    private int _chapter;

    /// <summary>Number of episodes before the first place.</summary>
    private int _before;

    private T_STORY_BATTLE? _progress;
    private bool _hasWaiting;
    private float _autoNextTime;
    private bool _isOpen;
    private bool _isAnimStarted;
    private bool _isScrolling;
    private bool _isLeaving;
    private double _scrollTimer;
    private float _scrollTimerSpeed;
    private float _posFrom;
    private float _posTo;

    private bool IsRootAtRest => m_Root.State() is { Name: "normal" or "fade", IsOver: true };

    /// <param name="open">Whether the chapter has just opened.</param>
    public void Setup(Menu_Story face, int chapter, bool open)
    {
        (_menuStory, _chapter, _isOpen) = (face, chapter, open);
        var view = AppManager.Resource.LoadScenarioSprite_QM(M_STORY_BATTLE_LIST.Instance.FindID(chapter, 0)?.m_BG ?? "")
            ?? AppManager.Resource.LoadScenarioSprite_QM(FirstView);
        Array.ForEach(m_Views, picture => picture.Sprite = view);
        SetupPlaces();
        if (chapter == AppManager.UserData.m_T_STORY_BATTLE.m_Chapter)
        {
            _progress = AppManager.UserData.m_T_STORY_BATTLE;
        }
        else
        {
            var progress = new SERVER_TASK_T_STORY_BATTLE();
            progress.RequestChapter(chapter);
            AppManager.Server.Ask(this, progress, answer => _progress = answer.m_T_STORY_BATTLE);
        }

        if (AppPlayerPrefs.Data.m_StoryChapter != chapter)
        {
            AppPlayerPrefs.Data.m_StoryChapter = chapter;
            AppPlayerPrefs.SaveData();
        }
    }

    public int GetChapter() => _chapter;

    /// <summary>Call when the page is visible, to start its animations.</summary>
    public void AnimStart() => _isAnimStarted = true;

    /// <summary>Scrolls the page out for another chapter, and destroys it.</summary>
    public void Scroll_Out(bool next, float speed)
    {
        _isLeaving = true;
        Scroll(0, next ? -Node.Size.Y : Node.Size.Y, speed);
    }

    public void Scroll_In(bool next, float speed) => Scroll(next ? Node.Size.Y : -Node.Size.Y, 0, speed);

    /// <param name="episode">The number of its place, from 1.</param>
    public void Click_Btn(int episode)
    {
        if (m_Places[episode - 1].IsReached)
        {
            Scene_MenuCube.Instance.PopEpisodeWindow_QM(_chapter, _before + episode);
        }
        else
        {
            Scene_MenuCube.Instance.PopMessage(Menu_MessagePopup.eMode.OK_TAP, M_MESSAGE_MULTI_DICT.GetText("mesStory_Later"));
        }
    }

    /// <summary>Shows the whole episode again.</summary>
    public void Click_Story(int episode)
    {
        Scene_MenuCube.Instance.PushBootMenu("");
        Scene_Scenario.SetScenarioEpisode(SERVER_TASK_SCENARIO.OwnStory, _chapter, _before + episode, Scene_Scenario.WholeEpisode, "");
    }

    protected override void OnStep()
    {
        if (!_isAnimStarted)
        {
            return;
        }

        if (_progress is not null)
        {
            ShowProgress(_progress);
            _progress = null;
        }
        else if (_hasWaiting && IsRootAtRest)
        {
            _hasWaiting = false;
            Array.ForEach(m_Places, place => place.Go());
            m_Hare.Go();
        }

        if (_autoNextTime > 0)
        {
            _autoNextTime -= AppManager.DeltaTime;
            if (_autoNextTime <= 0)
            {
                _menuStory.Open_Next();
            }
        }

        if (_isScrolling)
        {
            ExecScroll();
        }
        else if (_isOpen)
        {
            ExecOpening();
        }
    }

    private void SetupPlaces()
    {
        var pictures = AppManager.Resource.LoadStoryEpisodes(_chapter);
        for (var i = 0; i < m_Places.Length; i++)
        {
            var number = _before + i + 1;
            var picture = pictures.ElementAtOrDefault((number - 1) % Math.Max(1, pictures.Length));
            m_Places[i].Setup(picture, number, M_STORY_BATTLE_LIST.Instance.FindID(_chapter, number));
        }
    }

    private void ShowProgress(T_STORY_BATTLE progress)
    {
        var states = progress.m_EpisodeStateArray;
        _before = Math.Max(0, progress.GetProgressEpisode() - m_Places.Length);
        if (_before > 0)
        {
            SetupPlaces();
        }

        var shown = _shownProgress?.m_Chapter == progress.m_Chapter ? _shownProgress.m_EpisodeStateArray : states;
        _shownProgress = progress.Clone();
        var looks = ChapterLook.Of(
            states, shown, episode => M_STORY_BATTLE_LIST.Instance.FindID(_chapter, episode) is { m_StoryPoint: not 0 });
        for (var i = 0; i < m_Places.Length; i++)
        {
            var isThere = _before + i < looks.Length;
            m_Places[i].Node.Active = isThere;
            if (isThere)
            {
                m_Places[i].SetLook(looks[_before + i]);
            }
        }

        _hasWaiting = true;
        PlaceHare(progress, looks);
        if (progress.IsClear && ChapterLook.HasNewClear(looks) && _chapter < AppManager.UserData.m_T_STORY_BATTLE.m_Chapter)
        {
            _autoNextTime = states[^1] == (int)T_STORY_BATTLE.eState.CLEAR ? ReadCleared : ReadComplete;
            _menuStory.SetMask(true);
        }

        if (_isOpen)
        {
            Menu_Story.ShowHeading(_chapter, m_Text_NumLarge, m_Text_NumSmall);
            m_Text_Chapter.SetText(Menu_Story.TitleOf(_chapter));
            SE_slideChapter.Active = true;
        }

        m_Root.SetBool("open", _isOpen);
        m_Root.SetBool("open_wait", _isOpen);
        m_Root.SetBool("start", true);
    }

    /// <summary>Puts the hare at the player's next episode; after a clear it hops there from the previous one.</summary>
    private void PlaceHare(T_STORY_BATTLE progress, eEpisodeLook[] looks)
    {
        var next = Math.Max(progress.GetProgressEpisode() - _before, 1) - 1;
        var comes = looks.ElementAtOrDefault(_before + next) == eEpisodeLook.NextAfterClear && next > 0;
        m_Hare.Setup(m_Places[comes ? next - 1 : next].Node, m_Places[next].Node);
        m_First.Active = _chapter == 1 && next == 0;
    }

    private void Scroll(float from, float to, float speed)
    {
        (_isScrolling, _scrollTimer, _scrollTimerSpeed, _posFrom, _posTo) = (true, Time.Now, speed, from, to);
        Place(from);
    }

    private void Place(float y) => Node.LocalPosition = Node.LocalPosition with { Y = y };

    private void ExecScroll()
    {
        var t = Time.Since(_scrollTimer) * _scrollTimerSpeed * 2;
        if (t < 1)
        {
            Place(_posFrom + (Util.easeInOutQuad(t, 0, 1, 1) * (_posTo - _posFrom)));
            return;
        }

        if (_isLeaving)
        {
            Node.Destroy();
            return;
        }

        Place(_posTo);
        _isScrolling = false;
        if (!_isOpen)
        {
            _menuStory.DisplayChapter(_chapter);
        }
    }

    private void ExecOpening()
    {
        if (m_Root.GetBool("open_wait"))
        {
            m_Root.SetBool("open_wait", false);
        }
        else if (IsRootAtRest)
        {
            _isOpen = false;
            SE_slideChapter.Active = false;
            _menuStory.DisplayChapter(_chapter);
            Scene_MenuCube.Instance.TagFind_SetActive("BATCH_STORY", false);
            RequestStoreReview.Request(RequestStoreReview.eCheckType.STORY_CHAPTER_CLEAR);
        }
    }
}
