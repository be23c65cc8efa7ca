using System.Collections;

namespace Quillmoor.Battle;

/// <summary>
/// Runs what takes several ticks, for those who follow a battle. Time is the battle's own, so a routine goes on in the same tick
/// everywhere. Free: nobody has one yet.
/// </summary>
/// <param name="now">Seconds that the battle has lasted.</param>
public sealed class CoroutineScheduler(Func<float> now)
{
    private readonly LinkedList<CoroutineNode> _nodes = new();

    public bool HasCoroutines => _nodes.Count > 0;

    /// <summary>
    /// The routine hands out what it waits for: seconds, another routine's node, or nothing for one second. Its first step comes with the
    /// next update.
    /// </summary>
    public CoroutineNode StartCoroutine(IEnumerator routine)
    {
        var node = new CoroutineNode(routine);
        _nodes.AddFirst(node);
        return node;
    }

    public void StopAllCoroutines() => _nodes.Clear();

    public void UpdateAllCoroutines()
    {
        // Any step may stop them all, the one that runs included.
        for (var next = _nodes.First; next is { List: not null };)
        {
            var node = next;
            next = node.Next;
            if (node.Value.IsDue(now()) && !node.Value.Step(now()) && node.List != null)
            {
                _nodes.Remove(node);
            }
        }
    }
}
