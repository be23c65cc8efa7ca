using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>What a client asks before there is a player: where to go, and the tables.</summary>
public sealed class BootCalls(GameTables tables)
{
    public void AddTo(CallDesk desk)
    {
        desk.Add("Boot", "RedirectCheck", _ => RedirectCheck());
        foreach (var (name, answer) in tables.Answers)
        {
            desk.Add("LoadData", name, _ => answer);
        }
    }

    /// <summary>Everybody stays here.</summary>
    private static Answer RedirectCheck() => new()
    {
        [nameof(SERVER_TASK_BOOT.m_RedirectData)] = new CMS_REDIRECT(),
        [nameof(SERVER_TASK_BOOT.m_System)] = new CMS_SYSTEM()
    };
}
