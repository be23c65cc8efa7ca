using System.Collections;

namespace Quillmoor.Battle;

/// <summary>
/// Runs coroutines for observers of a battle. They use battle time, so a coroutine continues in the same tick on every client. Not used
/// yet.
/// </summary>
/// <param name="now">Returns the battle time in seconds.</param>
public sealed class CoroutineScheduler(Func<float> now)
{
    private readonly LinkedList<CoroutineNode> _nodes = new();

    public bool HasCoroutines => _nodes.Count > 0;

    /// <summary>
    /// The routine yields what it waits for: a number of seconds, another coroutine's node, or null for one second. Its first step runs
    /// with the next update.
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
        // A step may stop all coroutines, including the one running.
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
