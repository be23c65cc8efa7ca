using System.Collections;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Built-in templates by their full path, each read once, ahead of time if somebody asks for it.</summary>
public sealed class ResourceCache
{
    private readonly Dictionary<string, Task<Template>> m_CacheGameObject = [];

    public bool IsResources(string path) => m_CacheGameObject.ContainsKey(path);

    /// <summary>A new instance, or none. One that is still being read is waited for: a window must not fail to open by timing.</summary>
    public Node CreateResources(string path)
    {
        if (!m_CacheGameObject.TryGetValue(path, out var template))
        {
            template = Task.FromResult(Read(path));
            m_CacheGameObject.Add(path, template);
        }

        return Util.CreateInstance(template.Result);
    }

    /// <summary>Begins to read a template off the main thread.</summary>
    public void ASyncResources(string path)
    {
        if (m_CacheGameObject.ContainsKey(path))
        {
            return;
        }

        var reading = Task.Run(() => Read(path));
        m_CacheGameObject.Add(path, reading);
        AppManager.CoroutineManager.AddCoroutine(WaitFor(reading));
    }

    public bool IsPrefab(string name) => IsResources("Prefabs/" + name);

    public void PrefabAsync(string name) => ASyncResources("Prefabs/" + name);

    public Node Prefab(string name) => CreateResources("Prefabs/" + name);

    public Node Effect(string name) => CreateResources("Effect/" + name);

    public Node ResEffect(string name) => CreateResources("ResEffect/" + name);

    private static Template Read(string path) => Util.LoadResources(path);

    /// <summary>Makes scenes wait for what they asked for.</summary>
    private static IEnumerator WaitFor(Task reading)
    {
        while (!reading.IsCompleted)
        {
            yield return null;
        }
    }
}
