using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Fades from some pages to others. Nothing on them can be tapped meanwhile.</summary>
public sealed class CanvasGroupChange : Component
{
    public float m_ChangeTime = 0.2f;

    private Group[] m_CanvasFrom = [];
    private Group[] m_CanvasTo = [];
    private float m_StartTime;
    private bool m_Exec;

    public bool IsExec() => m_Exec;

    /// <summary>Either may be none.</summary>
    public void ChangeStart(Group from, Group to) => ChangeStartList([from], [to]);

    /// <summary>The new pages are active at once, so that they can be set up in the same frame.</summary>
    public void ChangeStartList(IEnumerable<Group> from, IEnumerable<Group> to)
    {
        m_CanvasFrom = [.. from];
        m_CanvasTo = [.. to];
        m_StartTime = Time.Now;
        m_Exec = true;
        Show(m_CanvasFrom, active: true, opacity: 1, takesTaps: false);
        Show(m_CanvasTo, active: true, opacity: 0, takesTaps: false);
    }

    /// <summary>Stops where it is.</summary>
    public void Reset() => m_Exec = false;

    /// <summary>Puts a page fully on or off, without a fade.</summary>
    public static void Set(Group group, bool shown) => Show([group], shown, shown ? 1 : 0, shown);

    protected override void OnStep()
    {
        if (!m_Exec)
        {
            return;
        }

        var done = (Time.Now - m_StartTime) / m_ChangeTime;
        if (done < 1)
        {
            Show(m_CanvasFrom, active: true, opacity: 1 - done, takesTaps: false);
            Show(m_CanvasTo, active: true, opacity: done, takesTaps: false);
            return;
        }

        m_Exec = false;
        Show(m_CanvasFrom, active: false, opacity: 0, takesTaps: false);
        Show(m_CanvasTo, active: true, opacity: 1, takesTaps: true);
    }

    private static void Show(Group[] groups, bool active, float opacity, bool takesTaps)
    {
        foreach (var group in groups)
        {
            if (group.IsAlive())
            {
                group.Opacity = opacity;
                group.TakesTaps = takesTaps;
                group.Node.Active = active;
            }
        }
    }
}
