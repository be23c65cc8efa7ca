using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The data stored by <see cref="AppPlayerPrefs"/>, with one entry per field name.</summary>
public sealed class PlayerPrefsData
{
    /// <summary>The player's user id (0: not signed up).</summary>
    public int m_UserID;

    /// <summary>The connection ID, encrypted.</summary>
    public string m_ConnectionIDEnc = "";

    public int m_Language;

    /// <summary>Background music and jingle muted.</summary>
    public bool m_Option_MuteBGM;

    /// <summary>Sound effects muted.</summary>
    public bool m_Option_MuteSE;

    /// <summary>Screen post effect on in the home and battle scenes.</summary>
    public bool m_Option_PostEffect;

    /// <summary>High-quality unit pictures.</summary>
    public bool m_Option_UnitBandle;

    /// <summary>Unit list sort key of the unit-team editor.</summary>
    public int m_SortOrder;

    /// <summary>Unit list sort direction.</summary>
    public bool m_IsAscending = true;

    /// <summary>The home screen's special-content badge is due (recomputed from the event banners).</summary>
    public bool m_SpecialBatch;

    /// <summary>The crossover event's notice has been read.</summary>
    public bool m_IsReadDurn;

    /// <summary>Highest event-battle number the player has seen.</summary>
    public int m_ReadEventBattleID;

    /// <summary>The competitions notice has been read (non-zero).</summary>
    public int m_ReadCompetitions;

    /// <summary>Pending toast notices.</summary>
    public List<Menu_ToastData> m_ToastQueue = [];

    /// <summary>Story chapter reached when the story screen was last seen.</summary>
    public int m_StoryChapter;

    /// <summary>Highest story chapter offered by the data when last seen.</summary>
    public int m_StoryOpenMax;

    /// <summary>
    /// The content of the last capsules until the player has seen it. Stored as text, because it contains table rows that another build may
    /// not be able to read, and the account must not be lost with them.
    /// </summary>
    public string m_UnseenDraw = "";

    /// <summary>A change of the player's rank until the player has seen it; stored in the same way.</summary>
    public string m_UnseenRank = "";

    /// <summary>The ID of the request for capsules or for the result of a season, until its answer has arrived.</summary>
    public string m_OpenRequest = "";

    /// <summary>The report of the last battle, until the server has answered it.</summary>
    public string m_BattleReport = "";

    /// <summary>Battle re-entry record.</summary>
    public string m_Node_Entering_Room = "";

    /// <summary>Developer tools: computer deck data.</summary>
    public string d_DECK_DATA_KEY = "";

    /// <summary>Developer tools: unit test settings.</summary>
    public string d_SET_DATA_KEY = "";

    /// <summary>Micro-blogging access token, encrypted.</summary>
    public string m_AccessToken_Twitter = "";

    /// <summary>Micro-blogging access token secret, encrypted.</summary>
    public string m_AccessTokenSecret_Twitter = "";

    /// <summary>The store-review prompt has been handled.</summary>
    public bool m_StoreReviewFlag;

    /// <summary>Inviter id received through a deep link.</summary>
    public string m_InviteId = "";

    /// <summary>Competition id received through a deep link.</summary>
    public int m_TournamentID;

    /// <summary>Refresh token of the games service, encrypted.</summary>
    public string m_GamesSignIn = "";

    /// <summary>Platform games-service sign-in is attempted at start.</summary>
    public bool m_IsRequestSocialLogin = true;
}
