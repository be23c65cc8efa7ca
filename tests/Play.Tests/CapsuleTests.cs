/*
 * Buys a draw from a booth while the server crashes around the confirmation, then compares the
 * energy before and after to prove that the draw was paid for exactly once.
 */
namespace Quillmoor.Play.Tests;

public sealed class CapsuleTests : IDisposable
{
    private const int Price = 60;

    private readonly Machine _machine = new();

    public void Dispose() => _machine.Dispose();

    [PlayFact]
    public void A_draw_is_paid_once_even_if_the_server_crashes() => _machine.Play(game =>
    {
        game.GoHome("Rita");
        game.Tap("Tab_3");
        game.See("Booth_800001");
        var energy = int.Parse(game.TextOf("Energy/Number"));
        game.Tap("Booth_800001");
        game.Tap("Turn_0");
        game.See("Btn_Yes");
        // The confirmation is already open, so the crash comes between the offer and the tap that
        // accepts it.
        _machine.CrashServer();
        game.Tap("Btn_Yes");
        game.WaitUntil(() => HurriesBack(game), "the return from the draw");
        game.Tap("Btn_Return");
        game.See("Booth_800001");
        // A second payment would show 120 less instead of 60, and a lost one no change.
        Assert.Equal($"{energy - Price}", game.TextOf("Energy/Number"));
    });

    /// <summary>Taps whatever part of the ceremony is visible. Its end offers another draw to players who can pay for it.</summary>
    private static bool HurriesBack(RunningGame game)
    {
        // Parts that are absent are skipped, so each poll advances whichever stage is showing
        // until Btn_Return appears.
        foreach (var part in new[] { "Machine", "Reveals", "Menu_AutoClassUpWindow", "Btn_Ok", "Btn_Ok_Single" })
        {
            game.TapIfThere(part);
        }

        return game.Sees("Btn_Return");
    }
}
