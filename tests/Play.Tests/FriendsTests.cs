/*
 * Takes two games on a shared server from sign-up through a friend request, a chat stamp and a
 * battle to the entry in their timeline. Steps that don't depend on the other player run in
 * parallel. The rest alternate, each side waiting until the effect of the other's last step is
 * visible. The games are slowed down while they search for each other and return to normal speed
 * in MeetInBattle.
 */
namespace Quillmoor.Play.Tests;

/// <summary>Two players who become friends on one server, chat and fight.</summary>
public sealed class FriendsTests : IDisposable
{
    /// <summary>
    /// Overrides the usual wait for the result, as the battle plays itself to its end.
    /// </summary>
    private static readonly TimeSpan LongestBattle = TimeSpan.FromMinutes(6);

    private readonly VirtualScreen _screen = new();
    private readonly Machine _first = new() { Locale = "en_GB.UTF-8" };
    private readonly Machine _second;

    public FriendsTests() => _second = new Machine(_first) { Screen = _screen, Locale = "en_GB.UTF-8" };

    public void Dispose()
    {
        // Reverse order of dependence: the second machine relies on both the first machine and the
        // screen.
        _second.Dispose();
        _first.Dispose();
        _screen.Dispose();
    }

    [PlayFact]
    public void Two_players_become_friends_chat_and_fight()
    {
        // Nested so that both games stay open until the last step of the inner lambda.
        _first.Play(rita => _second.Play(hugo =>
        {
            CommonSteps.InParallel(() => rita.GoHome("Rita"), () => hugo.GoHome("Hugo"));
            rita.Tap("Btn_Friend");
            rita.Tap("Tabs/Tab_3");
            rita.See("Btn_Copy");
            var code = rita.TextOf("Own");

            hugo.Tap("Btn_Friend");
            hugo.Tap("Tabs/Tab_2");
            hugo.Write("Code", code);
            hugo.Tap("ByCode/Btn_Find");
            hugo.Tap("Btn_Apply");
            // The button to withdraw shows that the request was sent before Rita looks for it.
            hugo.See("Btn_Withdraw");

            rita.Tap("Tabs/Tab_1");
            rita.Tap("Lists/Tab_3");
            rita.Tap("Btn_Accept");
            rita.Read("Friends 1/50");
            rita.Tap("Tabs/Tab_0");
            rita.Read("You are friends now!");
            rita.Tap("Btn_Chat");
            rita.Tap("Stamp");
            rita.Read("\"Nice to meet you!\"");

            hugo.Tap("Tabs/Tab_0");
            hugo.Read("\"Nice to meet you!\"");
            hugo.Tap("Btn_Battle");
            hugo.Tap("Btn_Single");
            hugo.WaitForScene("Matching");

            // Rita sits by the fire, and is notified there.
            rita.Read("Who wants to battle?");
            RunningGame[] both = [rita, hugo];
            // Both games are slowed before Rita answers, since at a speed of 0.2 the search lasts
            // five times as long.
            Array.ForEach(both, CommonSteps.SlowDownToMeet);
            rita.Tap("Btn_R");
            foreach (var game in both)
            {
                game.MeetInBattle();
                // With both sides on automatic, the battle needs no further input.
                game.Tap("Btn_Auto");
            }

            // Each game has its own result to wait for and close. A failure in either one fails
            // the test, as InParallel waits for both and passes on their exceptions.
            CommonSteps.InParallel(() => ComeBack(rita), () => ComeBack(hugo));
        }, "friends-2"), "friends-1");
    }

    /// <summary>Fights to the end, and finds the battle in the timeline.</summary>
    private static void ComeBack(RunningGame game)
    {
        game.WaitUntil(() => game.Texts.Split(" | ").Contains("OK"), "the result", LongestBattle);
        // Which windows follow the result can vary, so each poll tries them all until the home
        // scene is reached.
        game.WaitUntil(
            () =>
            {
                game.TapIfThere("ScreenTap");
                game.TapIfThere("Battle_ResultRewardWindow/Tap");
                game.TapIfThere("Btn_OK_Page");
                return game.Scene == "MenuCube";
            },
            "the way home");
        game.Read("The battle is over");
    }
}
