using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Asks players once, after a success, what they think of the game. A success only stores its reason here; the home asks when it is idle,
/// so the question never interrupts.
/// </summary>
public static class RequestStoreReview
{
    private static eCheckType _checkType;

    public enum eCheckType
    {
        NONE = 0,

        /// <summary>After several arena wins in a row.</summary>
        ARENA_BATTLE_CONTINUOUS = 1,
        ARENA_RANKUP = 2,
        STORY_CHAPTER_CLEAR = 4,
    }

    /// <summary>Stores the first reason until the home is idle.</summary>
    public static void Request(eCheckType reason)
    {
        if (!AppPlayerPrefs.StoreReviewFlag && _checkType == eCheckType.NONE)
        {
            _checkType = reason;
        }
    }

    /// <summary>Call when the home is idle.</summary>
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
        // The server's settings decide which reasons may ask.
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
