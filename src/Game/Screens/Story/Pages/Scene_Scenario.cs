using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Tells an episode, or the half of it before or after its battle, and then leads on to where it was told to.</summary>
public sealed class Scene_Scenario : SingletonSceneBase<Scene_Scenario>
{
    public const int OwnStory = 0;
    public const int Crossover = 1;

    public const int BeforeBattle = 0;
    public const int AfterBattle = 1;
    public const int WholeEpisode = -1;

    private const string s_BackSceneDef = nameof(AppManager.eScene.MenuCube);

    private static int s_TypeID;
    private static int s_ChapterID;
    private static int s_EpisodeID;
    private static int s_Half = WholeEpisode;
    private static string s_BackScene = s_BackSceneDef;

    public UIEventWindow m_EventWindow;

    private string m_BackScene = s_BackSceneDef;
    private SERVER_TASK_SCENARIO m_Task;
    private bool m_bBackMenu;

    /// <summary>The music that plays is to go on in the battle that follows.</summary>
    public bool IsBGMSerial { get; set; }

    /// <summary>Path of the music for the battle that follows; none for its own.</summary>
    public string RegistBGMSerial { get; set; }

    /// <summary>Goes to the story and tells an episode there.</summary>
    /// <param name="type"><see cref="OwnStory"/> or <see cref="Crossover"/>.</param>
    /// <param name="chapter">From 1.</param>
    /// <param name="half"><see cref="BeforeBattle"/>, <see cref="AfterBattle"/> or <see cref="WholeEpisode"/>.</param>
    /// <param name="backScene">Where it leads; the home when empty.</param>
    public static void SetScenarioEpisode(int type, int chapter, int episode, int half, string backScene)
    {
        Prepare(type, chapter, episode, half, backScene);
        AppManager.Instance.ChangeScene(nameof(AppManager.eScene.Scenario), loadingInfo: true);
    }

    /// <summary>Says what the next scene of this kind tells.</summary>
    public static void Prepare(int type, int chapter, int episode, int half, string backScene)
    {
        (s_TypeID, s_ChapterID, s_EpisodeID, s_Half) = (type, chapter, episode, half);
        s_BackScene = string.IsNullOrEmpty(backScene) ? s_BackSceneDef : backScene;
    }

    /// <summary>Holds the pictures and sounds of the story that is told.</summary>
    public static string GetBandleName() =>
        s_TypeID == OwnStory ? AppConfig.ASSET_BUNDLE_SCENARIO_QM : AppConfig.ASSET_BUNDLE_SCENARIO_NX5;

    public bool IsBackMenuBattle() => m_BackScene == nameof(AppManager.eScene.Battle);

    public override bool InitScene()
    {
        if (!base.InitScene())
        {
            return false;
        }

        if (m_Task is null)
        {
            RequestPages();
            return false;
        }

        if (!AppManager.Server.IsTaskEnd())
        {
            return false;
        }

        AppManager.Audio.StopBGM();
        if (!m_Task.IsStateOK)
        {
            return false;
        }

        m_EventWindow.SetStoryScenario(PagesOf(m_Task.m_StoryScenario, s_Half));
        m_EventWindow.Enabled = true;
        return true;
    }

    /// <summary>In the order of the answer.</summary>
    public static M_STORY_SCENARIO[] PagesOf(M_STORY_SCENARIO[] episode, int half) =>
        half == WholeEpisode ? episode : [.. episode.Where(page => page.m_Half == half)];

    /// <summary>Leads on, once.</summary>
    public void BackMenu()
    {
        if (m_bBackMenu)
        {
            return;
        }

        m_bBackMenu = true;
        if (IsBackMenuBattle())
        {
            AppManager.GameData.Battle.SceneBGMChange = !IsBGMSerial;
            AppManager.GameData.Battle.RegistSceneBGM = RegistBGMSerial;
        }

        AppManager.Instance.ChangeScene(m_BackScene, loadingInfo: true);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        (m_BackScene, s_BackScene) = (s_BackScene, s_BackSceneDef);
        m_EventWindow.Enabled = false;
    }

    private void RequestPages()
    {
        m_Task = new SERVER_TASK_SCENARIO();
        if (s_ChapterID == 0)
        {
            // Nobody said what to tell.
            BackMenu();
            return;
        }

        m_Task.ChapterEpsiode(s_TypeID, s_ChapterID, s_EpisodeID);
        if (s_TypeID == Crossover)
        {
            new SERVER_TASK_EPISODENX5_TITLE(s_ChapterID).Request();
        }

        s_ChapterID = 0;
    }
}
