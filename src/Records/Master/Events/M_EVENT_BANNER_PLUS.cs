namespace Quillmoor.Records;

/// <summary>A banner with the state determined by the server.</summary>
public sealed class M_EVENT_BANNER_PLUS
{
    public int m_ID;
    public int m_SubID;
    public string m_BannerLink = "";
    public int m_State;

    /// <summary>For competitions and limited battles, <see cref="eOfferNews"/>.</summary>
    public int m_SubState;
}
