using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A long-lived component that exists once; it is found by its type when first asked for.</summary>
public abstract class SingletonBehaviour<T> : Component
    where T : Component
{
    private static T _instance;

    public static T Instance
    {
        get
        {
            if (!_instance.IsAlive())
            {
                _instance = Engine.World.Current.FindFirst<T>();
                if (_instance is null)
                {
                    Log.Error(typeof(T).Name + " is needed.");
                }
            }

            return _instance;
        }
    }

    /// <summary>It is there; never searches.</summary>
    public static bool IsInstance => _instance.IsAlive();
}
