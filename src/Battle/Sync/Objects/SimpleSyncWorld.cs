using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>The objects of one battle, updated from the newest to the oldest.</summary>
public sealed class SimpleSyncWorld
{
    private const float ShortestStep = 0.00001f;

    private readonly HashList<SimpleSyncObject> _objects = new();
    private readonly List<SimpleSyncObject> _toRemove = [];
    private int _instanceCount;

    public void AddObject(SimpleSyncObject obj)
    {
        if (obj == null)
        {
            RecordContext.Log("obj can't be null.");
        }
        else if (!_objects.Add(obj))
        {
            RecordContext.Log("The obj was already added to the world.");
        }
    }

    public bool RemoveObject(SimpleSyncObject obj)
    {
        if (obj == null || !_objects.Remove(obj))
        {
            return false;
        }

        obj.Remove();
        return true;
    }

    /// <summary>Removes the object before the next tick, so that all others still see it in this one.</summary>
    public void SyncedDestroy(SimpleSyncObject obj)
    {
        if (!obj.ssDisabled)
        {
            obj.ssDisabled = true;
            _toRemove.Add(obj);
        }
    }

    /// <summary>Removes the objects destroyed in the last tick. Objects destroyed meanwhile stay until the next one.</summary>
    public void CarryOutRemovals()
    {
        var due = _toRemove.Count;
        for (var i = 0; i < due; i++)
        {
            RemoveObject(_toRemove[i]);
        }

        _toRemove.RemoveRange(0, due);
    }

    public void Step(float timestep)
    {
        if (MathF.Abs(timestep) < ShortestStep)
        {
            return;
        }

        if (timestep < 0)
        {
            RecordContext.Log("The timestep can't be negative.");
            return;
        }

        // An object that creates another one moves back by one index and is updated again.
        for (var i = 0; i < _objects.Count; i++)
        {
            _objects[i].UpdateObject(timestep);
        }
    }

    internal int TakeInstanceNumber() => ++_instanceCount;
}
