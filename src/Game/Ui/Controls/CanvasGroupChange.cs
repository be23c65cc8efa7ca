using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Fades from some pages to others. Nothing on them can be tapped meanwhile.</summary>
public sealed class CanvasGroupChange : Component
{
    public float m_ChangeTime = 0.2f;

    private Group[] _canvasFrom = [];
    private Group[] _canvasTo = [];
    private float _startTime;
    private bool _exec;

    public bool IsExec() => _exec;

    /// <summary>Either may be none.</summary>
    public void ChangeStart(Group from, Group to) => ChangeStartList([from], [to]);

    /// <summary>The new pages are active at once, so that they can be set up in the same frame.</summary>
    public void ChangeStartList(IEnumerable<Group> from, IEnumerable<Group> to)
    {
        _canvasFrom = [.. from];
        _canvasTo = [.. to];
        _startTime = Time.Now;
        _exec = true;
        Show(_canvasFrom, active: true, opacity: 1, takesTaps: false);
        Show(_canvasTo, active: true, opacity: 0, takesTaps: false);
    }

    /// <summary>Stops where it is.</summary>
    public void Reset() => _exec = false;

    /// <summary>Puts a page fully on or off, without a fade.</summary>
    public static void Set(Group group, bool shown) => Show([group], shown, shown ? 1 : 0, shown);

    protected override void OnStep()
    {
        if (!_exec)
        {
            return;
        }

        var done = (Time.Now - _startTime) / m_ChangeTime;
        if (done < 1)
        {
            Show(_canvasFrom, active: true, opacity: 1 - done, takesTaps: false);
            Show(_canvasTo, active: true, opacity: done, takesTaps: false);
            return;
        }

        _exec = false;
        Show(_canvasFrom, active: false, opacity: 0, takesTaps: false);
        Show(_canvasTo, active: true, opacity: 1, takesTaps: true);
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
