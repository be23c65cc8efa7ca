using System.Collections.Concurrent;
using System.ComponentModel;
using System.Diagnostics;
using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The game server on the player's own machine, which runs as long as the game. It writes the deployment file with its address and the
/// shared keys for the client. If it ends unexpectedly, it is restarted on the same port.
/// </summary>
public sealed class LocalServer : IDisposable
{
    private const int MostRestarts = 3;

    /// <summary>Long enough for a busy machine; a server that ends is noticed at once.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    private static readonly TimeSpan RestartPeriod = TimeSpan.FromMinutes(1);

    private readonly Lock _turn = new();
    private readonly Queue<DateTime> _restarts = [];
    private readonly CancellationTokenSource _end = new();
    private readonly int _port;
    private readonly bool _hasLessons;
    private Process? _process;

    private LocalServer(int port, bool hasLessons) => (_port, _hasLessons) = (port, hasLessons);

    public int ProcessId { get; private set; }

    /// <summary>Starts the server and waits until it is ready.</summary>
    /// <param name="port">Null uses a free one.</param>
    /// <param name="hasLessons">Whether new players get the tutorial.</param>
    /// <exception cref="InvalidOperationException">The server is missing or doesn't start.</exception>
    public static LocalServer Start(int? port = null, bool hasLessons = true)
    {
        var server = new LocalServer(port ?? FreePort.Find(), hasLessons);
        try
        {
            server.Launch();
            return server;
        }
        catch
        {
            server.Dispose();
            throw;
        }
    }

    /// <summary>Closes the server's input, which ends it. Doesn't wait for a restart in progress.</summary>
    public void Dispose()
    {
        _end.Cancel();
        using var turn = _turn.EnterScope();
        _end.Dispose();
        if (_process is null)
        {
            return;
        }

        _process.StandardInput.Close();
        if (!_process.WaitForExit(TimeSpan.FromSeconds(5)))
        {
            _process.Kill();
        }

        _process.Dispose();
    }

    private void Launch()
    {
        var process = new Process { StartInfo = Describe() };
        var complaints = new ConcurrentQueue<string>();
        var isReady = new TaskCompletionSource<bool>();
        process.OutputDataReceived += (_, line) =>
        {
            Log.Info($"Server: {line.Data}");
            if (line.Data is null || line.Data.StartsWith("Ready on ", StringComparison.Ordinal))
            {
                isReady.TrySetResult(line.Data is not null);
            }
        };
        process.ErrorDataReceived += (_, line) =>
        {
            if (line.Data is not null)
            {
                Log.Warning($"Server: {line.Data}");
                complaints.Enqueue(line.Data);
            }
        };
        process.Start();
        ProcessId = process.Id;
        _process?.Dispose();
        _process = process;
        process.BeginOutputReadLine();
        process.BeginErrorReadLine();
        if (!isReady.Task.Wait((int)Patience.TotalMilliseconds, _end.Token) || !isReady.Task.Result)
        {
            if (process.WaitForExit(TimeSpan.FromSeconds(1)))
            {
                // Waits for the rest of its output.
                process.WaitForExit();
            }

            if (process is { HasExited: true, ExitCode: VersionManager.TooOldExitCode })
            {
                throw new InvalidOperationException(SystemText.Of(
                    "このコピーより新しいバージョンで遊んだデータがあります。\n「git pull」でゲームを更新してください。",
                    "You have played with a newer version than this copy.\nUpdate it with \"git pull\"."));
            }

            // The first line contains the reason; the stack trace is only for the log.
            throw new InvalidOperationException(
                $"{SystemText.Of("ゲームサーバーを起動できません。", "The game's own server doesn't start.")}\n\n{complaints.FirstOrDefault()}");
        }

        _ = Watch(process);
    }

    private async Task Watch(Process process)
    {
        await process.WaitForExitAsync().ConfigureAwait(false);
        var comesBack = new TaskCompletionSource();
        Deployment.Arrival = comesBack.Task;
        try
        {
            StartAgain();
        }
        finally
        {
            comesBack.SetResult();
        }
    }

    /// <summary>Restarts the server, because players can't do it themselves. Gives up when it keeps failing.</summary>
    private void StartAgain()
    {
        using var turn = _turn.EnterScope();
        if (_end.IsCancellationRequested || _process is not { HasExited: true })
        {
            return;
        }

        var now = DateTime.UtcNow;
        while (_restarts.TryPeek(out var first) && now - first > RestartPeriod)
        {
            _restarts.Dequeue();
        }

        if (_restarts.Count == MostRestarts)
        {
            Log.Error("The local game server keeps ending and won't be restarted again.");
            return;
        }

        _restarts.Enqueue(now);
        Log.Warning("The local game server has ended and is being restarted.");
        try
        {
            Launch();
        }
        catch (OperationCanceledException)
        {
            Log.Info("The game ends while its server was starting.");
        }
        catch (Exception error) when (error is InvalidOperationException or Win32Exception)
        {
            Log.Error("The local game server can't be restarted", error);
        }
    }

    private ProcessStartInfo Describe()
    {
        string[] arguments =
        [
            "--data", Folders.Server,
            "--content", Folders.Content,
            "--bundles", Path.Combine(Folders.Packaged, "..", "bundles"),
            "--port", _port.ToString(CultureInfo.InvariantCulture),
            "--with-parent",
        ];
        return new ProcessStartInfo(FindProgram(), _hasLessons ? arguments : [.. arguments, "--no-lessons"])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
    }

    private static string FindProgram()
    {
        var name = "Quillmoor.Server" + (OperatingSystem.IsWindows() ? ".exe" : "");
        var beside = Path.Combine(AppContext.BaseDirectory, "server", name);
        return File.Exists(beside) ? beside
            : Folders.FindUp($"src/Server/bin/Release/net10.0/{name}")
                ?? throw new InvalidOperationException("The local game server is missing.");
    }
}
