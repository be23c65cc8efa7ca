namespace Quillmoor.Play.Tests;

/// <summary>A new player's first half hour in the tutorial.</summary>
public sealed class LessonTests : IDisposable
{
    private const string LastWords = "よい風が吹きますように";

    /// <summary>Everything the tutorial asks for on its way. Only the current request can be tapped.</summary>
    private static readonly string[] Asked =
    [
        "Speech/Page", "Tab_0", "Tab_1", "Btn_Arena", "Capsules/Slot_0", "Btn_Star", "event_treasure_chest", "Battle_ResultRewardWindow/Back/Ok",
        "DeckCards/", "Btn_Growth", "Btn_LEVEL_UP", "Btn_SKILL_UP", "Btn_LIMIT_UP", "Btn_Ok", "Menu_AutoClassUpWindow", "Btn_Back", "AllValues/", "Tap",
    ];

    /// <summary>What the home still shows after the tutorial.</summary>
    private static readonly string[] Greetings = ["Speech/Page", "Tap", "Battle_ResultRewardWindow/Back/Ok"];

    private readonly Machine _machine = new(hasLessons: true);

    public void Dispose() => _machine.Dispose();

    /// <summary>
    /// The game is closed twice on the way, and continues where it was. Lost answers neither give anything twice nor block the player.
    /// </summary>
    [PlayFact]
    public void The_tutorial_leads_from_the_title_through_two_battles_to_the_story()
    {
        var line = _machine.UseLossyLine();
        _machine.Play(game =>
        {
            game.SignUp("Rita");
            game.Tap("Tap");
            FollowUntil(game, () => game.Sees("Carried"), "a card to drag");
            game.Drag("Carried", "Target");
            FollowUntil(game, () => game.Scene == "Battle", "the first battle");
            game.See("SkipBtn");
        });
        _machine.Play(game =>
        {
            game.Tap("Tap");
            FollowUntil(game, () => game.Scene == "Battle", "the first battle again");
            WinBattle(game);
            line.LoseNextAnswer();
            FollowUntil(game, () => game.Sees("Btn_LEVEL_UP"), "the first growth");
        });
        _machine.Play(game =>
        {
            game.Tap("Tap");
            FollowUntil(game, () => game.Scene == "Battle", "the second battle");
            SkipBattle(game);
            line.LoseNextAnswer();
            FollowUntil(game, () => game.Texts.Contains(LastWords), "the end of the lessons");
            FollowUntil(game, () => game.Sees("Episode_1/Body/Plate"), "the way into the story", Greetings);
            game.Tap("Episode_1/Body/Plate");
            game.Tap("coin_button");
            game.WaitForScene("Scenario");
        });
    }

    /// <summary>Does whatever the game asks for.</summary>
    private static void FollowUntil(RunningGame game, Func<bool> isThere, string what, string[]? asked = null) => game.WaitUntil(
        () =>
        {
            if (isThere())
            {
                return true;
            }

            if (Array.Find(asked ?? Asked, game.Sees) is { } node)
            {
                game.TapIfThere(node);
            }

            return false;
        },
        what,
        TimeSpan.FromMinutes(3));

    /// <summary>Reads and follows the instructions, then plays the first card repeatedly until the opposing king has fallen.</summary>
    private static void WinBattle(RunningGame game)
    {
        ((int X, int Y) Card, (int X, int Y) Field)? way = null;
        game.SetSpeed(6);
        game.WaitUntil(
            () =>
            {
                game.TapIfThere("Speech/Page");
                if (game.SpotOf("Drag/Dot_0") is { } first && game.SpotOf("Drag/Dot_1") is { } second && game.SpotOf("Drag/Ghost") is { } end)
                {
                    way = (((2 * first.X) - second.X, (2 * first.Y) - second.Y), end);
                }

                if (game.SpotOf("Event_Battle_Guide/Tap") is { } unit)
                {
                    game.TapAt(unit);
                }
                else if (way is { } known)
                {
                    game.Drag(known.Card, known.Field);
                }

                return game.Sees("ScreenTap") || game.Sees("Btn_Right");
            },
            "the end of the battle");
        game.SetSpeed(3);

        // If the king fell while a card was being played, that tap has already closed the result.
        game.WaitUntil(
            () =>
            {
                game.TapIfThere("ScreenTap");
                return game.Sees("Btn_Right");
            },
            "the question whether to practise again");
        game.Tap("Btn_Right");
        game.WaitForScene("MenuCube");
    }

    private static void SkipBattle(RunningGame game)
    {
        game.Tap("SkipBtn");
        game.Tap("Btn_GiveUp");
        game.Tap("ScreenTap");
        game.WaitForScene("MenuCube");
    }
}
