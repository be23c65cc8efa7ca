namespace Quillmoor.Play.Tests;

/// <summary>Common first steps of many tests.</summary>
public static class CommonSteps
{
    /// <summary>Runs the actions of several players in parallel.</summary>
    public static void InParallel(params Action[] deeds) => Task.WaitAll([.. deeds.Select(Task.Run)]);

    /// <summary>From the start on a new machine to the page for entering a name.</summary>
    public static void GoToName(this RunningGame game)
    {
        game.Tap("Btn_NewGame");
        game.Tap("Btn_Terms_Yes");
        game.Tap("Btn_Privacy_Yes");
    }

    /// <summary>From the start on a new machine to the title, which waits for a tap.</summary>
    public static void SignUp(this RunningGame game, string name)
    {
        game.GoToName();
        game.Write("Input_Name", name);
        game.Tap("Btn_Regist_OK");
        game.See("Tap");
    }

    /// <summary>From the start on a new machine to the home.</summary>
    public static void GoHome(this RunningGame game, string name)
    {
        game.SignUp(name);
        game.EnterHome();
    }

    /// <summary>From the start to the home on a machine with an existing player.</summary>
    public static void ComeHome(this RunningGame game)
    {
        game.WaitForScene("LoginTitle");
        game.EnterHome();
    }

    /// <summary>From the title to the home.</summary>
    public static void EnterHome(this RunningGame game)
    {
        game.Tap("Tap");
        game.SeeHome();
    }

    /// <summary>
    /// Taps through the windows that greet the player on a new day, until the home can be used. Between a sheet and the news it appears
    /// only briefly.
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

    /// <summary>
    /// Searches have a short timeout; slowing the games down gives even a slow machine time to bring all players together.
    /// </summary>
    public static void SlowDownToMeet(this RunningGame game) => game.SetSpeed(0.2);

    /// <summary>
    /// From a search to the battle. Battles with others run in real time, or stalls would count for longer than they last.
    /// </summary>
    public static void MeetInBattle(this RunningGame game)
    {
        game.WaitForScene("Battle");
        game.SetSpeed(1);
        game.See("Btn_Auto");
    }

    /// <summary>The player's points for cards.</summary>
    public static int Points(this RunningGame game) => int.TryParse(game.TextOf("Points/Number"), out var points) ? points : 0;
}
