using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>What a client asks before there is a player: where to go, and the tables.</summary>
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

    /// <summary>Everybody stays here.</summary>
    private static Answer RedirectCheck() => new()
    {
        [nameof(SERVER_TASK_BOOT.m_RedirectData)] = new CMS_REDIRECT(),
        [nameof(SERVER_TASK_BOOT.m_System)] = new CMS_SYSTEM()
    };
}
