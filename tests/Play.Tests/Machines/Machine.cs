using System.Diagnostics;
using Quillmoor.Game;
using Quillmoor.Server;

namespace Quillmoor.Play.Tests;

/// <summary>A player's computer on which nothing was ever played, and the game server that it talks to.</summary>
public sealed class Machine : IDisposable
{
    private const string Deployment = "deployment.json";

    private readonly string _home = Directory.CreateTempSubdirectory("quillmoor-").FullName;
    private readonly string? _deployment;
    private readonly int _port;
    private readonly bool _hasLessons;
    private readonly string[] _program = [Folders.FindUp("src/Game/bin/Release/net10.0/Quillmoor.Game")];
    private LocalServer? _server;

    private string LineDeployment => Path.Combine(_home, "line.json");

    /// <param name="hasLessons">New players are shown around. For most tests they know the game already.</param>
    public Machine(bool hasLessons = false)
    {
        _hasLessons = hasLessons;
        _server = StartServer(null);
        _deployment = Path.Combine(_home, "server", Deployment);
        _port = new Uri("https://" + Newtonsoft.Json.Linq.JObject.Parse(File.ReadAllText(_deployment))["ApiHost"]).Port;
    }

    /// <summary>Another computer that talks to the same server.</summary>
    public Machine(Machine neighbour) => (_deployment, _port) = (neighbour._deployment, neighbour._port);

    /// <summary>A computer whose game finds its server by itself: the one that it brings, or where an invitation leads.</summary>
    /// <param name="shell">What starts the game, if it needs anything.</param>
    public Machine(string[] shell, params string[] arguments) => _program = [.. shell, .. _program, .. arguments];

    /// <summary>What the desktop speaks.</summary>
    public string Locale { get; set; } = "ja_JP.UTF-8";

    /// <summary>The file that takes what is heard; none for a machine that nobody listens to.</summary>
    public string? Recording { get; set; }

    /// <summary>A screen of its own, for a machine that is played beside another one.</summary>
    public VirtualScreen? Screen { get; set; }

    /// <summary>Lies between the game and its server, if anything does.</summary>
    public LossyLine? Line { get; private set; }

    /// <summary>The server's data; only a stopped server lets go of them.</summary>
    public string ServerData => Path.Combine(_home, "server");

    /// <summary>Kills the server, and waits until the game has it back.</summary>
    public void CrashServer()
    {
        var fallen = _server!.ProcessId;
        Process.GetProcessById(fallen).Kill();
        Assert.True(SpinWait.SpinUntil(() => _server.ProcessId != fallen && Answers(), TimeSpan.FromSeconds(60)), "It doesn't come back.");
    }

    /// <summary>From the next start on the game talks to its server over a line that can tear.</summary>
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
    /// Starts the game, plays and closes it. When something fails, a picture of the game lies in build/test-results; errors in its log are
    /// failures too.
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

    /// <summary>What the server knew of its players when it was stopped, which this does.</summary>
    public Database StopAndRead()
    {
        StopServer();
        return new Database(Path.Combine(ServerData, "players.db"));
    }

    /// <summary>Changes or reads what the server knows of its players, while it rests.</summary>
    public void ChangeData(Action<Database> change)
    {
        using (var database = StopAndRead())
        {
            change(database);
        }

        StartServer();
    }

    /// <summary>Starts the game as the desktop does when a link is opened, and waits until that start has ended.</summary>
    public void OpenLink(string link)
    {
        using var start = Start(link);
        Assert.True(start.WaitForExit(TimeSpan.FromSeconds(90)), "The second start doesn't end.");
        Assert.Equal(0, start.ExitCode);
    }

    /// <summary>The log from its first error on; empty when there is none.</summary>
    private string Errors() => string.Join('\n', File.ReadLines(Directory.GetFiles(Logs()).Max()!)
        .SkipWhile(line => !line.Contains(" Error ", StringComparison.Ordinal)));

    /// <summary>Guests have a folder for each server.</summary>
    private string Logs() => Directory.GetDirectories(_home, "logs", SearchOption.AllDirectories).Single();

    /// <summary>What the player saw last, and the log, for whoever wants to know why.</summary>
    private void Keep(RunningGame game, string name)
    {
        var file = Path.Combine(Directory.CreateDirectory(Path.Combine(Folders.FindUp("build"), "test-results")).FullName, name);
        game.SavePicture(file + ".png");
        File.Copy(Directory.GetFiles(Logs()).Max()!, file + ".log", overwrite: true);
    }

    private RunningGame StartGame() => new(Start("watched"), Screen?.Name);

    /// <summary>An awkward machine: its sound goes nowhere or into a file, and its proxy is dead.</summary>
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
