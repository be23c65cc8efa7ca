using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A banner in the list of special content. It can be opened while the offer is open, or has prizes to collect.</summary>
public sealed class Menu_SpecialContent : Component
{
    private const float AskewAngle = 3;

    /// <summary>Tint of offers that haven't started yet.</summary>
    private static readonly Rgba Dusk = new(0.5f, 0.46f, 0.62f);

    public Picture m_Image_Banner;

    /// <summary>Tilted when the event is over.</summary>
    public Node m_Board;

    /// <summary>Ropes to the next board.</summary>
    public Node m_Ropes;

    public Badge m_Batch;

    private Menu_SpecialWindow _parent;
    private M_EVENT_BANNER_PLUS _offer;

    public void Setup(M_EVENT_BANNER_PLUS offer, Menu_SpecialWindow window, bool isLast)
    {
        (_offer, _parent) = (offer, window);
        Node.Name = $"Offer_{offer.m_ID}_{offer.m_SubID}";
        var state = (M_EVENT_BANNER.eState)offer.m_State;
        var isWelcoming = state == M_EVENT_BANNER.eState.OPEN || SpecialNews.HasPrizes(offer);
        m_Ropes.Active = !isLast;
        m_Image_Banner.Sprite = AppManager.Resource.LoadEventBannerImage(offer.m_ID, offer.m_SubID, offer.m_State);
        m_Image_Banner.TakesTaps = isWelcoming;
        m_Image_Banner.Get<PresetAnimButton>().Enabled = isWelcoming;
        m_Image_Banner.Tint = state == M_EVENT_BANNER.eState.COMING_SOON ? Dusk : Rgba.White;
        m_Board.LocalAngle = state == M_EVENT_BANNER.eState.END ? AskewAngle : 0;
        m_Batch.Set(isWelcoming && SpecialNews.IsNew(offer));
    }

    public void ClickBanner() => _parent.Visit(_offer);
}
