namespace Quillmoor.Play.Tests;

/// <summary>The home as a player uses it.</summary>
public sealed class HomeTests : IDisposable
{
    private readonly Machine _machine = new();

    public void Dispose() => _machine.Dispose();

    [PlayFact]
    public void TheCubeTurnsByTabAndBySwipe() => _machine.Play(game =>
    {
        game.GoHome("Rita");
        game.Tap("Tab_0");
        game.See("Deck_Dropdown");
        game.Tap("Tab_1");
        game.See("Btn_Arena");
        game.Drag("Btn_Practice", "Btn_Multi");
        game.See("Deck_Dropdown");
    });

    [PlayFact]
    public void ThePlayerLooksForAnOpponentAndTurnsBack() => _machine.Play(game =>
    {
        game.GoHome("Rita");
        game.Tap("EmblemBack");
        game.Read("エンブレム");
        game.Tap("Close");
        game.Tap("Btn_Arena");
        game.WaitForScene("Matching");
        game.Tap("Btn_Cancel");
        game.WaitForScene("MenuCube");
        game.See("Btn_Arena");
    });

    [PlayFact]
    public void AUnitIsDraggedIntoTheDeckAndStaysThere()
    {
        var cost = "";
        _machine.Play(game =>
        {
            game.GoHome("Rita");
            game.Tap("Tab_0");
            game.See("Deck_Dropdown");
            var before = game.TextOf("AverageCost/Number");
            game.Drag("ListCards/インクのしずく", "DeckCards/野うさぎの従者");
            game.See("ListCards/野うさぎの従者");
            cost = game.TextOf("AverageCost/Number");
            Assert.NotEqual(before, cost);
        });
        _machine.Play(game =>
        {
            game.ComeHome();
            game.Tap("Tab_0");
            game.See("ListCards/野うさぎの従者");
            Assert.Equal(cost, game.TextOf("AverageCost/Number"));
        });
    }

    [PlayFact]
    public void AUnitGrowsForCoins() => _machine.Play(game =>
    {
        game.GoHome("Rita");
        game.Tap("Tab_0");
        game.Tap("DeckCards/ファーン");
        game.Tap("Btn_Growth");
        game.Tap("Btn_LEVEL_UP");
        game.Tap("Changes");
        game.WaitUntil(() => game.TextOf("Menu_Profile_UnitWindow/Window/Frame/Body/Level/Number") == "2", "the second level");
    });
}
