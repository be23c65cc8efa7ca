namespace Quillmoor.Records;

/// <summary>An event's banner on the home screen.</summary>
public sealed class M_EVENT_BANNER
{
    // Kinds of banners.
    public const int Crossover = 1;
    public const int Competitions = 2;
    public const int FreeBattle = 100;
    public const int LimitedBattle = 101;
    public const int Link = 1000;

    public enum eState
    {
        NONE = 0,
        COMING_SOON = 1,
        OPEN = 2,
        END = 3
    }

    public int m_ID;
    public int m_SubID;

    /// <summary>The target of a tap: a screen of the game or, if it contains ".html", a web page.</summary>
    public string m_BannerLink = "";

    public string m_ComingSoonDatetime = "";
    public string m_StartDatetime = "";
    public string m_EndDatetime = "";
    public string m_ErasingDatetime = "";
    public int m_Priority;
    public BannerPlaces m_ViewBitFlag;

    public bool IsOpen => DateText.IsNowWithin(m_StartDatetime, m_EndDatetime);

    public bool IsViewFlag(BannerPlaces place) => (m_ViewBitFlag & place) != 0;

    public eState GetTimeState()
    {
        if (m_ComingSoonDatetime != "" && DateText.IsNowWithin(m_ComingSoonDatetime, m_StartDatetime))
        {
            return eState.COMING_SOON;
        }

        if (IsOpen)
        {
            return eState.OPEN;
        }

        return m_ErasingDatetime != "" && DateText.IsNowWithin(m_EndDatetime, m_ErasingDatetime) ? eState.END : eState.NONE;
    }
}
