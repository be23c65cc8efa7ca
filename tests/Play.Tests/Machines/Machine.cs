using System.Diagnostics;
using Quillmoor.Game;
using Quillmoor.Server;

namespace Quillmoor.Play.Tests;

/// <summary>A player's computer without any data, and the game server that it uses.</summary>
public sealed class Machine : IDisposable
{
    private readonly string _home = Directory.CreateTempSubdirectory("quillmoor-").FullName;
    private readonly string? _deployment;
    private readonly int _port;
    private readonly bool _hasLessons;
    private readonly string[] _program = [Folders.FindUp("src/Game/bin/Release/net10.0/Quillmoor.Game")!];
    private LocalServer? _server;

    private string LineDeployment => Path.Combine(_home, "line.json");

    /// <param name="hasLessons">Whether new players get the tutorial. In most tests they already know the game.</param>
    public Machine(bool hasLessons = false)
    {
        _hasLessons = hasLessons;
        _server = StartServer(null);
        _deployment = Deployment;
        _port = new Uri("https://" + Newtonsoft.Json.Linq.JObject.Parse(File.ReadAllText(_deployment))["ApiHost"]).Port;
    }

    /// <summary>Another computer that uses the same server.</summary>
    public Machine(Machine neighbour) => (_deployment, _port) = (neighbour._deployment, neighbour._port);

    /// <summary>A computer whose game finds its server on its own: the one it includes, or the one in an invitation.</summary>
    /// <param name="shell">The command that starts the game, if it needs one.</param>
    public Machine(string[] shell, params string[] arguments) => _program = [.. shell, .. _program, .. arguments];

    /// <summary>The desktop's language.</summary>
    public string Locale { get; set; } = "ja_JP.UTF-8";

    /// <summary>The file for the recorded sound; null to record none.</summary>
    public string? Recording { get; set; }

    /// <summary>A separate screen, for a machine that is used in parallel with another one.</summary>
    public VirtualScreen? Screen { get; set; }

    /// <summary>The connection between the game and its server, if it can break.</summary>
    public LossyLine? Line { get; private set; }

    /// <summary>The server's data; a running server locks it.</summary>
    public string ServerData => Path.Combine(_home, "server");

    /// <summary>The file that tells a game how to reach the server.</summary>
    public string Deployment => Path.Combine(ServerData, "deployment.json");

    /// <summary>Kills the server, and waits until the game has restarted it.</summary>
    public void CrashServer()
    {
        var fallen = _server!.ProcessId;
        Process.GetProcessById(fallen).Kill();
        Assert.True(SpinWait.SpinUntil(() => _server.ProcessId != fallen && Answers(), TimeSpan.FromSeconds(60)), "It doesn't come back.");
    }

    /// <summary>From the next start on, the game uses a connection to its server that can break.</summary>
    public LossyLine UseLossyLine()
    {
        Line = new LossyLine(_port);
        var deployment = Newtonsoft.Json.Linq.JObject.Parse(File.ReadAllText(_deployment!));
        deployment["ApiHost"] = $"127.0.0.1:{Line.Port}";
        File.WriteAllText(LineDeployment, deployment.ToString());
        return Line;
    }

    public void StopServer()
    {
        _server?.Dispose();
        _server = null;
    }

    public void StartServer() => _server = StartServer(_port);

    /// <summary>
    /// Starts the game, plays and closes it. After a failure there is a screenshot of the game in build/test-results; errors in its log
    /// also count.
    /// </summary>
    public void Play(Action<RunningGame> play, [System.Runtime.CompilerServices.CallerMemberName] string name = "")
    {
        using (var game = StartGame())
        {
            try
            {
                play(game);
            }
            catch
            {
                Keep(game, name);
                throw;
            }
        }

        var errors = Errors();
        Assert.True(errors.Length == 0, errors);
    }

    public void Dispose()
    {
        Line?.Dispose();
        StopServer();
        Directory.Delete(_home, recursive: true);
    }

    /// <summary>Stops the server, and opens its data.</summary>
    public Database StopAndRead()
    {
        StopServer();
        return new Database(Path.Combine(ServerData, "players.db"));
    }

    /// <summary>Changes or reads the server's data while it is stopped.</summary>
    public void ChangeData(Action<Database> change)
    {
        using (var database = StopAndRead())
        {
            change(database);
        }

        StartServer();
    }

    /// <summary>Starts the game as the desktop does when a link is opened, and waits until that process has ended.</summary>
    public void OpenLink(string link)
    {
        using var start = Start(link);
        Assert.True(start.WaitForExit(TimeSpan.FromSeconds(90)), "The second start timed out.");
        Assert.Equal(0, start.ExitCode);
    }

    /// <summary>The log from its first error on; empty if there is none.</summary>
    private string Errors() => string.Join('\n', File.ReadLines(Directory.GetFiles(Logs()).Max()!)
        .SkipWhile(line => !line.Contains(" Error ", StringComparison.Ordinal)));

    /// <summary>Guests have one folder per server.</summary>
    private string Logs() => Directory.GetDirectories(_home, "logs", SearchOption.AllDirectories).Single();

    /// <summary>Saves the last screenshot and the log for finding the cause.</summary>
    private void Keep(RunningGame game, string name)
    {
        var file = Path.Combine(Directory.CreateDirectory(Path.Combine(Folders.FindUp("build")!, "test-results")).FullName, name);
        game.SavePicture(file + ".png");
        File.Copy(Directory.GetFiles(Logs()).Max()!, file + ".log", overwrite: true);
    }

    private RunningGame StartGame() => new(Start("watched"), Screen?.Name);

    /// <summary>A difficult environment: the sound goes nowhere or into a file, and the proxy doesn't respond.</summary>
    private Process Start(string argument) => Process.Start(new ProcessStartInfo(_program[0], [.. _program[1..], argument])
    {
        Environment =
        {
            ["QUILLMOOR_HOME"] = _home,
            ["QUILLMOOR_DEPLOYMENT"] = Line is null ? _deployment : LineDeployment,
            ["LANG"] = Locale,
            ["SDL_AUDIO_DRIVER"] = Recording is null ? "dummy" : "disk",
            ["SDL_AUDIO_DISK_OUTPUT_FILE"] = Recording,
            ["https_proxy"] = _deployment is null ? null : "http://127.0.0.1:9",
            ["DISPLAY"] = Screen?.Name ?? Environment.GetEnvironmentVariable("DISPLAY"),
        },
        RedirectStandardInput = true,
        RedirectStandardOutput = true,
    })!;

    private bool Answers()
    {
        try
        {
            using var client = new System.Net.Sockets.TcpClient("127.0.0.1", _port);
            return true;
        }
        catch (System.Net.Sockets.SocketException)
        {
            return false;
        }
    }

    private LocalServer StartServer(int? port)
    {
        Folders.Home = _home;
        return LocalServer.Start(port, _hasLessons);
    }
}
