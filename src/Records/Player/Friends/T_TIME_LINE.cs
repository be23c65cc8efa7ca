namespace Quillmoor.Records;

/// <summary>An entry of the friends' timeline.</summary>
public sealed class T_TIME_LINE
{
    public int m_AutoID;
    public string m_Datetime = "";
    public int m_UserID;
    public eAction m_Action;
    public int m_ToUserID;

    /// <summary>0 on the first entry of a group; the others carry that entry's m_AutoID.</summary>
    public int m_GroupID;

    public int m_ReID;
    public int m_Value;
    public int m_Reference;
    public string m_String = "";

    public enum eAction
    {
        NONE = 0,
        HIGH_TOUCH = 10,
        CHAT_POST = 20,
        FRIEND_APPLYING = 100,
        FRIEND_OK = 101,
        BATTLE_REQUEST = 200,
        BATTLE_RECEIVE = 201,
        BATTLE_RESULT = 202,
        TOURNAMENT_OPEN = 300,
        TOURNAMENT_CLOSE = 301,
        TOURNAMENT_ENTRY = 302,
        SHOPGIFT_SEND = 400,
        SHOPGIFT_RECEIVE = 401,
        ITEM_REQUEST_START = 500,
        ITEM_DONATION = 501,
        ITEM_REQUEST_END = 502,
        COMEBACK_REQUEST = 600,
        COMEBACK_LOGIN = 601,
        COMEBACK_RECEIVE = 602,
        TWITTER_CONECT = 700,
        TWITTER_POST = 701,
        YOUTUBE_CONECT = 800,
        INVITE_POST = 900,
        INVITE_OK = 901,
        END = 902
    }

    /// <summary>The tabs that can list an entry, as bit numbers.</summary>
    public enum eCategoryFlag
    {
        FRIEND = 0,
        TOURNAMENT = 1,
        GIFT = 2,
        PRESENT = 3,
        BATTLE = 4,
        RECEIVE = 5
    }

    /// <summary>Two against two; only for entries about battles.</summary>
    public bool IsMultiBattle => m_ReID == (int)eBattleType.FRIEND_MULTI;

    /// <summary>Number of players who can accept a battle invitation.</summary>
    public int MostGuests => IsMultiBattle ? 3 : 1;

    public int GetCategoryBitFlag() => m_Action switch
    {
        eAction.FRIEND_APPLYING or eAction.FRIEND_OK => Bits(eCategoryFlag.FRIEND),
        eAction.BATTLE_REQUEST or eAction.BATTLE_RECEIVE or eAction.BATTLE_RESULT => Bits(eCategoryFlag.BATTLE),
        eAction.TOURNAMENT_OPEN or eAction.TOURNAMENT_CLOSE or eAction.TOURNAMENT_ENTRY => Bits(eCategoryFlag.TOURNAMENT),
        eAction.SHOPGIFT_SEND => Bits(eCategoryFlag.GIFT, eCategoryFlag.RECEIVE),
        eAction.SHOPGIFT_RECEIVE => Bits(eCategoryFlag.GIFT),
        eAction.ITEM_REQUEST_START or eAction.ITEM_REQUEST_END => Bits(eCategoryFlag.PRESENT),
        eAction.ITEM_DONATION => Bits(eCategoryFlag.PRESENT, eCategoryFlag.RECEIVE),
        eAction.COMEBACK_LOGIN or eAction.INVITE_POST or eAction.INVITE_OK => Bits(eCategoryFlag.RECEIVE),
        _ => 0
    };

    public T_TIME_LINE Clone() => (T_TIME_LINE)MemberwiseClone();

    private static int Bits(params ReadOnlySpan<eCategoryFlag> categories)
    {
        var bits = 0;
        foreach (var category in categories)
        {
            bits |= 1 << (int)category;
        }

        return bits;
    }
}
