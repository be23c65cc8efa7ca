using Quillmoor.Battle;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

public sealed class BattleDeckTests : IDisposable
{
    /// <summary>Its lowest class is the fourth.</summary>
    private const int Cinderquill = 35;

    private static readonly int[] Deck = [10, 17, 37, 30, 23, 20, 49, Cinderquill];

    private readonly GameWorld _game = new GameWorld().StartOpen();

    public BattleDeckTests()
    {
        var user = AppManager.UserData;
        user.m_T_USER_PROFILE.m_MainUnitID = [1, 3, 5];
        user.m_T_DECK = [new T_DECK { m_UnitID = Deck }];
        user.m_T_UNIT = [.. Deck.Concat([1, 3, 5]).Select(id => Unit(id, level: 4))];
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_players_cards_are_shuffled_but_reported_in_order()
    {
        var deck = BattleDeck.Own(new BattleTerms(new ChosenBattle(eBattleType.PRACTICE)), slot: 0);

        Assert.Equal([1, 3, 5], deck.Leaders.Select(unit => unit.ID));
        Assert.Equal(Deck.Order(), deck.Cards.Select(card => card.ID).Order());
        Assert.Equal([1, 3, 5, .. Deck], deck.Text.Split('/').Select(unit => int.Parse(unit.Split(',')[0])));
        Assert.All(deck.Cards, card => Assert.Equal(4, card.Level));
    }

    [Fact]
    public void A_repeated_road_of_developers_meets_the_same_cards()
    {
        var hands = new HashSet<string>();
        for (var i = 0; i < 3; i++)
        {
            RecordContext.Chance = new Random(1);
            var deck = BattleDeck.Own(new BattleTerms(new ChosenBattle(eBattleType.PRACTICE)), slot: 0);
            hands.Add(string.Join(' ', deck.Cards.Select(card => card.ID)));
        }

        Assert.Single(hands);
    }

    /// <summary>In the story both become one card; an event lends a separate one.</summary>
    [Theory]
    [InlineData(eBattleType.LIMITED_EVENT, 10, 30)]
    [InlineData(eBattleType.STORY, 30, 30)]
    public void A_card_lent_and_owned_has_the_right_levels(eBattleType type, int own, int lent)
    {
        var limits = new M_EVENT_BATTLE
        {
            m_PowerLimitClass = 3, m_PowerLimitLevel = 10, m_PowerLimitSkill = 1,
            m_HelpUnitID = [37], m_HelpUnitLimitClass = 4, m_HelpUnitLimitLevel = 30, m_HelpUnitLimitSkill = 1,
        };
        var terms = new BattleTerms(new ChosenBattle(type)
        {
            s_StoryChapter = 1,
            s_StoryEpisode = 1,
            EVENT_BATTLE_LIMIT_DATA = type == eBattleType.LIMITED_EVENT ? new EVENT_BATTLE_LIMIT_DATA(limits, victories: 0) : null,
        });
        if (terms.Story is { } story)
        {
            story.ADD_UNIT = [new UnitInfo { ID = 37, CLASS_LV = 4, LV = 30 }];
        }

        var cards = BattleDeck.Own(terms, slot: 0).Cards;

        Assert.Equal([lent, own], cards.Where(card => card.ID == 37).Select(card => card.Level));
        Assert.Equal(type == eBattleType.LIMITED_EVENT ? 3 : 4, cards.Find(card => card.ID == Cinderquill)!.Data.m_ClassID);
    }

    [Fact]
    public void Other_players_accept_cards_that_an_event_lends_without_a_level()
    {
        var limits = new EVENT_BATTLE_LIMIT_DATA(new M_EVENT_BATTLE { m_HelpUnitID = [37], m_HelpUnitLimitSkill = 1 }, victories: 0);
        var terms = new BattleTerms(new ChosenBattle(eBattleType.LIMITED_EVENT) { EVENT_BATTLE_LIMIT_DATA = limits });
        var deck = BattleDeck.Own(terms, slot: 0);
        var owned = new DECK_UNIT_JSON();
        Array.ForEach(AppManager.UserData.m_T_UNIT, owned.AddUnitData);

        var brought = new BroughtUnits([new RelayMember { Units = owned.ToJson() }], terms.AddedCards, terms.CommonLevel);
        Assert.True(brought.IsPossible(new SetupUserData { m_main_Info_List = deck.Leaders, m_unit_Info_List = deck.Cards }));
    }

    [Fact]
    public void An_episode_without_a_stage_of_its_own_has_all_leaders_and_an_easy_opponent()
    {
        var terms = new BattleTerms(new ChosenBattle(eBattleType.STORY) { s_StoryChapter = 99, s_StoryEpisode = 1 });

        Assert.Equal([eJobTitle.KING, eJobTitle.HEALER, eJobTitle.GUARD], terms.PostsOf(isComputer: true));
        Assert.Equal(0.1f, terms.ComputerOf(terms.Opponent).AILevel);
        Assert.Single(_game.TakeErrors());
    }

    /// <summary>Where the tale has none, the name of the server's computer player counts.</summary>
    [Theory]
    [InlineData("mesStory_Opponent_1_1", "mesStory_Opponent", "mesStory_Opponent_1_1")]
    [InlineData("mesStory_Opponent", "mesStory_Opponent")]
    [InlineData(null)]
    public void A_storys_opponent_has_its_name_from_the_tale(string expected, params string[] texts)
    {
        M_MESSAGE_MULTI_DICT.UI.InitList([.. texts.Select(text => new M_MESSAGE_MULTI { m_Label = text, m_Text_JP = text })]);

        Assert.Equal(expected, new BattleTerms(new ChosenBattle(eBattleType.STORY) { s_StoryChapter = 1, s_StoryEpisode = 1 }).OpponentName);
    }

    /// <summary>Servers list king, guard and healer; some the healer before the guard, and some only their levels.</summary>
    [Theory]
    [InlineData(1, 5, 3, 9, 8)]
    [InlineData(1, 3, 5, 8, 9)]
    [InlineData(0, 0, 0, 9, 8)]
    public void The_computers_leaders_take_the_levels_of_the_server(int first, int second, int third, int healerLevel, int guardLevel)
    {
        var computer = new T_NPC_DATA
        {
            m_KGH = [Unit(first, level: 7), Unit(second, level: 8), Unit(third, level: 9)],
            m_Deck = [.. Deck.Select(id => Unit(id, level: 2))],
        };

        var deck = BattleDeck.Computer(new BattleTerms(new ChosenBattle(eBattleType.ARENA)), computer);

        Assert.Equal([(1, 7), (3, healerLevel), (5, guardLevel)], deck.Leaders.Select(unit => (unit.ID, unit.Level)));
        Assert.Equal(Deck.Order(), deck.Cards.Select(card => card.ID).Order());
    }

    private static T_UNIT_DATA Unit(int id, int level) =>
        new() { m_UnitID = id, m_ClassID = M_UNIT_PARAM_DICT.Instance.GetDictionary().GetValueOrDefault(id)?.m_ClassID ?? 1, m_Level = level, m_Skill = 1 };
}
