using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Quillmoor.Game.Tests;

/// <summary>
/// The game's framework in a separate world and a temporary home folder, advanced by the test. Scenes contain the application manager and
/// what a test adds.
/// </summary>
public sealed class GameWorld : IDisposable, ISceneSource
{
    private const double FrameTime = 1 / 30.0;

    private readonly Dictionary<string, Action> _scenes = [];
    private readonly List<string> _errors = [];

    public GameWorld(string home = null)
    {
        Log.Written += Note;
        Home = home ?? Directory.CreateTempSubdirectory("quillmoor-").FullName;
        Folders.Home = Home;
        World = new GameHost().World;
        RecordContext.Language = eLanguage.JP;
        World.SceneSource = this;
    }

    public string Home { get; }

    public World World { get; }

    /// <summary>The name of a scene with a damaged file.</summary>
    public string UnreadableScene { get; set; }

    public AppManager Manager => AppManager.Instance;

    /// <summary>The text of the topmost notice.</summary>
    public string Message => Manager.m_PopupNode.FindDeep("Text_Message").Get<Label>().Text;

    /// <summary>Sets what a scene contains besides its copy of the manager.</summary>
    public GameWorld With(string scene, Action make)
    {
        _scenes[scene] = make;
        return this;
    }

    /// <summary>Adds the real first scenes.</summary>
    public void WithTitle()
    {
        foreach (var scene in new[] { "Boot", "LoginTitle" })
        {
            With(scene, () => BuiltInAssets.Current.Templates.Create(scene));
        }
    }

    /// <summary>Starts with a scene and runs until the framework is ready for it.</summary>
    public GameWorld Start(string scene = "Boot")
    {
        World.LoadScene(scene);
        Until(() => AppManager.IsSetup);
        return this;
    }

    /// <summary>The same with an open curtain, as in every running scene.</summary>
    public GameWorld StartOpen()
    {
        Start();
        Manager.FadeSet(AppManager.eFade.IN, 0);
        Frames(2);
        return this;
    }

    public void Frames(int count = 1, double seconds = FrameTime)
    {
        for (var i = 0; i < count; i++)
        {
            World.Frame(seconds);
            World.EndFrame();
        }
    }

    public void Run(double seconds) => Frames((int)Math.Round(seconds / FrameTime));

    /// <summary>Runs until the condition is met, and leaves time for other threads.</summary>
    public void Until(Func<bool> condition)
    {
        var patience = DateTime.UtcNow.AddSeconds(60);
        while (!condition())
        {
            Assert.True(DateTime.UtcNow < patience, "Timed out.");
            Frames();
            Thread.Yield();
        }
    }

    /// <summary>Taps the centre of a node, whatever is in front of it.</summary>
    public void Tap(Node node) => Tap(new Vector2(node.Position.X, node.Position.Y));

    public void Tap(Vector2 place)
    {
        var pointer = Devices.Pointer;
        pointer.Position = (place * 100) + (new Vector2(ReferenceScreen.Width, ReferenceScreen.Height) / 2);
        (pointer.IsDown, pointer.WasPressed) = (true, true);
        Frames();
        (pointer.IsDown, pointer.WasPressed, pointer.WasReleased) = (false, false, true);
        Frames();
        pointer.WasReleased = false;
    }

    /// <summary>Waits for a notice and returns its text.</summary>
    public string NextMessage()
    {
        Until(Manager.IsPopupMessage);
        Run(1);
        return Message;
    }

    /// <summary>Confirms the notice.</summary>
    public void TapOK() => Tap(Manager.m_PopupNode.FindDeep("Btn_OK_Page"));

    public void PressBack()
    {
        Devices.BackReleased = true;
        Frames();
        Devices.BackReleased = false;
    }

    /// <summary>The errors since the last call. Tests that expect errors have to take them; any others fail the test.</summary>
    public IReadOnlyList<string> TakeErrors()
    {
        string[] errors = [.. _errors];
        _errors.Clear();
        return errors;
    }

    public void Dispose()
    {
        World.Close();
        Log.Written -= Note;
        Directory.Delete(Home, recursive: true);
        Assert.Empty(_errors);
    }

    private void Note(LogLevel level, string text)
    {
        if (level == LogLevel.Error)
        {
            _errors.Add(text);
        }
    }

    bool ISceneSource.Has(string name) => true;

    void ISceneSource.Prepare(string name, Action<float> progress)
    {
        if (name == UnreadableScene)
        {
            throw new InvalidDataException("The scene's file is damaged.");
        }
    }

    void ISceneSource.Create(string name, World world)
    {
        BuiltInAssets.Current.Templates.Create(nameof(AppManager));
        new Node("Camera").Add<Camera>();
        _scenes.GetValueOrDefault(name)?.Invoke();
    }
}
