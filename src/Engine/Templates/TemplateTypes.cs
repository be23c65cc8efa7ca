using System.Collections.Concurrent;
using System.Reflection;

namespace Quillmoor.Engine;

/// <summary>The component classes that templates can name, by their simple names.</summary>
public static class TemplateTypes
{
    private static readonly ConcurrentDictionary<string, Type> Types = new();
    private static readonly ConcurrentDictionary<Assembly, bool> Registered = new();

    static TemplateTypes() => Register(typeof(Component).Assembly);

    public static IEnumerable<Assembly> Assemblies => Registered.Keys;

    /// <summary>Registers the components of an assembly. Two with the same name are an error.</summary>
    public static void Register(Assembly assembly)
    {
        if (!Registered.TryAdd(assembly, true))
        {
            return;
        }

        foreach (var type in assembly.GetTypes().Where(t => t.IsSubclassOf(typeof(Component)) && !t.IsAbstract && !t.IsGenericType))
        {
            if (!Types.TryAdd(type.Name, type) && Types[type.Name] != type)
            {
                throw new InvalidOperationException($"Two components are named {type.Name}: {Types[type.Name]} and {type}.");
            }
        }
    }

    public static Type? Find(string name) => Types.GetValueOrDefault(name);
}
