using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>The team page, and the information about units.</summary>
public sealed class UnitsTests : OfflineGameTests
{
    [Fact]
    public void Units_can_swap_places_in_the_deck()
    {
        OpenHome();
        var deck = AppManager.UserData.GetDeckSelect();
        var before = deck.m_UnitID.ToArray();
        var cards = Home.GetMenuTeam().m_Deck_Units.Children.Select(n => n.Get<Menu_Team_Unit>()).ToArray();
        Home.DeckSwapUnit(cards[0], cards[5]);
        Assert.Equal([before[5], before[0]], [deck.m_UnitID[0], deck.m_UnitID[5]]);

        var spare = Home.GetMenuTeam().m_UnitRoot.AllBelow<Menu_Team_Unit>()
            .First(card => card.Node.Active && card.DispType == Menu_Team_Unit.eDispType.LIST);
        var unit = spare.m_UnitInfo.ID;
        Home.DeckSwapUnit(cards[2], spare);
        Assert.Equal(unit, deck.m_UnitID[2]);
        Assert.False(spare.Node.Active);
        Assert.Equal(before.Order(), deck.m_UnitID.Except([unit]).Append(before[2]).Order());
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    [InlineData(30)]
    public void A_card_dragged_diagonally_from_the_list_is_put_into_the_deck(int frames)
    {
        const int place = 6;
        var team = OpenTeam();
        var card = ListedCard(0);
        var unit = card.m_UnitInfo.ID;
        DragWithin(frames, PlaceOf(card), PlaceOf(team.GetDeckUnitTeam(place)));
        Assert.Equal(unit, AppManager.UserData.GetDeckSelect().m_UnitID[place]);
        Assert.False(team.IsActive_ChangeUnit());
    }

    /// <summary>Even if the finger strays over the deck, as a thumb does.</summary>
    [Theory]
    [InlineData(0, 3)]
    [InlineData(0, 30)]
    [InlineData(-130, 3)]
    [InlineData(-130, 30)]
    public void A_drag_upwards_scrolls_the_list_and_not_cards(int aside, int frames)
    {
        const int leftInThirdRow = 6;
        var team = OpenTeam();
        var deck = AppManager.UserData.GetDeckSelect().m_UnitID.ToArray();
        var from = PlaceOf(ListedCard(leftInThirdRow));
        DragWithin(frames, from, from + new Vector2(aside, 400));
        Assert.True(team.m_ScrollView.VerticalPosition < 1);
        Assert.Equal(deck, AppManager.UserData.GetDeckSelect().m_UnitID);
    }

    /// <summary>Even if the finger slips a little, perhaps onto the next card.</summary>
    [Theory]
    [InlineData(false, 0, true)]
    [InlineData(true, 0, true)]
    [InlineData(true, 40, true)]
    [InlineData(true, 300, false)]
    public void A_slow_tap_opens_a_cards_menu(bool inDeck, int aside, bool isTap)
    {
        const double slowly = 0.5;
        var team = OpenTeam();
        var card = inDeck ? team.GetDeckUnitTeam(0) : ListedCard(0);
        var deck = AppManager.UserData.GetDeckSelect().m_UnitID.ToArray();
        Press(PlaceOf(card));
        Run(slowly);
        Pull(PlaceOf(card) + new Vector2(aside, 0));
        Release();
        Assert.Equal(isTap, team.IsActive_ChangeUnit() && team.m_FocusUnit.Node.Active);
        Assert.Equal(isTap, deck.SequenceEqual(AppManager.UserData.GetDeckSelect().m_UnitID));
    }

    /// <summary>Even if the first set-up is still running.</summary>
    [Fact]
    public void The_deck_page_can_be_set_up_again()
    {
        OpenHome();
        int[] Cards() => [.. Home.GetMenuTeam().Node.AllBelow<Menu_Team_Unit>().Select(card => card.m_UnitInfo?.ID ?? 0).Order()];
        var before = Cards();
        for (var i = 0; i < 3; i++)
        {
            Home.GetMenuTeam().Setup();
            _game.Frames(i);
        }

        Until(() => !AssetBundleSystem.IsBusy());
        _game.Frames(1);
        Assert.Equal(before, Cards());
    }

    [Fact]
    public void An_empty_place_in_a_deck_can_be_filled()
    {
        OpenHome();
        var team = Home.GetMenuTeam();
        AppManager.UserData.GetDeckSlot(1).m_UnitID[3] = 0;
        AppManager.UserData.SendDeck(1);
        team.DeckSelectedChanged(1);
        Run(1);
        var place = team.m_Deck_Units.Children[3].Get<Menu_Team_Unit>();
        Assert.True(place.m_EventObject.Get<Picture>().TakesTaps);

        Home.DeckSwapUnit(team.m_Deck_Units.Children[0].Get<Menu_Team_Unit>(), place);
        var units = AppManager.UserData.GetDeckSlot(1).m_UnitID;
        Assert.NotEqual(0, units[3]);
        Assert.Equal(0, units[0]);
    }

    [Fact]
    public void A_unit_put_into_a_deck_whose_cards_still_flip_is_shown()
    {
        var team = OpenTeam();
        team.DeckSelectedChanged(1);
        Run(1);
        team.DeckSelectedChanged(0);
        Run(0.4);
        var place = team.GetDeckUnitTeam(0);
        var card = ListedCard(0);
        var unit = card.m_UnitInfo.ID;
        DragWithin(3, PlaceOf(card), PlaceOf(place));
        Run(1);
        Assert.Equal((unit, unit), (AppManager.UserData.GetDeckSelect().m_UnitID[0], place.m_UnitInfo.ID));
    }

    [Fact]
    public void A_card_tapped_while_it_flips_keeps_its_width()
    {
        const double nearlyFlipped = 0.4;
        const double tap = 0.12;
        var team = OpenTeam();
        var card = team.GetDeckUnitTeam(4);
        var width = card.m_IconMain.Node.WorldScale.X;
        team.DeckSelectedChanged(1);
        Run(nearlyFlipped);
        Press(PlaceOf(card));
        Run(tap);
        Release();
        team.CloseSelectMenu();
        Run(1);
        Assert.Equal(width, card.m_IconMain.Node.WorldScale.X, 1e-4f);
    }

    [Fact]
    public void A_unit_that_has_grown_is_sorted_again()
    {
        AppPlayerPrefs.Data.m_SortOrder = (int)ESort.eSORT_LV;
        OpenTeam();
        var before = ListedUnits();
        AppManager.UserData.FindHaveUnitID(before[0]).m_Level = 40;
        Home.RefreshUnit(reload: true);
        Assert.Equal(before[0], ListedUnits()[^1]);
    }

    [Fact]
    public void Cards_that_arent_units_have_no_health()
    {
        OpenTeam();
        var card = Home.GetMenuTeam().Node.AllBelow<Menu_Team_Unit>().First(card => card.m_UnitInfo is { IsSkillUnit: true });
        card.RefreshSort(ESort.eSORT_HP);
        Assert.Equal("----", card.m_SortLine.m_ParamText.Text);
    }

    [Fact]
    public void A_selected_unit_returns_before_the_list_changes()
    {
        OpenHome();
        var team = Home.GetMenuTeam();
        var card = team.m_UnitRoot.AllBelow<Menu_Team_Unit>().First(c => c.Node.Active && c.DispType == Menu_Team_Unit.eDispType.LIST);
        AppManager.UserData.GetDeckSlot(1).m_UnitID[0] = card.m_UnitInfo.ID;
        team.OpenSelectMenu(card);
        team.m_FocusUnit.Click_Used();
        team.DeckSelectedChanged(1);
        Assert.False(team.IsActive_ChangeUnit());
        Assert.False(card.Node.Active);
    }

    [Fact]
    public void The_badge_stays_while_the_only_unit_that_can_grow_is_selected()
    {
        var team = OpenTeam();
        var picked = team.GetDeckUnitTeam(0);
        foreach (var card in team.Node.AllBelow<Menu_Team_Unit>().Where(card => card.m_UnitInfo is not null && card != picked))
        {
            EndGrowth(card);
        }

        team.OpenSelectMenu(picked);
        Home.RefreshUnit(reload: false);
        Assert.True(AppManager.UserData.IsNewsFlag(NewsFlag.NEWS_FLAG_TEAM));

        EndGrowth(picked);
        Home.RefreshUnit(reload: false);
        Assert.False(AppManager.UserData.IsNewsFlag(NewsFlag.NEWS_FLAG_TEAM));

        static void EndGrowth(Menu_Team_Unit card)
        {
            var unit = card.m_UnitInfo.Data.Clone();
            (unit.m_ClassID, unit.m_Level, unit.m_Skill) = (99, 99, 99);
            card.m_UnitInfo.SetDataParam(unit, card.m_UnitInfo.ParamBase);
        }
    }

    [Fact]
    public void The_badge_stays_when_the_next_deck_has_the_only_unit_that_can_grow()
    {
        var team = OpenTeam();
        var owner = AppManager.UserData;
        var listed = team.m_UnitRoot.AllBelow<Menu_Team_Unit>().First(card => card.Node.Active && card.IsGrowthBatch()).m_UnitInfo.ID;
        foreach (var unit in owner.m_T_UNIT.Where(unit => unit.m_UnitID != listed))
        {
            (unit.m_ClassID, unit.m_Level, unit.m_Skill) = (99, 99, 99);
        }

        owner.GetDeckSlot(1).m_UnitID[0] = listed;
        Home.RefreshUnit(reload: true);
        Assert.True(owner.IsNewsFlag(NewsFlag.NEWS_FLAG_TEAM));
        team.DeckSelectedChanged(1);
        Assert.True(owner.IsNewsFlag(NewsFlag.NEWS_FLAG_TEAM));
    }

    [Fact]
    public void The_home_can_be_left_while_creating_cards()
    {
        OpenHome();

        // Prevents cards from being created in the frame in which the home is left.
        const int longerThanFrame = 30;
        AppManager.CoroutineManager.AddAction(() => Thread.Sleep(longerThanFrame));
        Home.GetMenuTeam().Setup();
        OpenHome();
        Assert.Empty(TakeErrors());
    }

    /// <summary>The deck and the list beside it, also after a swap, and when the window changes its shape while a card is picked.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Rows_stay_level_in_a_window_that_grows(bool isPicked)
    {
        var team = OpenTeam();
        Home.DeckSwapUnit(team.GetDeckUnitTeam(2), team.GetDeckUnitTeam(0));
        Run(1);
        if (isPicked)
        {
            team.OpenSelectMenu(team.GetDeckUnitTeam(0));
        }

        _game.World.Screen.Resize(720, 1560);
        team.CloseSelectMenu();
        var inDeck = team.GetDeckUnitTeam(0).Node.LocalPosition.Y - team.GetDeckUnitTeam(2).Node.LocalPosition.Y;
        var inList = ListedCard(0).Node.LocalPosition.Y - ListedCard(3).Node.LocalPosition.Y;
        Assert.Equal(inDeck, inList, 0.01f);
    }

    private Menu_Team OpenTeam()
    {
        Scene_MenuCube.SetBootMenu(Scene_MenuCube.eMenu.TEAM);
        OpenHome();
        return Home.GetMenuTeam();
    }

    private static Vector2 PlaceOf(Menu_Team_Unit card) => ShownNodes.Middle(card.Node).Value;

    private static Menu_Team_Unit ListedCard(int index) => ListedCards().ElementAt(index);

    private static int[] ListedUnits() => [.. ListedCards().Select(card => card.m_UnitInfo.ID)];

    private static IEnumerable<Menu_Team_Unit> ListedCards() => Home.GetMenuTeam().m_UnitRoot.AllBelow<Menu_Team_Unit>()
        .Where(card => card.Node.Active && card.DispType == Menu_Team_Unit.eDispType.LIST)
        .OrderBy(card => card.IndexNo);
}
