namespace Quillmoor.Engine;

/// <summary>
/// A scene being loaded while the current one continues. Progress stops at 0.9 until activation is allowed; the switch then takes one short
/// frame. If loading fails, the current scene stays and <see cref="Error"/> is set.
/// </summary>
public sealed class SceneLoad
{
    private const float Ready = 0.9f;

    private readonly Task _preparation;
    private volatile float _progress;

    internal SceneLoad(string name, ISceneSource source)
    {
        Name = name;
        _preparation = Background.Run(() => source.Prepare(name, p => _progress = Math.Clamp(p, 0, 1) * Ready));
    }

    public string Name { get; }

    public bool AllowActivation { get; set; }

    public bool IsDone { get; internal set; }

    public float Progress => IsDone ? 1 : _preparation.IsCompleted ? Ready : Math.Min(_progress, Ready - 0.01f);

    internal bool CanSwitch => AllowActivation && _preparation.IsCompleted;

    /// <summary>Why there is no such scene: loading failed or, after the old scene was destroyed, creating it did.</summary>
    public Exception? Error
    {
        get => field ?? _preparation.Exception?.InnerException;
        internal set;
    }
}
