using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Fades out some pages, then fades in others. Neither can be tapped during the fade.</summary>
public sealed class CanvasGroupChange : Component
{
    public float m_ChangeTime = 0.2f;

    private Group?[] _canvasFrom = [];
    private Group?[] _canvasTo = [];
    private double _startTime;
    private bool _exec;

    public bool IsExec() => _exec;

    /// <summary>Either may be null.</summary>
    public void ChangeStart(Group? from, Group? to) => ChangeStartList([from], [to]);

    /// <summary>The new pages are active immediately, so that they can be set up in the same frame.</summary>
    public void ChangeStartList(IEnumerable<Group?> from, IEnumerable<Group?> to)
    {
        _canvasFrom = [.. from];
        _canvasTo = [.. to];
        _startTime = Time.Now;
        _exec = true;
        Show(_canvasFrom, active: true, opacity: 1, takesTaps: false);
        Show(_canvasTo, active: true, opacity: 0, takesTaps: false);
    }

    /// <summary>Stops the fade where it is.</summary>
    public void Reset() => _exec = false;

    /// <summary>Shows or hides a page without a fade.</summary>
    public static void Set(Group group, bool shown) => Show([group], shown, shown ? 1 : 0, shown);

    protected override void OnStep()
    {
        if (!_exec)
        {
            return;
        }

        var done = Time.Since(_startTime) / m_ChangeTime;
        if (done < 1)
        {
            Show(_canvasFrom, active: true, opacity: Math.Max(1 - (done * 2), 0), takesTaps: false);
            Show(_canvasTo, active: true, opacity: Math.Max((done * 2) - 1, 0), takesTaps: false);
            return;
        }

        _exec = false;
        Show(_canvasFrom, active: false, opacity: 0, takesTaps: false);
        Show(_canvasTo, active: true, opacity: 1, takesTaps: true);
    }

    private static void Show(Group?[] groups, bool active, float opacity, bool takesTaps)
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
