using Newtonsoft.Json;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Opens the game in its window. Developers also use: look NAME FILE [option=value …], play battle [option=value …]; tests: watched
/// </summary>
public static class Program
{
    private static GameWindow s_window;

    public static void Quit() => s_window?.Close();

    public static int Main(string[] args)
    {
        try
        {
            using var log = new LogFile(Folders.Logs);
            return args is ["look" or "play", ..] ? Develop(args) : PlayGame(watched: args is ["watched"]);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Without a folder of its own the game could keep neither a log nor the player.
            GameWindow.Tell("Quillmoor", $"The game can't write to {Folders.Home}.\n\n{error.Message}");
            return 1;
        }
    }

    /// <summary>Whoever works on the game sits at a console.</summary>
    private static int Develop(string[] args)
    {
        try
        {
            switch (args)
            {
                case ["look", "all", var folder, .. var options]:
                    ScreenPictures.SaveAll(folder, new DevOptions(options));
                    return 0;
                case ["look", var name, var file, .. var options]:
                    Preview.Save(name, file, options);
                    return 0;
                case ["play", "battle", .. var wishes]:
                    PlayBattle(wishes);
                    return 0;
                default:
                    Console.Error.WriteLine("Say what to look at and which file gets the picture, or play battle.");
                    return 2;
            }
        }
        catch (Exception error) when (error is ArgumentException or FormatException or IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine(error.Message);
            return 1;
        }
    }

    private static int PlayGame(bool watched)
    {
        // A deployment file of one's own names another server; without it the game brings its own.
        var deployment = Environment.GetEnvironmentVariable("QUILLMOOR_DEPLOYMENT");
        LocalServer server = null;
        try
        {
            server = deployment is null ? LocalServer.Start() : null;
            Deployment.Load(deployment ?? Path.Combine(Folders.Server, "deployment.json"));
            Play(watched);
            return 0;
        }
        catch (Exception error) when (error is InvalidOperationException or IOException or JsonException)
        {
            Log.Error("The game can't start", error);
            GameWindow.Tell("Quillmoor", error.Message);
            return 1;
        }
        finally
        {
            server?.Dispose();
        }
    }

    private static void Play(bool watched)
    {
        var host = new GameHost();
        s_window = new GameWindow(host.World, "Quillmoor");
        if (!s_window.HasDisplay)
        {
            Log.Warning("There is no display: the game runs, but nobody sees it.");
        }

        if (watched)
        {
            new Watcher(host.World, s_window).Begin();
        }

        SoundDevice.Open();
        host.Start();
        s_window.Run();
    }

    private static void PlayBattle(string[] wishes)
    {
        var game = new OfflineGame();
        s_window = new GameWindow(game.World, "Quillmoor");
        SoundDevice.Open();
        game.Start(eLanguage.EN);
        Scene_Battle.s_Plan = PracticeBattle.Make(new DevOptions(wishes).Get);
        game.Open(nameof(AppManager.eScene.Battle));
        s_window.Run();
    }
}
