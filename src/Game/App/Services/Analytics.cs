using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Notes what players do. Nobody outside this machine is told; the log keeps it for whoever looks into a problem.</summary>
public static class Analytics
{
    /// <summary>Whose events follow.</summary>
    public static void SetUserID(int id) => Log.Info($"Player {id}");

    public static void LogEvent(string name, params (string Key, object Value)[] parameters) =>
        Log.Info("Event " + name + string.Concat(parameters.Select(p => $" {p.Key}={p.Value}")));
}
