using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The chapters of the crossover story that the player has reached, with the battle as the last one.</summary>
public sealed class Menu_EpisodeNX5Window : Menu_PopupWindowBase
{
    /// <summary>The list's scroll position when the window was last closed.</summary>
    private static float _saveScrollPosition;

    /// <summary>Shows the next chapter's picture.</summary>
    public Picture _illust;

    public ShortList _content;
    public ScrollView _scrollRect;

    /// <summary>The chapters to show, whether each has been read, and whether it is a story to read; the last one is a battle.</summary>
    public static IEnumerable<(int Chapter, bool IsClear, bool IsEpisode)> Chapters(int read, int count) =>
        Enumerable.Range(1, Math.Clamp(read + 1, 0, count)).Select(chapter => (chapter, chapter <= read, chapter < count));

    protected override void OnStart() => Ask(new SERVER_TASK_EPISODENX5_TITLE(), Show);

    protected override void OnDestroy() => _saveScrollPosition = _scrollRect.VerticalPosition;

    private void Show(SERVER_TASK_EPISODENX5_TITLE answer)
    {
        if (answer.ProgressStoryScenario().m_BG is { Length: > 0 } next)
        {
            _illust.Sprite = AppManager.Resource.LoadScenarioSprite_NX5(next) ?? _illust.Sprite;
        }

        _content.Fill(
            Chapters(answer.m_StoryData?.m_Chapter ?? 0, answer.m_StoryChapterMax),
            (Menu_EpisodeNX5Content row, (int Chapter, bool IsClear, bool IsEpisode) state) =>
                row.Setup(answer.GetStoryScenario(state.Chapter), state.IsClear, state.IsEpisode));

        // The list only has its height after the layout.
        After(0, () => _scrollRect.VerticalPosition = _saveScrollPosition);
    }
}
