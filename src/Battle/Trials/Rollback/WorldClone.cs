namespace Quillmoor.Battle;

/// <summary>
/// A battle as it was before one of its ticks, to go back to. It keeps the fields of every object that belongs to the battle, whatever its
/// class, so a unit that has fallen since stands again, and one that came later was never there.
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
