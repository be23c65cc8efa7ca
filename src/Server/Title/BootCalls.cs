using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Calls that a client makes before there is a player: where to connect, and the tables.</summary>
public static class BootCalls
{
    public static void AddTo(CallDesk desk, GameTables tables)
    {
        desk.AddReady("Boot", "RedirectCheck", RedirectCheck().Write());
        foreach (var (name, answer) in tables.Answers)
        {
            desk.AddReady("LoadData", name, answer);
        }
    }

    /// <summary>No client is redirected.</summary>
    private static Answer RedirectCheck() => new()
    {
        [nameof(SERVER_TASK_BOOT.m_RedirectData)] = new CMS_REDIRECT(),
        [nameof(SERVER_TASK_BOOT.m_System)] = new CMS_SYSTEM()
    };
}
