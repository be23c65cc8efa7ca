namespace Quillmoor.Records;

/// <summary>
/// The player's state as last received from the server. There is one instance at a time; answers are merged into it and never replace it.
/// </summary>
public sealed partial class T_USER_DATA
{
    public const int ShortestConnectionID = 16;

    public enum eAccess
    {
        USER = 0,
        ADMIN = 1,
        NUM = 2
    }

    public int m_UserID;

    /// <summary>The public code that players exchange to find each other.</summary>
    public string m_UserCode = "";

    public string m_InquiryID = "";
    public string m_IntroducerUserCode = "";
    public string m_ConnectionID = "";
    public string m_SSID = "---";
    public eAccess m_Access;
    public string m_FirebaseTokenID = "";
    public CMS_REDIRECT m_RedirectData = new();

    /// <summary>0 when the last name sent was accepted.</summary>
    public int m_NGWordCode = 1;

    public string m_DynamicLink = "";
    public string m_DynamicLink_ChanceBattle = "";
    public int m_InviteCount;
    public T_USER_LOGIN m_T_USER_LOGIN = new();
    public T_USER_PROFILE m_T_USER_PROFILE = new();

    /// <summary>The deck slots, indexed by slot number.</summary>
    public T_DECK[] m_T_DECK = [];

    public T_UNIT_DATA[] m_T_UNIT = [];
    public T_BATTLE[] m_T_BATTLE = [];
    public T_ITEM[] m_T_ITEM = [];
    public T_EMBLEM[] m_T_EMBLEM = [];
    public T_REQUEST_ITEM m_T_REQUEST_ITEM = new();
    public T_REQUEST_BATTLE m_T_REQUEST_BATTLE = new();
    public T_CAPSULE m_T_CAPSULE = new();
    public T_MATCHING m_T_MATCHING = new();
    public T_ARENA_RANK m_T_ARENA_RANK = new();
    public RANK_ARENA_RANK m_RANK_ARENA_RANK = new();
    public T_STORY_BATTLE m_T_STORY_BATTLE = new();
    public FRIEND_INFO m_FRIEND_INFO = new();
    public T_USER_SNS m_T_USER_SNS = new();

    public bool IsAdminUser => m_Access == eAccess.ADMIN;

    /// <summary>Whether the state has been loaded.</summary>
    public bool IsLoad => m_T_DECK.Length > 0;

    /// <summary>Merges an answer into the state.</summary>
    public void ResponseJson(string json)
    {
        JsonOverlay.Apply(json, this);
        MemberJsonToArray();
    }

    /// <summary>Parses the arrays that are sent as texts.</summary>
    public void MemberJsonToArray()
    {
        MainUnitJsonToArray();
        DeckJsonToArray();
        m_T_STORY_BATTLE.JsonToArray();
        m_T_MATCHING.JsonToArray();
        m_T_CAPSULE.JsonToArray();
    }

    public void MainUnitJsonToArray() => m_T_USER_PROFILE.JsonToArray();

    public void DeckJsonToArray()
    {
        foreach (var deck in m_T_DECK)
        {
            deck.JsonToArray();
        }
    }

    /// <summary>Whether a "new" badge is shown.</summary>
    public bool IsNewsFlag(int bit) => IsFlag(m_T_USER_PROFILE.m_NewsFlag, bit);

    public bool IsStatusFlag(int bit) => IsFlag(m_T_USER_PROFILE.m_StatusFlag, bit);

    /// <summary>Changes a badge only locally; returns false when it already had the value.</summary>
    public bool SetNewsFlag(int bit, bool on) => SetFlag(ref m_T_USER_PROFILE.m_NewsFlag, bit, on);

    /// <inheritdoc cref="SetNewsFlag"/>
    public bool SetStatusFlag(int bit, bool on) => SetFlag(ref m_T_USER_PROFILE.m_StatusFlag, bit, on);

    private static bool IsFlag(uint flags, int bit) => (flags & 1u << bit) != 0;

    private static bool SetFlag(ref uint flags, int bit, bool on)
    {
        if (IsFlag(flags, bit) == on)
        {
            return false;
        }

        flags ^= 1u << bit;
        return true;
    }
}
