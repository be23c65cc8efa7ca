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
        game.Tap("Tab_4");
        game.WaitUntil(() => !game.Sees("Btn_Arena"), "the battle face to leave");
        game.Tap("Tab_1");
        game.See("Btn_Arena");
        game.Drag("Btn_Multi", "Btn_Practice");
        game.WaitUntil(() => !game.Sees("Btn_Arena"), "the battle face to leave");
    });
}
