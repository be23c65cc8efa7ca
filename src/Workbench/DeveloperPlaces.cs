using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Game;
using Quillmoor.Records;

namespace Quillmoor.Workbench;

/// <summary>Opens the game in a window for developers, directly at the place they want to try out, with their tools available.</summary>
public static class DeveloperPlaces
{
    /// <summary>Scenes by the names that ./dev play accepts.</summary>
    private static readonly Dictionary<string, string> Scenes = new()
    {
        ["battle"] = nameof(AppManager.eScene.Battle),
        ["sandbox"] = nameof(AppManager.eScene.Battle),
        ["walk"] = "UnitTest",
        ["march"] = "UnitDebug",
        ["system"] = "SystemSetting",
        ["stories"] = "ScenarioCheck",
        ["home"] = nameof(AppManager.eScene.MenuCube),
    };

    /// <param name="options">
    /// language=JP; turns (the game pauses until a number of seconds to continue is entered); at home story=1-5 (as a player who has
    /// just reached that episode); in a battle and in the sandbox the options of <see cref="PracticeBattle"/>.
    /// </param>
    internal static void Play(string place, DevOptions options)
    {
        var scene = Scenes.GetValueOrDefault(place)
            ?? throw new ArgumentException($"Unknown place {place}; ./dev play lists them all.");
        var game = new OfflineGame();
        var window = Game.Program.Window = new GameWindow(game.World, "Quillmoor");
        SoundDevice.Open();
        game.Start(Enum.Parse<eLanguage>(options.Get("language", "EN")));
        AppManager.Instance.isDebugMode = true;
        if (scene == nameof(AppManager.eScene.Battle))
        {
            var plan = PracticeBattle.Make((name, fallback) => options.Get(name, name == place ? "" : fallback));
            AppManager.GameData.Battle = new ChosenBattle(plan);
        }
        else if (options.Get("story", "") is { Length: > 0 } story)
        {
            var page = story.Split('-').Select(number => int.Parse(number, CultureInfo.InvariantCulture)).ToArray();
            game.ComeAs(eTutorial.END, hoursLater: 0, (player, _) => StoryReader.Bring(player, chapter: page[0], episode: page[1]));
        }

        game.Open(scene);
        if (options.Get("turns", "no") != "no")
        {
            new Thread(() => TakeTurns(window)) { IsBackground = true }.Start();
        }

        window.Run();
    }

    private static void TakeTurns(GameWindow window)
    {
        window.Speed = 0;
        while (Console.ReadLine() is { } seconds)
        {
            window.Speed = 1;
            Thread.Sleep(TimeSpan.FromSeconds(double.Parse(seconds, CultureInfo.InvariantCulture)));
            window.Speed = 0;
        }
    }
}
