/*
 * Plays a practice battle through to its result and back home, and checks how interrupted arena
 * battles are settled. The arena test needs its three runs in order: the first leaves a battle
 * undecided, the second reads of that loss and decides a new battle whose report is cut off, and
 * the third learns that the report arrived. The stored battles are then read from the database.
 */
using Quillmoor.Records;
using Quillmoor.Server;

namespace Quillmoor.Play.Tests;

public sealed class BattleTests : IDisposable
{
    private static readonly TimeSpan LongestBattle = TimeSpan.FromMinutes(6);

    private readonly Machine _machine = new();

    public void Dispose() => _machine.Dispose();

    [PlayFact]
    public void A_practice_battle_leads_from_the_home_to_its_result_and_back() => _machine.Play(game =>
    {
        game.GoHome("Rita");
        game.Tap("Btn_Practice");
        game.Tap("Btn_OK");
        game.WaitForScene("Battle");
        // Lives outside the lambda so that the highest reading survives from one poll to the next.
        var most = 0;
        game.WaitUntil(() => PlaysACard(game, ref most), "a card to be paid");
        game.Tap("Btn_Auto");
        // Splitting matches a text that is exactly "OK", not a longer one containing it.
        game.WaitUntil(() => game.Texts.Split(" | ").Contains("OK"), "the result", LongestBattle);
        game.WaitUntil(() => LeavesTheResult(game), "the way home");
        game.See("Btn_Practice");
    });

    [PlayFact]
    public void Closing_the_game_loses_a_battle_in_the_arena_unless_it_is_decided()
    {
        _machine.Play(game =>
        {
            game.GoHome("Rita");
            game.Tap("Btn_Arena");
            game.See("Btn_Auto");
        });
        var line = _machine.UseLossyLine();
        _machine.Play(game =>
        {
            game.Read("負けになりました");
            game.Tap("Btn_OK_Page");
            game.EnterHome();
            game.Tap("Btn_Arena");
            game.Tap("Btn_Auto");
            line.CutBeforeReport();
            game.WaitUntil(() => line.IsCut, "the report", LongestBattle);
        });
        // The line has to work again before the next run, which expects the delayed report to
        // reach the server.
        line.Mend();
        _machine.Play(game =>
        {
            game.Read("サーバーに届きました");
            game.Tap("Btn_OK_Page");
            game.EnterHome();
        });

        using var database = _machine.StopAndRead();
        // Exactly two battles are expected, the later one first. The decided one carries a claim,
        // while the abandoned one has none and counts as lost.
        Assert.Collection(
            new BattleStore(database).LastOf(PlayerStore.FirstID, eBattleType.ARENA),
            decided => Assert.NotNull(decided.Claim),
            left => Assert.Equal((null, (int)eBattleResult.LOSE), (left.Claim, left.Result!.m_Result)));
    }

    /// <summary>
    /// Drags a card onto the field. Points only ever decrease when a card is paid for. Does nothing before the battle has begun.
    /// </summary>
    private static bool PlaysACard(RunningGame game, ref int most)
    {
        game.Drag("Deck_Unit", "Guides");
        var points = game.Points();
        // Readings of 4, 5 and 3 leave most at 5, and 3 < 5 reports a paid card. While the points
        // can't be read they count as 0, and 0 < 0 keeps the wait going.
        most = Math.Max(most, points);
        return points < most;
    }

    /// <summary>The result accepts a tap anywhere once its stars have landed.</summary>
    private static bool LeavesTheResult(RunningGame game)
    {
        game.TapIfThere("ScreenTap");
        return game.Scene == "MenuCube";
    }
}
