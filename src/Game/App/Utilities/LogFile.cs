using System.Globalization;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Writes this run's log to a file, and warnings also to the console. The files of the last runs are kept.</summary>
public sealed class LogFile : IDisposable
{
    private const int KeptRuns = 5;

    private readonly StreamWriter _file;

    public LogFile(string folder)
    {
        Directory.CreateDirectory(folder);
        foreach (var old in Directory.GetFiles(folder, "*.log").OrderDescending(StringComparer.Ordinal).Skip(KeptRuns - 1))
        {
            File.Delete(old);
        }

        var name = DateTime.Now.ToString("yyyy-MM-dd-HHmmss", CultureInfo.InvariantCulture);
        _file = new StreamWriter(Path.Combine(folder, $"{name}-{Environment.ProcessId}.log")) { AutoFlush = true };
        Log.Written += Write;
    }

    public void Dispose()
    {
        Log.Written -= Write;
        _file.Dispose();
    }

    private void Write(LogLevel level, string text)
    {
        lock (_file)
        {
            try
            {
                _file.WriteLine($"{DateTime.Now:HH:mm:ss.fff} {level} {text}");
            }
            catch (IOException error)
            {
                // A full disk must not stop the game.
                Console.Error.WriteLine($"The log can't be written: {error.Message}");
            }
        }

        if (level != LogLevel.Info)
        {
            Console.Error.WriteLine(text);
        }
    }
}
