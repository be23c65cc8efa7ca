using System.Reflection;

namespace Quillmoor.Game;

/// <summary>
/// Lets the jump "Pop:NAME" call this method of the home. A <see cref="JumpWords"/> parameter receives the words after the name.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class JumpAttribute(string name) : Attribute
{
    private static readonly Dictionary<string, MethodInfo> Openers = (
        from method in typeof(Scene_MenuCube).GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
        from jump in method.GetCustomAttributes<JumpAttribute>()
        select (jump.Name, method)).ToDictionary();

    public string Name => name;

    public static bool Exists(string name) => Openers.ContainsKey(name);

    /// <summary>Returns false when no method has this name.</summary>
    public static bool Run(Scene_MenuCube home, string name, JumpWords words)
    {
        if (!Openers.TryGetValue(name, out var opener))
        {
            return false;
        }

        opener.Invoke(home, BindingFlags.DoNotWrapExceptions, null, opener.GetParameters().Length == 0 ? [] : [words], null);
        return true;
    }
}
