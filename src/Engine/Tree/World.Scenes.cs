namespace Quillmoor.Engine;

public sealed partial class World
{
    private SceneLoad? _load;
    private string? _wanted;

    /// <summary>Where scenes come from; set once, before the first is loaded.</summary>
    public ISceneSource? SceneSource { get; set; }

    /// <summary>Changes the scene at the end of this frame, in one go.</summary>
    public void LoadScene(string name) => _wanted = name;

    /// <summary>Begins to read a scene while the current one goes on. There is one load at a time; a new one replaces the last.</summary>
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

    /// <summary>The old scene is gone, hooks and all, before anything of the new one wakes: both may be of one name.</summary>
    /// <returns>What kept the new one from being made, if anything.</returns>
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
