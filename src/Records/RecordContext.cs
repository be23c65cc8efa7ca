using System.Diagnostics;

namespace Quillmoor.Records;

/// <summary>What the records need to know about the program that uses them. The client fills it at start.</summary>
public static class RecordContext
{
    public static eLanguage Language { get; set; }

    /// <summary>Puts a call into the client's queue; false when it is already waiting there.</summary>
    public static Func<AppServerTask, bool> SendTask { get; set; } =
        _ => throw new InvalidOperationException("RecordContext.SendTask is not set: there is no queue for server calls.");

    public static Action<string> LogError { get; set; } = text => Trace.TraceError(text);
}
