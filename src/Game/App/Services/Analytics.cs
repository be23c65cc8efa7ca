using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Logs what players do, to help with investigating problems. Nothing is sent to other machines.</summary>
public static class Analytics
{
    /// <summary>Sets the player for the following events.</summary>
    public static void SetUserID(int id) => Log.Info($"Player {id}");

    public static void LogEvent(string name, params (string Key, object Value)[] parameters) =>
        Log.Info("Event " + name + string.Concat(parameters.Select(p => $" {p.Key}={p.Value}")));
}
