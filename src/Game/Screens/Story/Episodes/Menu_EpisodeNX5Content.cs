using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A chapter of the crossover story, or its battle.</summary>
public sealed class Menu_EpisodeNX5Content : Component
{
    private const string WayBack = "Pop:EpisodeWindow_NX5";

    /// <summary>Shows whether the chapter has been read.</summary>
    public Image_Change _imageChangePlate;

    public Label _subTitleText;
    public Node _episodeNode;
    public Node _battleEpisodeNode;

    /// <summary>Shown when the battle has been won.</summary>
    public Node _durnGetIcon;

    private int _chapterNo;
    private int _episodeNo;

    public void Setup(M_STORY_SCENARIO chapter, bool isClear, bool isEpisode)
    {
        (_chapterNo, _episodeNo) = (chapter.m_Chapter, chapter.m_Episode);
        _subTitleText.Text = TextFormat.Fill(chapter.GetText());
        _imageChangePlate.ChangeIndex(isClear ? 0 : 1);
        _episodeNode.Active = isEpisode;
        _battleEpisodeNode.Active = !isEpisode && Scene_MenuCube.IsInstance;
        _durnGetIcon.Active = isClear;
    }

    public void ClickEpisodeStart()
    {
        if (Scene_MenuCube.IsInstance)
        {
            Scene_MenuCube.Instance.PushBootMenu(WayBack);
        }

        Scene_Scenario.SetScenarioEpisode(
            SERVER_TASK_SCENARIO.Crossover, _chapterNo, _episodeNo, Scene_Scenario.WholeEpisode, AppManager.Instance.GetSceneName());
    }

    public void ClickBattleStart() => Scene_MenuCube.Instance.FuncBattleStart(eBattleType.EVENT_DURN, WayBack);
}
