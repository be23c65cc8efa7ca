namespace Quillmoor.Records;

/// <summary>The player's request for an item from friends.</summary>
public sealed class T_REQUEST_ITEM
{
    public int m_UserID;

    /// <summary>0 = no open request.</summary>
    public int m_ItemID;

    /// <summary>Timeline entry of the request.</summary>
    public int m_TimeLine;

    public int m_Num;
    public int m_Value;
    public int m_ComeBy;

    /// <summary>Empty = never.</summary>
    public string m_RequestDatetime = "";

    private static readonly TimeSpan NextRequest = TimeSpan.FromHours(8);
    private static readonly TimeSpan Period = TimeSpan.FromDays(3);

    public bool IsRequestEmpty => m_ItemID == 0;

    /// <summary>Enough time has passed since the last request.</summary>
    public bool IsRequestTime => m_RequestDatetime == "" || !AppDateTime.CheckInTime(null, GetRequestNextDatetime());

    public bool IsRequest => IsRequestEmpty && IsRequestTime;

    /// <summary>Friends can still donate.</summary>
    public bool IsPeriodTime => m_RequestDatetime == "" || AppDateTime.CheckInTime(null, GetRequestPeriodDatetime());

    public DateTime GetRequestNextDatetime() => DateText.ParseOrDefault(m_RequestDatetime) + NextRequest;

    public DateTime GetRequestPeriodDatetime() => DateText.ParseOrDefault(m_RequestDatetime) + Period;

    public string GetPeriodTime() => DateText.Write(GetRequestPeriodDatetime());

    public string RemainRequestTime() =>
        IsRequestTime ? "--:--:--" : AppDateTime.GetRemainStringL(AppDateTime.GetTimeSpan(GetRequestNextDatetime()));
}
