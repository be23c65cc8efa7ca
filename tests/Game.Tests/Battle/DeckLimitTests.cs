using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

public sealed class DeckLimitTests : IDisposable
{
    private readonly GameWorld _game = new GameWorld().StartOpen();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_developer_finds_the_computers_deck_again()
    {
        var deck = new CPU_DECK_DATA();
        Array.Reverse(deck.m_ID);
        CPU_DECK_DATA.Save_DeckData(deck);
        AppPlayerPrefs.LoadData();

        Assert.Equal(deck.m_ID, CPU_DECK_DATA.Load_DeckData().m_ID);
        Assert.Equal(8, deck.m_ID.Distinct().Count());
    }

    [Theory]
    [InlineData(new[] { 10, 17, 37, 30, 23, 20, 49 })]
    [InlineData(new[] { 10, 17, 37, 30, 23, 20, 49, 999999 })]
    [InlineData(null)]
    public void A_deck_that_cant_be_used_gives_way_to_the_first_cards(int[] ids)
    {
        CPU_DECK_DATA.Save_DeckData(new CPU_DECK_DATA { m_ID = ids });

        Assert.Equal(new CPU_DECK_DATA().m_ID, CPU_DECK_DATA.Load_DeckData().m_ID);
        _game.TakeErrors();
    }
}
