namespace Quillmoor.Game;

public enum LogType
{
    NONE = 0,
    DAMAGE = 1,
    SE = 2,
    SKILL = 3,
    EFFECT = 4,
}

/// <param name="m_Frame">The battle's tick; 0 outside of battles.</param>
public sealed record DebugLogData(int m_Frame, LogType m_Type, string m_Log);

/// <summary>Recent events, for developers. New lines replace the oldest.</summary>
public sealed class DebugLog
{
    public const int MostLines = 5000;

    private readonly Queue<DebugLogData> _lines = [];

    /// <summary>Oldest first.</summary>
    public IReadOnlyCollection<DebugLogData> m_DebugLogList => _lines;

    public void Add(LogType type, string text)
    {
        var battle = Scene_Battle.IsInstance ? Scene_Battle.Instance.m_SimpleSyncManager : null;
        _lines.Enqueue(new DebugLogData(battle?.GetNowSyncedFrames() ?? 0, type, text));
        if (_lines.Count > MostLines)
        {
            _lines.Dequeue();
        }
    }

    public void Clear() => _lines.Clear();
}
