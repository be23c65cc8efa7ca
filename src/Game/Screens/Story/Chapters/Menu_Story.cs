using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The home's story face: one chapter at a time, as far as the player has come. A flick or the buttons lead to the others; a chapter that has
/// just opened presents itself.
/// </summary>
[UsesAnimation("Home_Story", At = "View/Ctrl/menu_titl", Sets = "display_all")]
[UsesAnimation("Home_Story", At = "View/Ctrl/btn_nb", Sets = "display_all next back")]
public sealed class Menu_Story : Menu_CubeBase
{
    private const float OpeningSpeed = 0.4f;

    /// <summary>Holds the chapter's page.</summary>
    public Node m_NodePrefb;

    /// <summary>Which chapter it is, and the ways to its neighbours.</summary>
    public Animator m_Title;

    public Animator m_Ways;
    public Label m_Text_NumLarge;
    public Label m_Text_Chapter;
    public Label m_Text_NumSmall;

    /// <summary>Lies over the face and takes its taps until a chapter stands.</summary>
    public Picture m_Mask;

    private readonly StartTimeMonitoring m_StartTimeMonitoring = new();
    private Menu_StoryChapter m_Page;
    private int m_OpenMax_Data = 1;
    private int m_OpenMax_User = 1;
    private bool m_AnimStart;
    private bool m_New_open;

    public bool IsMask => m_Mask.TakesTaps;

    private static PlayerPrefsData Stored => AppPlayerPrefs.Data;

    public override void Setup()
    {
        if (!AssetBundleSystem.IsComplete())
        {
            return;
        }

        var progress = AppManager.UserData.m_T_STORY_BATTLE.m_Chapter;
        m_StartTimeMonitoring.Reset();
        m_StartTimeMonitoring.Collection(M_STORY_BATTLE_LIST.Instance.FindID(progress, 0)?.m_StartDatetime);
        m_OpenMax_Data = M_STORY_BATTLE_LIST.Instance.GetOpenMax();
        m_OpenMax_User = Math.Min(m_OpenMax_Data, progress);
        if (Stored.m_StoryChapter == 0 || Stored.m_StoryChapter > m_OpenMax_User)
        {
            Stored.m_StoryChapter = m_OpenMax_User;
        }

        m_New_open = TakeNewChapter();
        Scene_MenuCube.Instance.TagFind_SetActive("BATCH_STORY", m_New_open);
        SetMask(true);
        m_NodePrefb.DestroyChildren();
        m_Page = MakePage(Stored.m_StoryChapter, m_New_open);
    }

    public override void CurrentExec()
    {
        if (!AssetBundleSystem.IsComplete() || !m_Page.IsAlive())
        {
            return;
        }

        var isRebuilt = m_StartTimeMonitoring.Check();
        if (isRebuilt)
        {
            DisplayControl(false);
            Setup();
        }

        if (isRebuilt || !m_AnimStart)
        {
            m_AnimStart = true;
            m_Page.AnimStart();
            if (!m_New_open)
            {
                DisplayChapter(m_Page.GetChapter());
            }
        }
    }

    /// <summary>Keeps taps from the face, and the cube from turning, until a chapter stands.</summary>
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

    /// <summary>Says which chapter stands there, and gives the face back to the player.</summary>
    public void DisplayChapter(int chapter)
    {
        ShowHeading(chapter, m_Text_NumLarge, m_Text_NumSmall);
        m_Text_Chapter.Text = TitleOf(chapter);
        m_Ways.SetBool("next", chapter < m_OpenMax_User);
        m_Ways.SetBool("back", chapter > 1);
        DisplayControl(true);
        SetMask(false);
    }

    public void Click_Back()
    {
        if (m_Page.GetChapter() > 1)
        {
            AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
            ChangeChapter(m_Page.GetChapter() - 1, next: false, open: false);
        }
    }

    public void Click_Next()
    {
        if (m_Page.GetChapter() < m_OpenMax_User)
        {
            AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
            ChangeChapter(m_Page.GetChapter() + 1, next: true, open: false);
        }
    }

    /// <summary>Leads to the chapter that the player has just reached.</summary>
    public void Open_Next()
    {
        if (m_Page.GetChapter() == m_OpenMax_User)
        {
            SetMask(false);
        }
        else
        {
            ChangeChapter(m_OpenMax_User, next: true, open: true);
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
        if (!m_Page.IsAlive() || IsMask || !AppManager.Input.IsFlick || !home.IsMenuTab(Scene_MenuCube.eMenu.STORY))
        {
            return;
        }

        // The way leads up, so it is pulled down to go on.
        if (AppManager.Input.GetFlick == AppInput.eDirection.DOWN)
        {
            Click_Next();
        }
        else if (AppManager.Input.GetFlick == AppInput.eDirection.UP)
        {
            Click_Back();
        }
    }

    /// <summary>Whether a chapter has opened that the player had reached before; it is told only once.</summary>
    private bool TakeNewChapter()
    {
        if (Stored.m_StoryOpenMax == m_OpenMax_Data)
        {
            return false;
        }

        var isNew = Stored.m_StoryOpenMax > 0 && Stored.m_StoryOpenMax < m_OpenMax_User;
        Stored.m_StoryOpenMax = m_OpenMax_Data;
        Stored.m_StoryChapter = isNew ? m_OpenMax_User : Stored.m_StoryChapter;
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
        m_Page.Scroll_Out(next, speed);
        m_Page = MakePage(chapter, open);
        m_Page.AnimStart();
        m_Page.Scroll_In(next, speed);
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
