namespace Quillmoor.Battle;

/// <summary>An object that the world updates once per tick.</summary>
public abstract class SimpleSyncObject : IComparable<SimpleSyncObject>, IRemovable
{
    protected SimpleSyncObject(SimpleSyncWorld world)
    {
        instance = world.TakeInstanceNumber();
    }

    /// <summary>A number in the order of creation, the same on every client.</summary>
    public int instance { get; private set; }

    /// <summary>Set when the object is to be removed before the next tick.</summary>
    public bool ssDisabled { get; set; }

    public bool IsRemoved { get; private set; }

    public virtual void UpdateObject(float timestep)
    {
    }

    /// <summary>Sorts the newest object first.</summary>
    public int CompareTo(SimpleSyncObject? other) => other == null ? 0 : other.instance.CompareTo(instance);

    internal void Remove()
    {
        IsRemoved = true;
        DestroyObject();
    }

    /// <summary>Handles the object's removal from the battle. Runs once, inside a tick.</summary>
    protected virtual void DestroyObject()
    {
    }
}
