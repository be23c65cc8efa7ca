using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// The game server that runs on the player's own machine, for as long as the game does. It writes the deployment file that tells the
/// client where it is and which keys they share.
/// </summary>
public sealed class LocalServer : IDisposable
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    private readonly Process _process;

    private LocalServer(Process process) => _process = process;

    /// <summary>Starts the server and waits until it answers.</summary>
    /// <param name="port">0 takes any free one.</param>
    /// <exception cref="InvalidOperationException">It isn't there, or doesn't start.</exception>
    public static LocalServer Start(int port = 0)
    {
        var process = Process.Start(new ProcessStartInfo
        {
            FileName = FindProgram(),
            ArgumentList =
            {
                "--data", Folders.Server,
                "--content", Folders.FindUp("content") ?? throw new InvalidOperationException("The server's tables are missing."),
                "--bundles", Path.Combine(Folders.Packaged, "..", "bundles"),
                "--port", port.ToString(CultureInfo.InvariantCulture),
                "--with-parent",
            },
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        });
        var complaints = new ConcurrentQueue<string>();
        var ready = new TaskCompletionSource<bool>();
        process.OutputDataReceived += (_, line) =>
        {
            Log.Info($"Server: {line.Data}");
            if (line.Data is null || line.Data.StartsWith("Ready", StringComparison.Ordinal))
            {
                ready.TrySetResult(line.Data is not null);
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
        process.BeginOutputReadLine();
        process.BeginErrorReadLine();
        var server = new LocalServer(process);
        if (ready.Task.Wait(Patience) && ready.Task.Result)
        {
            return server;
        }

        server.Dispose();
        throw new InvalidOperationException(
            $"The local game server doesn't start. Perhaps the game is running already?\n\n{string.Join('\n', complaints)}");
    }

    /// <summary>The server ends when its input does.</summary>
    public void Dispose()
    {
        _process.StandardInput.Close();
        if (!_process.WaitForExit(TimeSpan.FromSeconds(5)))
        {
            _process.Kill();
        }

        _process.Dispose();
    }

    private static string FindProgram()
    {
        var name = "Quillmoor.Server" + (OperatingSystem.IsWindows() ? ".exe" : "");
        var beside = Path.Combine(AppContext.BaseDirectory, "server", name);
        return File.Exists(beside) ? beside
            : Folders.FindUp($"src/Server/bin/Release/net10.0/{name}") ?? throw new InvalidOperationException("The local game server is missing.");
    }
}
