using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Calls that a client makes before there is a player: where to connect, and the tables.</summary>
public static class BootCalls
{
    public static void AddTo(CallDesk desk, GameTables tables, ILogger log)
    {
        desk.AddReady("Boot", "RedirectCheck", RedirectCheck().Write(), call => CheckVersion(call, log));
        foreach (var (name, answer) in tables.Answers)
        {
            desk.AddReady("LoadData", name, answer);
        }
    }

    /// <summary>An older client is told by the answer; only whoever runs the server can update an older server.</summary>
    private static void CheckVersion(ApiCall call, ILogger log)
    {
        var version = call.NumberOr(AppConfigParam.VERSION, 0);
        if (VersionManager.Compare(version, call.NumberOr(AppConfigParam.BUNDLE_ID, 0)) > 0)
        {
            log.LogWarning(
                "Somebody with version {Newer} can't play here, because this server still has version {Own}. Please update it.",
                VersionManager.Text(version),
                VersionManager.Text(VersionManager.Sum));
        }
    }

    /// <summary>No client is redirected.</summary>
    private static Answer RedirectCheck() => new()
    {
        [nameof(SERVER_TASK_BOOT.m_RedirectData)] = new CMS_REDIRECT(),
        [nameof(SERVER_TASK_BOOT.m_System)] = new CMS_SYSTEM()
    };
}
