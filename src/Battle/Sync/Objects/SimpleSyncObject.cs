namespace Quillmoor.Battle;

/// <summary>An object that the world steps once in every tick.</summary>
public abstract class SimpleSyncObject : IComparable<SimpleSyncObject>, IRemovable
{
    protected SimpleSyncObject(SimpleSyncWorld world)
    {
        instance = world.TakeInstanceNumber();
    }

    /// <summary>Counts up in the order of creation, alike on every client.</summary>
    public int instance { get; private set; }

    /// <summary>The removal has been asked for; it happens before the next tick.</summary>
    public bool ssDisabled { get; set; }

    public bool IsRemoved { get; private set; }

    public virtual void UpdateObject(float timestep)
    {
    }

    /// <summary>The newest comes first.</summary>
    public int CompareTo(SimpleSyncObject other) => other == null ? 0 : other.instance.CompareTo(instance);

    internal void Remove()
    {
        IsRemoved = true;
        DestroyObject();
    }

    /// <summary>What leaving the battle brings about. Runs once, inside a tick.</summary>
    protected virtual void DestroyObject()
    {
    }
}
