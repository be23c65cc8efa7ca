using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>The story's windows.</content>
public sealed partial class Scene_MenuCube
{
    [Jump("EpisodeWindow_QM")]
    public void PopEpisodeWindow_QM(JumpWords words) => PopEpisodeWindow_QM(words.Number(0, 1), words.Number(1, 1));

    /// <summary>Nothing opens for an episode that isn't written.</summary>
    public void PopEpisodeWindow_QM(int chapter, int episode)
    {
        if (episode > 0 && M_STORY_BATTLE_LIST.Instance.FindID(chapter, episode) is not null)
        {
            PopupCreate<Menu_EpisodeWindow>().Setup(chapter, episode);
        }
    }

    /// <summary>Opens above the list of special content, where closing it leads back to.</summary>
    [Jump("EpisodeWindow_NX5")]
    public void PopEpisodeWindow_NX5()
    {
        PopupCreate<Menu_SpecialWindow>();
        PopupCreate<Menu_EpisodeNX5Window>();
    }

    /// <summary>Tells which kinds of units are strong against which.</summary>
    public void PopFeatureDiagramWindow() => PopSelected("Menu_FeatureDiagramWindow");
}
