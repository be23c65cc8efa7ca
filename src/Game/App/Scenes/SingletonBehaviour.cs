using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A long-lived component that exists once; it is found by its type when first asked for.</summary>
public abstract class SingletonBehaviour<T> : Component
    where T : Component
{
    private static T s_Instance;

    public static T Instance
    {
        get
        {
            if (!s_Instance.IsAlive())
            {
                s_Instance = Engine.World.Current.FindFirst<T>();
                if (s_Instance is null)
                {
                    Log.Error(typeof(T).Name + " is needed.");
                }
            }

            return s_Instance;
        }
    }

    /// <summary>It is there; never searches.</summary>
    public static bool IsInstance => s_Instance.IsAlive();
}
