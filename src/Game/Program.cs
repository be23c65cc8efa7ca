using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Opens the game in its window.</summary>
public static class Program
{
    private static GameWindow s_window;

    public static void Quit() => s_window?.Close();

    public static int Main()
    {
        using var log = new LogFile(Folders.Logs);
        Deployment.Load(Folders.Deployment);
        var host = new GameHost();
        s_window = new GameWindow(host.World, "Quillmoor");
        if (!s_window.HasDisplay)
        {
            Log.Warning("There is no display: the game runs, but nobody sees it.");
        }

        if (SoundDevice.Open())
        {
            Log.Info("Sound is on.");
        }

        host.Start();
        s_window.Run();
        return 0;
    }
}
