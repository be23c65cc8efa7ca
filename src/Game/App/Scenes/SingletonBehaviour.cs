using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A permanent component with a single instance, found by its type on first use.</summary>
public abstract class SingletonBehaviour<T> : Component
    where T : Component
{
    private static T? _instance;

    public static T Instance => _instance.IsAlive() ? _instance : _instance = Engine.World.Current.FindFirst<T>()
        ?? throw new InvalidOperationException(typeof(T).Name + " is needed.");

    /// <summary>Whether the instance exists; never searches for it.</summary>
    public static bool IsInstance => _instance.IsAlive();
}
