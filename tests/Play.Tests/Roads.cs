namespace Quillmoor.Play.Tests;

/// <summary>Ways through the game that many tests begin with.</summary>
public static class Roads
{
    /// <summary>Several players at once.</summary>
    public static void Together(params Action[] deeds) => Task.WaitAll([.. deeds.Select(Task.Run)]);

    /// <summary>From the start on a new machine to the page that asks for a name.</summary>
    public static void GoToName(this RunningGame game)
    {
        game.Tap("Entrance");
        game.Tap("Btn_NewGame");
        game.Tap("Btn_Terms_Yes");
        game.Tap("Btn_Privacy_Yes");
    }

    /// <summary>From the start on a new machine to the title that waits for a tap.</summary>
    public static void SignUp(this RunningGame game, string name)
    {
        game.GoToName();
        game.Write("Input_Name", name);
        game.Tap("Btn_Regist_OK");
        game.See("Tap");
    }

    /// <summary>From the start on a new machine to the home, with everything downloaded.</summary>
    public static void GoHome(this RunningGame game, string name)
    {
        game.SignUp(name);
        game.DownloadAndGoHome();
    }

    /// <summary>From the title on a machine that has no content yet to the home.</summary>
    public static void DownloadAndGoHome(this RunningGame game)
    {
        game.Tap("Tap");
        game.Tap("Btn_OK_Page");
        game.SeeHome();
    }

    /// <summary>From the start on a machine that knows its player to the home.</summary>
    public static void ComeHome(this RunningGame game)
    {
        game.Tap("Entrance");
        game.StartAtOnce();
    }

    /// <summary>From the title to the home, with nothing to fetch on the way.</summary>
    public static void StartAtOnce(this RunningGame game)
    {
        game.Tap("Tap");
        game.SeeHome();
    }

    /// <summary>
    /// Taps through what greets the player of a new day, until the home itself can be used. It shows for a moment between a sheet and the
    /// news.
    /// </summary>
    private static void SeeHome(this RunningGame game)
    {
        const int enoughLooks = 10;
        var looks = 0;
        game.WaitUntil(
            () =>
            {
                looks = game.Sees("Btn_Arena") ? looks + 1 : 0;
                if (looks == 0 && !game.TapIfThere("Tap"))
                {
                    game.TapIfThere("Close");
                }

                return looks >= enoughLooks;
            },
            "the home");
    }

    /// <summary>Nobody searches for long; in slow games even a slow machine brings everybody together.</summary>
    public static void TakeTimeToMeet(this RunningGame game) => game.GoAtSpeed(0.2);

    /// <summary>
    /// From a search to the battle. Who fights with others keeps to real time, or stalls would count for more than they last.
    /// </summary>
    public static void MeetInBattle(this RunningGame game)
    {
        game.WaitForScene("Battle");
        game.GoAtSpeed(1);
        game.See("Btn_Auto");
    }

    /// <summary>What the player of a battle has for cards.</summary>
    public static int Points(this RunningGame game) => int.TryParse(game.TextOf("Points/Number"), out var points) ? points : 0;
}
