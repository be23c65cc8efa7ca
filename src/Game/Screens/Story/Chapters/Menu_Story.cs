using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The home's story face. It shows one chapter at a time, up to the player's current one; flicks or buttons lead to the others. A newly
/// opened chapter is presented with an animation.
/// </summary>
[UsesAnimation("Home_Story", At = "View/Ctrl/menu_titl", Sets = "display_all")]
[UsesAnimation("Home_Story", At = "View/Ctrl/btn_nb", Sets = "display_all next back")]
public sealed class Menu_Story : Menu_CubeBase
{
    private const float OpeningSpeed = 0.4f;

    /// <summary>The parent of the chapter's page.</summary>
    public Node m_NodePrefb;

    /// <summary>The chapter's heading, and the buttons to the neighbouring ones.</summary>
    public Animator m_Title;

    public Animator m_Ways;
    public Label m_Text_NumLarge;
    public Label m_Text_Chapter;
    public Label m_Text_NumSmall;

    /// <summary>Covers the face and blocks taps until a chapter is in place.</summary>
    public Picture m_Mask;

    private readonly StartTimeMonitoring _startTimeMonitoring = new();
    private Menu_StoryChapter _page;
    private int _openMaxData = 1;
    private int _openMaxUser = 1;
    private bool _animStart;
    private bool _isNewOpen;

    public bool IsMask => m_Mask.TakesTaps;

    private static PlayerPrefsData Stored => AppPlayerPrefs.Data;

    public override void Setup()
    {
        if (!AssetBundleSystem.IsComplete())
        {
            return;
        }

        var progress = AppManager.UserData.m_T_STORY_BATTLE.m_Chapter;
        _startTimeMonitoring.Reset();
        _startTimeMonitoring.Collection(M_STORY_BATTLE_LIST.Instance.FindID(progress, 0)?.m_StartDatetime);
        _openMaxData = M_STORY_BATTLE_LIST.Instance.GetOpenMax();
        _openMaxUser = Math.Min(_openMaxData, progress);
        if (Stored.m_StoryChapter == 0 || Stored.m_StoryChapter > _openMaxUser)
        {
            Stored.m_StoryChapter = _openMaxUser;
        }

        _isNewOpen = TakeNewChapter();
        Scene_MenuCube.Instance.TagFind_SetActive("BATCH_STORY", _isNewOpen);
        SetMask(true);
        m_NodePrefb.DestroyChildren();
        _page = MakePage(Stored.m_StoryChapter, _isNewOpen);
    }

    public override void CurrentExec()
    {
        if (!AssetBundleSystem.IsComplete() || !_page.IsAlive())
        {
            return;
        }

        var isRebuilt = _startTimeMonitoring.Check();
        if (isRebuilt)
        {
            DisplayControl(false);
            Setup();
        }

        if (isRebuilt || !_animStart)
        {
            _animStart = true;
            _page.AnimStart();
            if (!_isNewOpen)
            {
                DisplayChapter(_page.GetChapter());
            }
        }
    }

    /// <summary>Blocks taps on the face and swipes of the cube while the chapters move.</summary>
    public void SetMask(bool enable)
    {
        if (m_Mask.TakesTaps == enable)
        {
            return;
        }

        m_Mask.TakesTaps = enable;
        if (enable)
        {
            AppManager.Instance.PushClickMask(this);
        }
        else
        {
            AppManager.Instance.PopClickMask(this);
        }

        Scene_MenuCube.Instance.SetDragStop(enable);
    }

    /// <summary>Shows the chapter's heading and unblocks the face.</summary>
    public void DisplayChapter(int chapter)
    {
        ShowHeading(chapter, m_Text_NumLarge, m_Text_NumSmall);
        m_Text_Chapter.Text = TitleOf(chapter);
        m_Ways.SetBool("next", chapter < _openMaxUser);
        m_Ways.SetBool("back", chapter > 1);
        DisplayControl(true);
        SetMask(false);
    }

    public void Click_Back()
    {
        if (_page.GetChapter() > 1)
        {
            AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
            ChangeChapter(_page.GetChapter() - 1, next: false, open: false);
        }
    }

    public void Click_Next()
    {
        if (_page.GetChapter() < _openMaxUser)
        {
            AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
            ChangeChapter(_page.GetChapter() + 1, next: true, open: false);
        }
    }

    /// <summary>Turns to the chapter that the player has just reached.</summary>
    public void Open_Next()
    {
        if (_page.GetChapter() == _openMaxUser)
        {
            SetMask(false);
        }
        else
        {
            ChangeChapter(_openMaxUser, next: true, open: true);
        }
    }

    public static string TitleOf(int chapter) => M_STORY_BATTLE_LIST.Instance.FindID(chapter, 0)?.GetTitle() ?? $"CHAPTER {chapter}";

    public static void ShowHeading(int chapter, Label large, Label small)
    {
        large.Text = chapter.ToString("D2", CultureInfo.InvariantCulture);
        small.Text = M_STORY_BATTLE_LIST.Instance.FindID(chapter, 0)?.GetChapterText() ?? $"CHAPTER {chapter}";
    }

    protected override void OnStep()
    {
        var home = Scene_MenuCube.Instance;
        if (!_page.IsAlive() || IsMask || !AppManager.Input.IsFlick || !home.IsMenuTab(Scene_MenuCube.eMenu.STORY))
        {
            return;
        }

        // The path leads upwards, so a flick down moves on.
        if (AppManager.Input.GetFlick == AppInput.eDirection.DOWN)
        {
            Click_Next();
        }
        else if (AppManager.Input.GetFlick == AppInput.eDirection.UP)
        {
            Click_Back();
        }
    }

    /// <summary>Returns true, once, when a chapter that the player had already reached has become available.</summary>
    private bool TakeNewChapter()
    {
        if (Stored.m_StoryOpenMax == _openMaxData)
        {
            return false;
        }

        var isNew = Stored.m_StoryOpenMax > 0 && Stored.m_StoryOpenMax < _openMaxUser;
        Stored.m_StoryOpenMax = _openMaxData;
        Stored.m_StoryChapter = isNew ? _openMaxUser : Stored.m_StoryChapter;
        AppPlayerPrefs.SaveData();
        return isNew;
    }

    private void DisplayControl(bool visible)
    {
        m_Title.SetBool("display_all", visible);
        m_Ways.SetBool("display_all", visible);
    }

    private void ChangeChapter(int chapter, bool next, bool open)
    {
        SetMask(true);
        DisplayControl(false);
        var speed = open ? OpeningSpeed : 1;
        _page.Scroll_Out(next, speed);
        _page = MakePage(chapter, open);
        _page.AnimStart();
        _page.Scroll_In(next, speed);
    }

    private Menu_StoryChapter MakePage(int chapter, bool open)
    {
        var node = AppManager.Resource.Scene_Prefab("UI_Menu_Story");
        Util.SetParentAndLayer(node, m_NodePrefb);
        var page = node.Get<Menu_StoryChapter>();
        page.Setup(this, chapter, open);
        return page;
    }
}
