using System.Globalization;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The cards on the opening's banner: the partner's deck, or the cards lent for this battle.</summary>
internal static class BannerCards
{
    private const int MostHelpers = 3;

    /// <summary>Shows the partner's deck, so that the player can plan ahead.</summary>
    public static void ShowPartnersDeck(Node banner, Scene_Battle scene)
    {
        var partner = scene.m_DefTeam.m_PlayerList.FindLast(player => player != scene.m_MyPlayer) ?? scene.m_DefTeam.GetTeamLeader();
        ShowDeck(banner.Part("multi_deck/deck"), DeckOf(scene, partner));
    }

    /// <summary>The lent cards are the first ones of the deck.</summary>
    public static void ShowHelpers(Node banner, Scene_Battle scene)
    {
        var count = scene.Plan.Helpers;
        if (count == 0)
        {
            return;
        }

        var deck = DeckOf(scene, scene.m_MyPlayer ?? scene.m_DefTeam.GetTeamLeader());
        banner.Get<Animator>().SetBool("help", true);
        ShowDeck(banner.Part("rental/icon_all/deck"), deck[count..]);
        if (count > MostHelpers)
        {
            return;
        }

        var places = banner.Part("rental/icon_all/rental/" + Number(count));
        places.Active = true;
        for (var i = 0; i < count; i++)
        {
            SetHelpUnit(banner, places.Children[i], deck[i]);
        }
    }

    private static void SetHelpUnit(Node banner, Node place, UNIT_INFO unit)
    {
        var card = banner.Part("rental/icon_all/rental/icon_template").Copy(place);
        card.LocalPosition = default;
        card.Active = true;
        ShowCard(card, unit);
    }

    private static void ShowDeck(Node deck, List<UNIT_INFO> cards)
    {
        for (var i = 0; i < deck.Children.Count; i++)
        {
            deck.Children[i].Active = i < cards.Count;
            if (i < cards.Count)
            {
                ShowCard(deck.Children[i], cards[i]);
            }
        }
    }

    private static void ShowCard(Node card, UNIT_INFO unit)
    {
        card.Part<Menu_IconCommon>("Menu_IconCommon").Setup_M_UNIT(unit.ParamBase, raycastTarget: false);
        AppManager.Resource.SetResAtlasSpr(card.Part("feature_icon"), eAtlas.UNIT_ICON_FEATURE, (int)unit.ParamCalc.m_Feature);
    }

    private static List<UNIT_INFO> DeckOf(Scene_Battle scene, Battle_Player player) =>
        scene.Plan.Seats[player.m_PlayerNo].Units[Battle_Player.MainUnits..];

    private static string Number(int number) => number.ToString("D2", CultureInfo.InvariantCulture);
}
