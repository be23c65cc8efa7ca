namespace Quillmoor.Engine;

public enum LogLevel
{
    Info,
    Warning,
    Error,
}

/// <summary>Passes log messages to its listeners, such as the console or a file.</summary>
public static class Log
{
    public static event Action<LogLevel, string>? Written;

    public static void Info(string text) => Written?.Invoke(LogLevel.Info, text);

    public static void Warning(string text) => Written?.Invoke(LogLevel.Warning, text);

    public static void Error(string text) => Written?.Invoke(LogLevel.Error, text);

    public static void Error(string text, Exception error) => Error($"{text}: {error}");
}
