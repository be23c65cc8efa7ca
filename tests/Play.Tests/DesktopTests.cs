/*
 * Plays a practice battle among other windows and checks that a held card is let go when the game
 * is covered or minimised, and that the battle stands still while minimised. A window manager runs
 * for the whole test: it starts before the machine is created and is killed after the machine is
 * disposed of.
 */
using System.Diagnostics;

namespace Quillmoor.Play.Tests;

/// <summary>The game on a desktop with other windows.</summary>
public sealed class DesktopTests : IDisposable
{
    private readonly Process _windowManager = Process.Start("openbox", "--sm-disable");
    private readonly Machine _machine = new();

    public void Dispose()
    {
        _machine.Dispose();
        _windowManager.Kill();
        _windowManager.WaitForExit();
        _windowManager.Dispose();
    }

    [PlayFact]
    public void A_solo_battle_pauses_while_minimised_and_plays_no_held_card() => _machine.Play(game =>
    {
        const string heldCard = "Card/Group/Figures";
        game.GoHome("Rita");
        game.Tap("Btn_Practice");
        game.Tap("Btn_OK");
        game.WaitForScene("Battle");
        game.WaitUntil(() => game.Points() >= 5, "the points for a card");
        TakeCard();
        game.Cover(() =>
        {
            // The button is released while the game is covered, yet the card must still leave the
            // hand.
            game.Release();
            game.WaitUntil(() => game.SpotOf(heldCard) is null, "the card to be let go");
        });

        TakeCard();
        var (time, points) = ("", 0);
        game.Minimise(() =>
        {
            game.Release();
            (time, points) = (game.TextOf("Clock/Time"), game.Points());
            // Five seconds would move a running clock, so an equal time afterwards proves the
            // pause.
            Thread.Sleep(TimeSpan.FromSeconds(5));
        });
        game.Read("バトルに戻ります");
        Assert.Equal(time, game.TextOf("Clock/Time"));
        game.Tap("Btn_OK_Page");
        game.WaitUntil(() => game.TextOf("Clock/Time") != time, "the battle to go on");
        // Had the held card been played, its cost would have pushed the points below the earlier
        // reading. They may have grown since, up to 10.
        Assert.InRange(game.Points(), points, 10);

        game.Minimise(() => time = game.TextOf("Clock/Time"));
        game.See("Btn_OK_Page");
        // The first return used the button; this one checks that Escape resumes the battle as
        // well.
        game.Press(Key.Escape);
        game.WaitUntil(() => game.TextOf("Clock/Time") != time, "the battle to go on");

        void TakeCard()
        {
            game.Pull("Deck_Unit", "Guides");
            game.WaitUntil(() => game.SpotOf(heldCard) is not null, "the card to be held");
        }
    });
}
