using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

public sealed class DeckLimitTests : IDisposable
{
    private readonly GameWorld _game = new GameWorld().StartOpen();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_computers_deck_is_saved_for_developers()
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
    public void An_invalid_deck_is_replaced_by_the_default_one(int[] ids)
    {
        CPU_DECK_DATA.Save_DeckData(new CPU_DECK_DATA { m_ID = ids });

        Assert.Equal(new CPU_DECK_DATA().m_ID, CPU_DECK_DATA.Load_DeckData().m_ID);
        _game.TakeErrors();
    }
}
