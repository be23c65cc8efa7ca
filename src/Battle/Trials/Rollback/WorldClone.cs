namespace Quillmoor.Battle;

/// <summary>
/// A snapshot of a battle before a tick, to go back to. It copies the fields of every object of the battle, whatever its class, so units
/// that have died since are restored, and units that were created since are gone.
/// </summary>
public sealed class WorldClone
{
    private readonly Dictionary<object, object> _copies = new(ReferenceEqualityComparer.Instance);
    private readonly Stack<object> _toVisit = [];

    public void Clone(BattleContext context)
    {
        _copies.Clear();
        _toVisit.Push(context);
        while (_toVisit.TryPop(out var item))
        {
            if (!_copies.ContainsKey(item) && ObjectFields.Of(item.GetType()) is { } fields)
            {
                _copies.Add(item, fields.Copy(item));
                fields.Visit(item, _toVisit);
            }
        }
    }

    public void Restore()
    {
        foreach (var (item, copy) in _copies)
        {
            ObjectFields.Of(item.GetType())!.CopyBack(copy, item);
        }
    }
}
