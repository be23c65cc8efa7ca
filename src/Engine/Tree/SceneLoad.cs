namespace Quillmoor.Engine;

/// <summary>
/// A scene being read while the current one goes on. Progress stops at 0.9 until activation is allowed; then one short frame switches.
/// One that can't be read leaves the current scene in place and tells its error.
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

    /// <summary>Why there is no such scene: it can't be read or, once the old one is gone, can't be made.</summary>
    public Exception? Error
    {
        get => field ?? _preparation.Exception?.InnerException;
        internal set;
    }
}
