using Newtonsoft.Json;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Opens the game in its window, with the link or the invitation it was started with, if any; tests start it as "watched".
/// </summary>
public static class Program
{
    /// <summary>The server's files alone take a megabyte.</summary>
    private const long FullDisk = 1 << 20;

    private const string Watched = "watched";

    /// <summary>The window to close when the game quits; null where none is shown.</summary>
    public static GameWindow? Window { get; set; }

    public static void Quit() => Window?.Close();

    public static int Main(string[] args)
    {
        RecordContext.Language = AppPlayerPrefs.DesktopLanguage;
        try
        {
            var link = args.FirstOrDefault(a => a.StartsWith(AppConfig.APP_CUSTOM_SCHEME, StringComparison.Ordinal)) ?? "";
            var invitation = args.FirstOrDefault(a => a.Length > 0 && a != link && a != Watched);
            if (invitation is not null)
            {
                Folders.Visit(Deployment.ReadInvitation(invitation).GetFolder());

                // Saves the guest the download, see AssetBundleSystem.
                AssetBundleSystemUtility.BootFolder = Path.Combine(Folders.Packaged, "..", "bundles");
            }
            else if (link.Length > 0 && GameSeat.FindGuest() is { } guest)
            {
                // The desktop starts the player's own game. If the guest's is just closing, it finds the link at its next start.
                Folders.Home = guest;
                GameSeat.Take(link)?.Dispose();
                return 0;
            }

            using var seat = GameSeat.Take(link, invitation is null ? "" : Path.GetFullPath(invitation));
            return seat is null ? 0 : PlayGame(seat, invitation, watched: args.Contains(Watched));
        }
        catch (InvalidOperationException error)
        {
            Tell(error.Message);
            return 1;
        }
        catch (TimeoutException)
        {
            Tell(SystemText.Of("ゲームはすでに動いていますが、応答がありません。", "The game is running already, but doesn't answer."));
            return 1;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Without a folder the game could store neither a log nor the player.
            Tell($"{SystemText.Of($"{Folders.Home} に書き込めません。", $"The game can't write to {Folders.Home}.")}\n\n{error.Message}");
            return 1;
        }
    }

    private static void Tell(string text) => GameWindow.Tell("Quillmoor", text);

    private static int PlayGame(GameSeat seat, string? invitation, bool watched)
    {
        using var log = new LogFile(Folders.Logs);

        // An invitation, or a developer's deployment file, names another server; without one the game starts its own.
        var deployment = invitation ?? Environment.GetEnvironmentVariable("QUILLMOOR_DEPLOYMENT");
        var server = deployment is null ? Task.Run(StartServer) : null;
        try
        {
            ContentInMaking.Begin();
            if (!watched)
            {
                DoneLater.Begin();
            }

            if (deployment is not null)
            {
                Deployment.Load(deployment);
            }
            else
            {
                (Deployment.Arrival, Deployment.IsPrivate) = (server!, true);
            }

            Play(seat, watched);
            server?.GetAwaiter().GetResult();
            return 0;
        }
        catch (Exception error) when (error is InvalidOperationException or IOException or JsonException)
        {
            // Info goes only to the log's file: the terminal shows the text for players.
            Log.Info($"The game can't start: {error}");
            if (Folders.FreeSpace < FullDisk)
            {
                Tell(SystemText.Of(
                    $"ディスクの空きがありません。{Folders.Home} に何も保存できません。",
                    $"The disk is full: nothing can be kept in {Folders.Home}."));
            }
            else
            {
                Tell(error.Message);
            }

            return 1;
        }
        catch (NotSupportedException error)
        {
            Log.Info($"Nothing can be drawn: {error}");
            Tell(SystemText.Of(
                "グラフィックドライバーが古すぎます。OpenGL 3.1に対応したものが必要です。",
                "The graphics driver is too old: the game needs one with OpenGL 3.1."));
            return 1;
        }
        finally
        {
            DoneLater.End();
            ContentInMaking.End();
            End(server);
        }
    }

    /// <summary>It may still be starting when the game has failed.</summary>
    private static void End(Task<LocalServer>? server)
    {
        if (server is not null && Task.WaitAny(server) == 0 && server.IsCompletedSuccessfully)
        {
            server.Result.Dispose();
        }
    }

    private static LocalServer StartServer()
    {
        var server = LocalServer.Start();
        try
        {
            Deployment.Load(Path.Combine(Folders.Server, "deployment.json"));
            return server;
        }
        catch
        {
            server.Dispose();
            throw;
        }
    }

    private static void Play(GameSeat seat, bool watched)
    {
        var host = new GameHost();
        Window = new GameWindow(host.World, "Quillmoor");
        if (!Window.HasDisplay)
        {
            Log.Warning("There is no display: the game runs invisibly.");
        }

        if (watched)
        {
            new Watcher(host.World, Window).Begin();
        }

        host.World.ReadInput += () => TakeLink(seat);
        host.World.ReadInput += CloseWithoutServer;
        SoundDevice.Open();
        host.Start();
        Window.Run();
        NetworkLine.Finish();
    }

    private static void CloseWithoutServer()
    {
        if (Deployment.Arrival.IsFaulted)
        {
            Quit();
        }
    }

    /// <summary>Links wait until the settings that store them are loaded.</summary>
    private static void TakeLink(GameSeat seat)
    {
        if (AppManager.IsInstance && seat.TakeLink() is { } link)
        {
            Window?.BringToFront();
            if (link.StartsWith(AppConfig.APP_CUSTOM_SCHEME, StringComparison.Ordinal))
            {
                AppManager.OnDynamicLink(link);
            }
            else if (link.Length > 0 && Deployment.ReadInvitation(link).ApiHost != Deployment.Current.ApiHost)
            {
                // The server has a new address, which may be why this game couldn't reach it. With the old one, the game stays where it was
                // redirected to.
                Deployment.Load(link);
                AppManager.AssetBundleSystem.ResetServerSetting();
            }
        }
    }
}
