using System.Collections.Concurrent;
using System.Reflection;

namespace Quillmoor.Engine;

/// <summary>Calls from animations: a public method with one string or no parameter, on the animator's node or the nearest above.</summary>
internal static class AnimatorCalls
{
    private static readonly ConcurrentDictionary<(Type Class, string Name), MethodInfo?> Known = new();

    public static bool Call(Node node, string method, string argument)
    {
        if (Find(node, method) is not var (component, found))
        {
            return false;
        }

        World.Guard(component, _ => found.Invoke(
            component, BindingFlags.DoNotWrapExceptions, null, found.GetParameters().Length == 0 ? null : [argument], null));
        return true;
    }

    public static (Component Component, MethodInfo Method)? Find(Node? node, string method)
    {
        for (; node is not null; node = node.Parent)
        {
            foreach (var component in node.Components)
            {
                if (Known.GetOrAdd((component.GetType(), method), static key => FindMethod(key.Class, key.Name)) is { } found)
                {
                    return (component, found);
                }
            }
        }

        return null;
    }

    private static MethodInfo? FindMethod(Type type, string name)
    {
        var found = type.GetMethod(name, [typeof(string)]) ?? type.GetMethod(name, []);
        return found?.DeclaringType!.IsSubclassOf(typeof(Component)) == true ? found : null;
    }
}
