using Newtonsoft.Json;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Opens the game in its window; tests start it as "watched".</summary>
public static class Program
{
    /// <summary>The window that closes when the game ends itself.</summary>
    public static GameWindow Window { get; set; }

    public static void Quit() => Window?.Close();

    public static int Main(string[] args)
    {
        try
        {
            using var log = new LogFile(Folders.Logs);
            return PlayGame(watched: args is ["watched"]);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Without a folder of its own the game could keep neither a log nor the player.
            GameWindow.Tell("Quillmoor", $"The game can't write to {Folders.Home}.\n\n{error.Message}");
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
        Window = new GameWindow(host.World, "Quillmoor");
        if (!Window.HasDisplay)
        {
            Log.Warning("There is no display: the game runs, but nobody sees it.");
        }

        if (watched)
        {
            new Watcher(host.World, Window).Begin();
        }

        SoundDevice.Open();
        host.Start();
        Window.Run();
    }
}
