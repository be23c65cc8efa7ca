namespace Quillmoor.Records;

/// <summary>The player's invitation to friends for a battle.</summary>
public sealed class T_REQUEST_BATTLE
{
    public int m_UserID;
    public int m_ToUserID;

    /// <summary>Timeline entry of the invitation, 0 = none open.</summary>
    public int m_TimeLine;

    /// <summary>Relay room of the battle.</summary>
    public string m_RoomName = "";

    public string m_RequestDatetime = "";

    private static readonly TimeSpan NextRequest = TimeSpan.FromMinutes(1);
    private static readonly TimeSpan TimeLine = TimeSpan.FromMinutes(10);

    /// <summary>Whether the player can send another invitation.</summary>
    public bool IsRequest => m_TimeLine == 0 || !IsRequestValid(m_RequestDatetime);

    public static bool IsRequestValid(string requested) => AppDateTime.CheckInTime(null, DateText.ParseOrDefault(requested) + NextRequest);

    /// <summary>Whether friends can still accept an invitation in the timeline.</summary>
    public static bool IsTimeLineValid(string requested) => AppDateTime.CheckInTime(null, GetTimeLineDatetime(requested));

    public static DateTime GetTimeLineDatetime(string requested) => DateText.ParseOrDefault(requested) + TimeLine;

    public DateTime GetRequestNextDatetime() => DateText.ParseOrDefault(m_RequestDatetime) + NextRequest;

    public string RemainRequestTime() =>
        IsRequest ? "--:--:--" : AppDateTime.GetRemainStringL(AppDateTime.GetTimeSpan(GetRequestNextDatetime()));
}
