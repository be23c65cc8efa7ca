using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Plays any scenario of the stories, and a film, without having to reach them in the game.</summary>
public sealed class Scene_ScenarioCheck : SingletonSceneBase<Scene_ScenarioCheck>
{
    /// <summary>The unit whose skill the test film shows.</summary>
    private const int FilmedUnit = 10;

    private static readonly int[] Halves = [Scene_Scenario.WholeEpisode, Scene_Scenario.BeforeBattle, Scene_Scenario.AfterBattle];

    /// <summary>The story viewed last; kept when the scene opens again.</summary>
    private static eType _type = eType.CROSSOVER;

    private static int _episode;
    private static int _half;

    public DevPanel m_Panel;
    public UnitFilm m_VideoPlayer;
    public Image_Change[] m_Tabs;

    private eStep _step = eStep.BOOT;
    private Node? _windowNX5;

    public enum eType
    {
        CROSSOVER = 1,
        OWN_STORY = 2,
    }

    public enum eStep
    {
        BOOT = 0,
        WINDOW = 4,
        WAIT = 5,
    }

    public override bool InitScene() => base.InitScene() && AppManager.Server.IsTaskEnd();

    public override void ExecScene()
    {
        switch (_step)
        {
            case eStep.BOOT:
                WaitFontTimer.Reset();
                m_VideoPlayer.Setup(FilmedUnit);
                m_Panel.Show(new DevPage("", EpisodeRows));
                _step = eStep.WINDOW;
                break;
            case eStep.WINDOW:
                m_PopupNode.DestroyChildren();
                m_Panel.Node.Active = _type == eType.OWN_STORY;
                foreach (var (number, tab) in m_Tabs.Index())
                {
                    tab.ChangeIndex(number + 1 == (int)_type ? 1 : 0);
                }

                _step = eStep.WAIT;
                break;
            case eStep.WAIT when _type == eType.CROSSOVER && !_windowNX5.IsAlive():
                _windowNX5 = PopupWindow(nameof(Menu_EpisodeNX5Window));

                // The back key leaves the scene: if it closed the list, that would only open again.
                AppManager.Instance.PopAndroidBackFunc(_windowNX5);
                break;
        }
    }

    public override bool AndroidBack()
    {
        Click_BackScene();
        return true;
    }

    public void Click_TabType(int type)
    {
        if ((eType)type != _type)
        {
            _type = (eType)type;
            _step = eStep.WINDOW;
        }
    }

    public void Click_BackScene() => AppManager.Instance.ChangeScene(nameof(AppManager.eScene.MenuCube), loadingInfo: true);

    private static string Say(string japanese, string english) => RecordContext.Localized(japanese, english);

    private static IEnumerable<DevRow> EpisodeRows()
    {
        var episodes = M_STORY_BATTLE_LIST.Instance.GetList().Where(row => row.m_Episode > 0).ToList();
        return
        [
            DevRow.Choice(
                Say("エピソード", "Episode"), () => _episode, episode => _episode = episode,
                [.. episodes.Select(row => $"{row.m_Chapter}-{row.m_Episode}")]),
            DevRow.Choice(
                Say("範囲", "Which part"), () => _half, half => _half = half,
                Say("全部", "All of it"), Say("バトル前", "Before the battle"), Say("バトル後", "After the battle")),
            DevRow.Press((Say("再生", "Tell it"), () => Scene_Scenario.SetScenarioEpisode(
                SERVER_TASK_SCENARIO.OwnStory, episodes[_episode].m_Chapter, episodes[_episode].m_Episode, Halves[_half],
                AppManager.Instance.GetSceneName()))),
        ];
    }
}
