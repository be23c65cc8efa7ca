using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Shows the story of an episode, or its half before or after the battle, and then changes to the given scene.</summary>
public sealed partial class Scene_Scenario : SingletonSceneBase<Scene_Scenario>
{
    public const int BeforeBattle = 0;
    public const int AfterBattle = 1;
    public const int WholeEpisode = -1;

    private const string DefaultBackScene = nameof(AppManager.eScene.MenuCube);

    private static int _typeID;
    private static int _chapterID;
    private static int _episodeID;
    private static int _half = WholeEpisode;
    private static string _nextBackScene = DefaultBackScene;

    public UIEventWindow m_EventWindow;

    private string _backScene = DefaultBackScene;
    private SERVER_TASK_SCENARIO? _task;
    private bool _isGoingBack;

    /// <summary>Whether the current music continues in the battle that follows.</summary>
    public bool IsBGMSerial { get; set; }

    /// <summary>Path of the music for the battle that follows; null for the battle's own.</summary>
    public string? RegistBGMSerial { get; set; }

    /// <summary>Changes to the story scene and shows an episode.</summary>
    /// <param name="type"><see cref="SERVER_TASK_SCENARIO.OwnStory"/> or <see cref="SERVER_TASK_SCENARIO.Crossover"/>.</param>
    /// <param name="chapter">From 1.</param>
    /// <param name="half"><see cref="BeforeBattle"/>, <see cref="AfterBattle"/> or <see cref="WholeEpisode"/>.</param>
    /// <param name="backScene">The scene that follows; the home when empty.</param>
    public static void SetScenarioEpisode(int type, int chapter, int episode, int half, string backScene)
    {
        Prepare(type, chapter, episode, half, backScene);
        AppManager.Instance.ChangeScene(nameof(AppManager.eScene.Scenario), loadingInfo: true);
    }

    /// <summary>Sets the episode for the next story scene.</summary>
    public static void Prepare(int type, int chapter, int episode, int half, string backScene)
    {
        (_typeID, _chapterID, _episodeID, _half) = (type, chapter, episode, half);
        _nextBackScene = string.IsNullOrEmpty(backScene) ? DefaultBackScene : backScene;
    }

    /// <summary>The asset bundle with the pictures and sounds of the current story.</summary>
    public static string GetBandleName() =>
        _typeID == SERVER_TASK_SCENARIO.OwnStory ? AppConfig.ASSET_BUNDLE_SCENARIO_QM : AppConfig.ASSET_BUNDLE_SCENARIO_NX5;

    public bool IsBackMenuBattle() => _backScene == nameof(AppManager.eScene.Battle);

    public override bool InitScene()
    {
        if (!base.InitScene())
        {
            return false;
        }

        if (_task is null)
        {
            RequestPages();
            return false;
        }

        if (!AppManager.Server.IsTaskEnd())
        {
            return false;
        }

        AppManager.Audio.StopBGM();
        if (!_task.IsStateOK)
        {
            return false;
        }

        m_EventWindow.SetStoryScenario(PagesOf(_task.m_StoryScenario, _half));
        m_EventWindow.Enabled = true;
        return true;
    }

    /// <summary>The pages of an episode or one of its halves, in their original order.</summary>
    public static M_STORY_SCENARIO[] PagesOf(M_STORY_SCENARIO[] episode, int half) =>
        half == WholeEpisode ? episode : [.. episode.Where(page => page.m_Half == half)];

    /// <summary>Changes to the next scene; further calls do nothing.</summary>
    public void BackMenu()
    {
        if (_isGoingBack)
        {
            return;
        }

        _isGoingBack = true;
        if (IsBackMenuBattle())
        {
            AppManager.GameData.Battle.SceneBGMChange = !IsBGMSerial;
            AppManager.GameData.Battle.RegistSceneBGM = RegistBGMSerial;
            m_EventWindow.LetMusicFadeIntoBattle();
        }

        AppManager.Instance.ChangeScene(_backScene, loadingInfo: true);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        (_backScene, _nextBackScene) = (_nextBackScene, DefaultBackScene);
        m_EventWindow.Enabled = false;
    }

    private void RequestPages()
    {
        _task = new SERVER_TASK_SCENARIO();
        if (_chapterID == 0)
        {
            // No episode was set.
            BackMenu();
            return;
        }

        _task.ChapterEpsiode(_typeID, _chapterID, _episodeID);
        if (_typeID == SERVER_TASK_SCENARIO.Crossover)
        {
            new SERVER_TASK_EPISODENX5_TITLE(_chapterID).Request();
        }

        _chapterID = 0;
    }
}
