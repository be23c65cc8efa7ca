namespace Quillmoor.Play.Tests;

public sealed class BattleTests : IDisposable
{
    private readonly Machine _machine = new();

    public void Dispose() => _machine.Dispose();

    [PlayFact]
    public void APracticeBattleBeginsFromTheHome() => _machine.Play(game =>
    {
        game.GoHome("Rita");
        game.Tap("Btn_Practice");
        game.Tap("Btn_OK");
        game.WaitForScene("Battle");
        game.Read("Rita");
        game.Read("2300");
    });
}
