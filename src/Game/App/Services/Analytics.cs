using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Logs what players do, to help with investigating problems. Nothing is sent to other machines.</summary>
public static class Analytics
{
    /// <summary>Off where developers play: their events would tell nothing about players.</summary>
    public static bool IsCollecting { get; set; } = true;

    /// <summary>Sets the player for the following events.</summary>
    public static void SetUserID(int id) => Log.Info($"Player {id}");

    /// <summary>Sets the player for the following faults. Each environment has players of its own.</summary>
    public static void SetFaultsUserID(int id) => Log.Info($"Faults from here on: {AppConfig.cServerType}_{id}");

    public static void LogEvent(string name, params (string Key, object Value)[] parameters)
    {
        if (IsCollecting)
        {
            Log.Info("Event " + name + string.Concat(parameters.Select(p => $" {p.Key}={p.Value}")));
        }
    }

    /// <param name="route">What the item was spent on.</param>
    public static void LogItemUse(int itemId, int count, string route) => LogEvent(
        AppConfig.ANALYTICS_EVENT_ITEM_USE,
        ("id", itemId), ("num", count), ("route", route), ("name", M_ITEM_DICT.Instance.Find(itemId)?.m_Name_JP ?? ""));
}
