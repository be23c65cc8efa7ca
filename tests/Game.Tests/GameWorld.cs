using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Quillmoor.Game.Tests;

/// <summary>
/// The game's framework on a world of its own, in a temporary home, stepped by hand. Scenes hold nothing but the application manager
/// and what a test puts into them.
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

    /// <summary>A scene whose file is damaged.</summary>
    public string UnreadableScene { get; set; }

    public AppManager Manager => AppManager.Instance;

    /// <summary>What the notice in front of everything says.</summary>
    public string Message => Manager.m_PopupNode.FindDeep("Text_Message").Get<Label>().Text;

    /// <summary>Says what a scene brings besides its copy of the manager.</summary>
    public GameWorld With(string scene, Action make)
    {
        _scenes[scene] = make;
        return this;
    }

    /// <summary>The first scenes as players see them.</summary>
    public void WithTitle()
    {
        foreach (var scene in new[] { "Boot", "LoginTitle" })
        {
            With(scene, () => BuiltInAssets.Current.Templates.Create(scene));
        }
    }

    /// <summary>Begins with a scene and goes on until the framework is ready for it.</summary>
    public GameWorld Start(string scene = "Boot")
    {
        World.LoadScene(scene);
        Until(() => AppManager.IsSetup);
        return this;
    }

    /// <summary>The same with an open curtain, as every scene leaves it.</summary>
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

    /// <summary>Steps on until something has happened; what other threads do gets its time.</summary>
    public void Until(Func<bool> condition)
    {
        var patience = DateTime.UtcNow.AddSeconds(60);
        while (!condition())
        {
            Assert.True(DateTime.UtcNow < patience, "It never happens.");
            Frames();
            Thread.Yield();
        }
    }

    /// <summary>Taps what lies in the middle of a node, whatever is in front of it.</summary>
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

    /// <summary>Waits for a notice and tells what it says.</summary>
    public string NextMessage()
    {
        Until(Manager.IsPopupMessage);
        Run(1);
        return Message;
    }

    /// <summary>Takes note of what the notice says.</summary>
    public void TapOK() => Tap(Manager.m_PopupNode.FindDeep("Btn_OK_Page"));

    public void PressBack()
    {
        Devices.BackReleased = true;
        Frames();
        Devices.BackReleased = false;
    }

    /// <summary>What went wrong since the last call. A test that expects trouble asks; anything else that went wrong fails it.</summary>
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
