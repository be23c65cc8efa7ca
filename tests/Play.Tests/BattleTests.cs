namespace Quillmoor.Play.Tests;

public sealed class BattleTests : IDisposable
{
    private static readonly TimeSpan LongestBattle = TimeSpan.FromMinutes(6);

    private readonly Machine _machine = new();

    public void Dispose() => _machine.Dispose();

    [PlayFact]
    public void APracticeBattleLeadsFromTheHomeToItsResult() => _machine.Play(game =>
    {
        game.GoHome("Rita");
        game.Tap("Btn_Practice");
        game.Tap("Btn_OK");
        game.WaitForScene("Battle");
        game.Tap("Btn_Auto");
        game.WaitUntil(() => game.Texts.Split(" | ").Contains("OK"), "the result", LongestBattle);
    });
}
