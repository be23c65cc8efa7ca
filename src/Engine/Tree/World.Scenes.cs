namespace Quillmoor.Engine;

public sealed partial class World
{
    private SceneLoad? _load;
    private string? _wanted;

    /// <summary>Creates the scenes; set once, before the first is loaded.</summary>
    public ISceneSource? SceneSource { get; set; }

    /// <summary>Loads a scene at the end of this frame, blocking until it is complete.</summary>
    public void LoadScene(string name) => _wanted = name;

    /// <summary>Starts loading a scene while the current one continues. Only one load runs at a time; a new one replaces it.</summary>
    public SceneLoad LoadSceneAsync(string name)
    {
        _load = new SceneLoad(name, Source);
        return _load;
    }

    private ISceneSource Source => SceneSource ?? throw new InvalidOperationException("No source of scenes is set.");

    private void SwitchScene()
    {
        if (_wanted is { } name)
        {
            _wanted = null;
            try
            {
                Source.Prepare(name, _ => { });
            }
            catch (Exception error)
            {
                Log.Error($"Scene {name} can't be read", error);
                return;
            }

            Switch(name);
        }
        else if (_load is { CanSwitch: true } load)
        {
            _load = null;
            if (load.Error is { } error)
            {
                Log.Error($"Scene {load.Name} can't be read", error);
                return;
            }

            load.Error = Switch(load.Name);
            load.IsDone = load.Error is null;
        }
    }

    /// <summary>Destroys the old scene, hooks included, before creating the new one, because both may have the same name.</summary>
    /// <returns>The exception that prevented the new scene, or null.</returns>
    private Exception? Switch(string name)
    {
        foreach (var root in ActiveScene.Roots.ToArray())
        {
            Destroy(root);
        }

        RemoveDestroyed();
        ActiveScene = new Scene(name);
        try
        {
            Source.Create(name, this);
            return null;
        }
        catch (Exception error)
        {
            Log.Error($"Scene {name} can't be made", error);
            return error;
        }
    }
}
