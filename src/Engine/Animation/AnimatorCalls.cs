using System.Reflection;

namespace Quillmoor.Engine;

/// <summary>Calls that animations make: a public method with one text or nothing, on the animator's node or the nearest above.</summary>
internal static class AnimatorCalls
{
    public static bool Call(Node node, string method, string argument)
    {
        if (Find(node, method) is not var (component, found))
        {
            return false;
        }

        World.Guard(component, () => found.Invoke(
            component, BindingFlags.DoNotWrapExceptions, null, found.GetParameters().Length == 0 ? null : [argument], null));
        return true;
    }

    public static (Component Component, MethodInfo Method)? Find(Node? node, string method)
    {
        for (; node is not null; node = node.Parent)
        {
            foreach (var component in node.Components)
            {
                var found = component.GetType().GetMethod(method, [typeof(string)]) ?? component.GetType().GetMethod(method, []);
                if (found?.DeclaringType!.IsSubclassOf(typeof(Component)) == true)
                {
                    return (component, found);
                }
            }
        }

        return null;
    }
}
