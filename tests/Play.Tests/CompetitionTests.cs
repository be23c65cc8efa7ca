/*
 * Runs two games at once on machines that share a server: Rita hosts a competition with an entry
 * code, and Hugo finds it, enters the code and watches her battle. Both sign up first, receive
 * tickets directly in the database, and only then enter the home. From there the steps alternate
 * between the games, because each one relies on what the other has just done.
 */
using Quillmoor.Records;
using Quillmoor.Server;

namespace Quillmoor.Play.Tests;

/// <summary>Two players in the same competition: its host, and one who was told the code.</summary>
public sealed class CompetitionTests : IDisposable
{
    private readonly VirtualScreen _screen = new();
    private readonly Machine _first = new() { Locale = "en_GB.UTF-8" };
    private readonly Machine _second;

    /// <summary>
    /// Set here because a field initialiser can't refer to another instance field.
    /// </summary>
    public CompetitionTests() => _second = new Machine(_first) { Screen = _screen, Locale = "en_GB.UTF-8" };

    public void Dispose()
    {
        // The second machine was built from the first and uses the screen, so it goes first and
        // the screen last.
        _second.Dispose();
        _first.Dispose();
        _screen.Dispose();
    }

    [PlayFact]
    public void A_player_joins_anothers_competition_and_watches_the_host()
    {
        _first.Play(rita => _second.Play(hugo =>
        {
            CommonSteps.InParallel(() => rita.SignUp("Rita"), () => hugo.SignUp("Hugo"));
            // Both players must have signed up by now, or the loop in GiveTickets would not find
            // them.
            GiveTickets();
            CommonSteps.InParallel(rita.EnterHome, hugo.EnterHome);

            OpenCompetitions(rita);
            // Tapping repeats until the opposite button shows, which proves that the section has
            // unfolded.
            rita.WaitUntil(
                () =>
                {
                    rita.TapIfThere("Secret/More");
                    return rita.Sees("Secret/Less");
                },
                "an entry code");
            rita.Tap("Btn_Create");
            rita.Tap("Btn_Yes");
            rita.See("Btn_Copy");
            var code = rita.TextOf("Code/Text");
            // At a speed of 0.2, ten seconds of game time take fifty real ones, which leaves Hugo
            // time to find the competition and type the code.
            rita.SlowDownToMeet();
            rita.Tap("Btn_Battle");

            // Competitions that end first are listed first.
            OpenCompetitions(hugo);
            hugo.Tap("Tab_Find");
            hugo.Tap("Content/Tent");
            hugo.Read("Rita");
            hugo.Tap("Btn_Enter");
            hugo.Tap("Btn_Yes");
            hugo.Write("Input", code);
            rita.SetSpeed(1);
            rita.WaitForScene("Battle");
            rita.See("Btn_Auto");

            // Hugo confirms the code only after Rita's battle is under way, so that there is
            // something to watch.
            hugo.Tap("Btn_OK");
            hugo.SetSpeed(1);
            hugo.Tap("Btn_Watch");
            hugo.WaitForScene("Battle");
            hugo.See("Btn_Front");
            hugo.Read("Rita");
            rita.WaitUntil(() => rita.TextOf("Watchers/Count/Number") == "1", "a spectator");
        }, "competition-2"), "competition-1");
    }

    private static void OpenCompetitions(RunningGame game)
    {
        game.Tap("Btn_Special");
        game.Tap("Offer_2_0");
    }

    /// <summary>New players can't hold a competition on their first day.</summary>
    private void GiveTickets() => _first.ChangeData(database =>
    {
        var players = new PlayerStore(database);
        // Walks up the consecutive IDs from the first and stops at the first one without a player.
        for (var id = PlayerStore.FirstID; players.Find(id) is { } player; id++)
        {
            Holdings.Record(player, ITEM_ID.HUNT_TICKET).m_Num = 1;
            players.Save(player);
        }
    });
}
