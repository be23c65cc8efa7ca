using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Any scenario of the stories, and a film, without playing up to them.</summary>
public sealed class Scene_ScenarioCheck : SingletonSceneBase<Scene_ScenarioCheck>
{
    /// <summary>Whose skill the test film shows.</summary>
    private const int FilmedUnit = 10;

    private static readonly int[] Halves = [Scene_Scenario.WholeEpisode, Scene_Scenario.BeforeBattle, Scene_Scenario.AfterBattle];

    /// <summary>The story that was looked at last, also when the scene opens again.</summary>
    private static eType s_Type = eType.CROSSOVER;

    private static int s_Episode;
    private static int s_Half;

    public DevPanel m_Panel;
    public UnitFilm m_VideoPlayer;
    public Image_Change[] m_Tabs;

    private eStep m_Step = eStep.BOOT;
    private Node m_WindowNX5;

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
        switch (m_Step)
        {
            case eStep.BOOT:
                WaitFontTimer.Reset();
                m_VideoPlayer.Setup(FilmedUnit);
                m_Panel.Show(new DevPage("", EpisodeRows));
                m_Step = eStep.WINDOW;
                break;
            case eStep.WINDOW:
                m_PopupNode.DestroyChildren();
                m_Panel.Node.Active = s_Type == eType.OWN_STORY;
                foreach (var (number, tab) in m_Tabs.Index())
                {
                    tab.ChangeIndex(number + 1 == (int)s_Type ? 1 : 0);
                }

                m_Step = eStep.WAIT;
                break;
            case eStep.WAIT when s_Type == eType.CROSSOVER && !m_WindowNX5.IsAlive():
                m_WindowNX5 = PopupWindow(nameof(Menu_EpisodeNX5Window));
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
        if ((eType)type != s_Type)
        {
            s_Type = (eType)type;
            m_Step = eStep.WINDOW;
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
                Say("エピソード", "Episode"), () => s_Episode, episode => s_Episode = episode,
                [.. episodes.Select(row => $"{row.m_Chapter}-{row.m_Episode}")]),
            DevRow.Choice(
                Say("範囲", "Which part"), () => s_Half, half => s_Half = half,
                Say("全部", "All of it"), Say("バトル前", "Before the battle"), Say("バトル後", "After the battle")),
            DevRow.Press((Say("再生", "Tell it"), () => Scene_Scenario.SetScenarioEpisode(
                Scene_Scenario.OwnStory, episodes[s_Episode].m_Chapter, episodes[s_Episode].m_Episode, Halves[s_Half], AppManager.Instance.GetSceneName()))),
        ];
    }
}
