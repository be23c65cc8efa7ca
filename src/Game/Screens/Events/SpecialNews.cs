using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Which of the fairground's offers the player hasn't looked at: they carry a mark, and so does the way there.</summary>
public static class SpecialNews
{
    private static IReadOnlyCollection<M_EVENT_BANNER_PLUS> _offers = [];

    private static PlayerPrefsData Seen => AppPlayerPrefs.Data;

    public static bool HasPrizes(M_EVENT_BANNER_PLUS offer) => offer.m_SubState == (int)eOfferNews.PRIZES;

    public static bool IsNew(M_EVENT_BANNER_PLUS offer) => HasPrizes(offer) || offer.m_ID switch
    {
        M_EVENT_BANNER.Crossover => !Seen.m_IsReadDurn,
        M_EVENT_BANNER.LimitedBattle => Seen.m_ReadEventBattleID < offer.m_SubID,
        M_EVENT_BANNER.Competitions => offer.m_SubState == (int)eOfferNews.TO_SEE && Seen.m_ReadCompetitions == 0,
        _ => false,
    };

    /// <summary>Lights the home's mark, or puts it out.</summary>
    public static void Tell(IReadOnlyCollection<M_EVENT_BANNER_PLUS> offers)
    {
        _offers = offers;
        if (offers.Any(offer => offer.m_ID == M_EVENT_BANNER.Competitions && offer.m_SubState == (int)eOfferNews.TAKES_PART))
        {
            Seen.m_ReadCompetitions = 0;
        }

        Seen.m_SpecialBatch = offers.Any(IsNew);
        Scene_MenuCube.Instance.UpdateUserInfo();
    }

    /// <summary>The player has collected the prizes of a competition: nothing waits there any more.</summary>
    public static void PrizesCollected()
    {
        foreach (var offer in _offers.Where(offer => offer.m_ID == M_EVENT_BANNER.Competitions))
        {
            offer.m_SubState = (int)eOfferNews.NONE;
        }

        Tell(_offers);
    }

    /// <summary>The player has opened an offer. Prizes stay news until they are collected.</summary>
    public static void Read(M_EVENT_BANNER_PLUS offer)
    {
        switch (offer.m_ID)
        {
            case M_EVENT_BANNER.Crossover:
                Seen.m_IsReadDurn = true;
                break;
            case M_EVENT_BANNER.Competitions when offer.m_SubState == (int)eOfferNews.TO_SEE:
                Seen.m_ReadCompetitions = 1;
                break;
            case M_EVENT_BANNER.LimitedBattle:
                Seen.m_ReadEventBattleID = Math.Max(Seen.m_ReadEventBattleID, offer.m_SubID);
                break;
        }

        AppPlayerPrefs.SaveData();
    }
}
