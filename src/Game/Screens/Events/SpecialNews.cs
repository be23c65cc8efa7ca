using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Tracks which special offers the player hasn't seen yet, for the badges on them and on the home.</summary>
public static class SpecialNews
{
    private static IReadOnlyCollection<M_EVENT_BANNER_PLUS> _offers = [];

    private static PlayerPrefsData Seen => AppPlayerPrefs.Data;

    public static bool HasPrizes(M_EVENT_BANNER_PLUS offer) =>
        offer.m_ID is M_EVENT_BANNER.Competitions or M_EVENT_BANNER.LimitedBattle && offer.m_SubState == (int)eOfferNews.PRIZES;

    public static bool IsNew(M_EVENT_BANNER_PLUS offer) => HasPrizes(offer) || offer.m_ID switch
    {
        M_EVENT_BANNER.Crossover => !Seen.m_IsReadDurn,
        M_EVENT_BANNER.LimitedBattle => Seen.m_ReadEventBattleID < offer.m_SubID,
        M_EVENT_BANNER.Competitions => offer.m_SubState == (int)eOfferNews.TO_SEE && Seen.m_ReadCompetitions == 0,
        _ => false,
    };

    /// <summary>Updates the home's badge.</summary>
    public static void Tell(IReadOnlyCollection<M_EVENT_BANNER_PLUS> offers)
    {
        _offers = offers;
        if (Seen.m_ReadCompetitions > 0
            && offers.Any(offer => offer.m_ID == M_EVENT_BANNER.Competitions && offer.m_SubState == (int)eOfferNews.TAKES_PART))
        {
            Seen.m_ReadCompetitions = 0;
            AppPlayerPrefs.SaveData();
        }

        Seen.m_SpecialBatch = offers.Any(IsNew);
        Scene_MenuCube.Instance.UpdateUserInfo();
    }

    /// <summary>Call when the player has created a competition that begins at once: it is no news to them.</summary>
    public static void CompetitionBegun()
    {
        Seen.m_ReadCompetitions = 1;
        AppPlayerPrefs.SaveData();
    }

    /// <summary>Call when the player has collected the prizes of a competition, so that its badge disappears.</summary>
    public static void PrizesCollected()
    {
        foreach (var offer in _offers.Where(offer => offer.m_ID == M_EVENT_BANNER.Competitions))
        {
            offer.m_SubState = (int)eOfferNews.NONE;
        }

        // Not every server has told that the player took part.
        Seen.m_ReadCompetitions = 0;
        Tell(_offers);
    }

    /// <summary>Marks an offer as seen. Prizes keep their badge until they are collected.</summary>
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
