using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>Validation of the units that another player's client brings into a battle.</summary>
public sealed class BroughtUnitsTests
{
    private const string Owned = "1,1,3,1/3,1,1,1/5,1,1,1/10,1,4,2/17,1,1,1/18,3,1,1";

    [Theory]
    [InlineData("1,1,3,1/3,1,1,1/5,1,1,1/10,1,4,2/18,3,1,1", true)]
    [InlineData("1,1,3,1/3,1,1,1/5,1,1,1/10,1,5,2/18,3,1,1", false)]
    [InlineData("1,1,3,1/3,1,1,1/5,1,1,1/10,1,4,2/20,1,1,1", false)]
    [InlineData("1,1,3,1/3,1,1,1/5,1,1,1/10,1,4,2/10,1,4,2", false)]
    [InlineData("1,1,3,1/3,1,1,1/5,1,1,1/10,1,4,2/1,1,3,1", false)]
    [InlineData("10,1,4,2/3,1,1,1/5,1,1,1/17,1,1,1", false)]
    public void Only_owned_units_with_their_levels_are_accepted(string brought, bool isPossible)
    {
        var units = UnitsOf(brought);
        var setup = new SetupUserData { m_ID = 0, m_main_Info_List = units[..3], m_unit_Info_List = units[3..] };

        Assert.Equal(isPossible, Brought(commonLevel: 0).IsPossible(setup));
    }

    /// <summary>Those whom two players fight together are as strong as the tables say.</summary>
    [Theory]
    [InlineData(9, null, true)]
    [InlineData(10, null, false)]
    [InlineData(10, 0, false)]
    [InlineData(24, 20, true)]
    [InlineData(25, 20, false)]
    public void The_levels_of_computer_players_are_limited(int level, int? lead, bool isPossible)
    {
        var setup = new SetupUserData { m_ID = 1, m_unit_Info_List = UnitsOf($"48,4,{level},1") };
        var match = lead is null ? null : new M_TAG_MATCH_DATA { UNIT = [new UnitInfo { LV = lead.Value }] };

        Assert.Equal(isPossible, Brought(commonLevel: 0).IsPossible(setup, match));
    }

    [Theory]
    [InlineData("1,1,7,1/3,1,7,1/5,1,7,1/10,1,7,1", true)]
    [InlineData("1,1,7,1/3,1,7,1/5,1,7,1/10,1,4,2", false)]
    [InlineData("1,1,7,1/3,1,7,1/5,1,7,1/20,1,7,1", false)]
    public void With_a_common_level_all_units_must_have_it(string brought, bool isPossible)
    {
        var units = UnitsOf(brought);
        var setup = new SetupUserData { m_ID = 0, m_main_Info_List = units[..3], m_unit_Info_List = units[3..] };

        Assert.Equal(isPossible, Brought(commonLevel: 7).IsPossible(setup));
    }

    /// <summary>The relay may belong to a server that names nobody's. Ours names everybody's.</summary>
    [Theory]
    [InlineData("", 0, true)]
    [InlineData("", 7, false)]
    [InlineData(Owned, 0, false)]
    public void Players_whose_units_are_unknown_are_believed_only_if_the_others_are_unknown_too(string others, int commonLevel, bool isPossible)
    {
        var units = UnitsOf(Owned);
        var setup = new SetupUserData { m_ID = 0, m_main_Info_List = units[..3], m_unit_Info_List = units[3..] };
        var brought = Brought(commonLevel, "", others);

        Assert.Equal(isPossible, brought.IsPossible(setup));
        Assert.True(brought.IsPossible(new SetupUserData { m_ID = 2, m_unit_Info_List = units[3..] }));
    }

    /// <summary>Companions scatter with those of the same card.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(18, false)]
    public void A_card_cant_claim_to_be_another_cards_companion(int card, bool isPossible)
    {
        var units = UnitsOf(Owned);
        units[3].m_RootUnitID = card;
        var setup = new SetupUserData { m_main_Info_List = units[..3], m_unit_Info_List = units[3..] };

        Assert.Equal(isPossible, setup.TakeParamFromTables(isComputer: false));
    }

    /// <param name="commonLevel">Zero where everybody keeps their own levels.</param>
    /// <param name="owned">The units of each player.</param>
    private static BroughtUnits Brought(int commonLevel, params string[] owned) => new(
        [.. owned.DefaultIfEmpty(Owned).Select(units => new RelayMember { Units = units })],
        lent: [],
        id => commonLevel > 0 ? new UnitInfo { ID = id, CLASS_LV = 1, LV = commonLevel, SKILL_LV = 1 } : null);

    private static List<UNIT_INFO> UnitsOf(string text)
    {
        var deck = new DECK_UNIT_JSON();
        deck.FromJson(text);
        return [.. Enumerable.Range(0, deck.m_DeckList.Count).Select(i =>
        {
            var info = new UNIT_INFO();
            info.SetDataParam(deck.GetUnitData(i));
            return info;
        })];
    }
}
