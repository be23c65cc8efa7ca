using Quillmoor.Engine;
using Quillmoor.Game;
using Quillmoor.Records;

namespace Quillmoor.Workbench;

/// <summary>Opens the game in a window for developers, at the place where they want to try something out, with their switches at hand.</summary>
public static class DeveloperPlaces
{
    /// <summary>By the names that ./dev play takes.</summary>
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

    /// <param name="options">language=JP; in a battle and in the sandbox what <see cref="PracticeBattle"/> knows.</param>
    internal static void Play(string place, DevOptions options)
    {
        var scene = Scenes.GetValueOrDefault(place) ?? throw new ArgumentException($"There is no place named {place}; ./dev play lists what there is.");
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

        game.Open(scene);
        window.Run();
    }
}
