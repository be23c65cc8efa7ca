using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// After a success players may be asked, once, what they think of the game. A success only leaves its reason here, so that the question
/// never disturbs: the home asks when nothing else is going on.
/// </summary>
public static class RequestStoreReview
{
    private static eCheckType _checkType;

    public enum eCheckType
    {
        NONE = 0,

        /// <summary>Several arena battles were won in a row.</summary>
        ARENA_BATTLE_CONTINUOUS = 1,
        ARENA_RANKUP = 2,
        STORY_CHAPTER_CLEAR = 4,
    }

    /// <summary>The first reason counts until the home has rested.</summary>
    public static void Request(eCheckType reason)
    {
        if (!AppPlayerPrefs.StoreReviewFlag && _checkType == eCheckType.NONE)
        {
            _checkType = reason;
        }
    }

    /// <summary>The home rests.</summary>
    public static void CheckRequest(Node popups)
    {
        if (_checkType != eCheckType.NONE)
        {
            var reason = _checkType;
            _checkType = eCheckType.NONE;
            Show(reason, popups);
        }
    }

    private static void Show(eCheckType reason, Node popups)
    {
        // The server decides which reasons are good enough.
        var setting = reason switch
        {
            eCheckType.ARENA_BATTLE_CONTINUOUS => 21,
            eCheckType.ARENA_RANKUP => 22,
            eCheckType.STORY_CHAPTER_CLEAR => 23,
            _ => 0,
        };
        if (!CMS_SYSTEM_DICT.Instance.IsStoreReview(setting))
        {
            Log.Info("Skip store review");
        }
        else if (AppPlayerPrefs.StoreReviewFlag)
        {
            Log.Info("Skip store review(was reviewed)");
        }
        else
        {
            Util.Create<Menu_ReviewWindow>(popups);
        }
    }
}
