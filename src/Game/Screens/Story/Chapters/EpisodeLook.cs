using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>How an episode's button looks, or which change it animates. The numbers are those of its animation.</summary>
public enum eEpisodeLook
{
    Later = 0,
    NextAfterClear = 1,
    Locked = 2,
    NewlyOpen = 3,
    Open = 4,
    NewlyComplete = 5,
    Complete = 6,
    NewlyCleared = 7,
    Cleared = 8,
    ClearedNowComplete = 9,
}

/// <summary>Compares a chapter's progress with what was shown last, so that only new progress is animated.</summary>
public static class ChapterLook
{
    /// <param name="states">The episodes' states, each a <see cref="T_STORY_BATTLE.eState"/>.</param>
    /// <param name="shown">The states that the player saw last.</param>
    /// <param name="hasPoints">Whether an episode, counted from 1, has story points.</param>
    public static eEpisodeLook[] Of(int[] states, int[] shown, Func<int, bool> hasPoints)
    {
        var looks = new eEpisodeLook[states.Length];
        var next = Array.FindIndex(states, state => state < (int)T_STORY_BATTLE.eState.CLEAR);
        for (var i = 0; i < (next < 0 ? states.Length : next); i++)
        {
            looks[i] = OfCleared((T_STORY_BATTLE.eState)states[i], (T_STORY_BATTLE.eState)shown.ElementAtOrDefault(i));
        }

        if (next >= 0)
        {
            looks[next] = HasNewClear(looks) ? eEpisodeLook.NextAfterClear
                : states[next] == (int)T_STORY_BATTLE.eState.LOCK ? hasPoints(next + 1) ? eEpisodeLook.Locked : eEpisodeLook.Open
                : states[next] == shown.ElementAtOrDefault(next) ? eEpisodeLook.Open
                : eEpisodeLook.NewlyOpen;
        }

        return looks;
    }

    public static bool HasNewClear(eEpisodeLook[] looks) =>
        looks.Any(look => look is eEpisodeLook.NewlyCleared or eEpisodeLook.NewlyComplete);

    /// <summary>Whether the animation starts only after the page's own has finished.</summary>
    public static bool Waits(eEpisodeLook look) => look
        is eEpisodeLook.NextAfterClear or eEpisodeLook.NewlyOpen or eEpisodeLook.NewlyComplete or eEpisodeLook.ClearedNowComplete;

    private static eEpisodeLook OfCleared(T_STORY_BATTLE.eState state, T_STORY_BATTLE.eState shown) => (state, shown) switch
    {
        (T_STORY_BATTLE.eState.CLEAR, T_STORY_BATTLE.eState.CLEAR) => eEpisodeLook.Cleared,
        (T_STORY_BATTLE.eState.CLEAR, _) => eEpisodeLook.NewlyCleared,
        (_, T_STORY_BATTLE.eState.COMPLETE) => eEpisodeLook.Complete,
        (_, T_STORY_BATTLE.eState.CLEAR) => eEpisodeLook.ClearedNowComplete,
        _ => eEpisodeLook.NewlyComplete,
    };
}
