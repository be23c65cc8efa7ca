using Quillmoor.Engine;
using Quillmoor.Game;
using Quillmoor.Records;

namespace Quillmoor.Workbench;

/// <summary>
/// The game without server, boot and title, for developers: tables and bundles come from the project's own folders, a sample player is
/// logged in, <see cref="SampleAnswers"/> stand in for the server, and any scene can be opened at once.
/// </summary>
public sealed class OfflineGame
{
    public const double FrameTime = 1 / 30.0;

    private const int StepsToSettle = 3;

    private readonly GameHost _host = new(BuiltBundle);
    private readonly OfflineScenes _scenes;

    public OfflineGame()
    {
        _scenes = new OfflineScenes(_host.World.SceneSource);
        _host.World.SceneSource = _scenes;
    }

    public World World => _host.World;

    /// <summary>Puts the manager and everything that scenes take for granted in place.</summary>
    public void Start(eLanguage language)
    {
        RecordContext.Language = language;
        _host.Start();
        Frames(StepsToSettle);
        var tables = TableFiles.Read(Folders.FindUp("content")).Tables;
        MasterTables.Load(tables);
        RecordContext.SendTask = task =>
        {
            if (SampleAnswers.For(task, tables) is { } answer)
            {
                task.Response(new RESPONSE_STATUS(), answer.ToString());
            }

            return true;
        };
        UseBuiltBundles();
        while (!AppManager.GameData.Load_End())
        {
        }

        AppManager.Instance.Language = language;
        AppManager.Instance.SetAndroidBackEnable(true);
        AppManager.Instance.FadeSet(AppManager.eFade.IN, 0);
        Frames(StepsToSettle);
    }

    /// <summary>Opens a real scene, and waits until it has loaded what it needs.</summary>
    public void Open(string scene)
    {
        _scenes.ShowReal = true;
        AppManager.Instance.ClearAndroidBackFunc();
        World.LoadScene(scene);
        Frames(StepsToSettle);
        while (AssetBundleSystem.IsBusy())
        {
            Thread.Sleep(1);
            Frames(1);
        }

        AppManager.Instance.FadeSet(AppManager.eFade.IN, 0);
    }

    /// <summary>Taps a node as a player does.</summary>
    /// <param name="name">The node's name, or the end of its path.</param>
    public void Tap(string name)
    {
        var pointer = Devices.Pointer;
        pointer.Position = ShownNodes.Named(World, name).Select(node => ShownNodes.TapPlace(World, node)).FirstOrDefault(place => place is not null)
            ?? throw new ArgumentException($"Nobody can tap {name} now.");
        (pointer.IsDown, pointer.WasPressed) = (true, true);
        Frames(1);
        pointer.WasPressed = false;
        (pointer.IsDown, pointer.WasReleased) = (false, true);
        Frames(1);
        pointer.WasReleased = false;
    }

    /// <summary>Leaves nothing but the manager, ready for the next scene or window.</summary>
    public void Clear()
    {
        Devices.Pointer.IsDown = false;
        _scenes.ShowReal = false;
        AppManager.GetPopupNode.DestroyChildren();
        World.LoadScene(nameof(AppManager.eScene.Boot));
        Frames(StepsToSettle);

        // The boot scene and the title begin everything anew.
        UseBuiltBundles();
    }

    public void Frames(int count)
    {
        for (var i = 0; i < count; i++)
        {
            World.Frame(FrameTime);
            World.EndFrame();
        }
    }

    private static void UseBuiltBundles() => AppManager.AssetBundleSystem.UseFolder(Path.Combine(Folders.Packaged, "..", "bundles"));

    /// <summary>Bundles as they were just built, without a server or a download.</summary>
    private static FolderFiles BuiltBundle(string name)
    {
        var folder = Path.Combine(Folders.Packaged, name);
        return Directory.Exists(folder) ? new FolderFiles(folder) : null;
    }

    /// <summary>A boot scene that holds nothing but the manager, so that no request is sent.</summary>
    private sealed class OfflineScenes(ISceneSource real) : ISceneSource
    {
        public bool ShowReal { get; set; }

        public bool Has(string name) => real.Has(name);

        public void Prepare(string name, Action<float> progress) => real.Prepare(name, progress);

        public void Create(string name, World world)
        {
            if (ShowReal)
            {
                real.Create(name, world);
                return;
            }

            BuiltInAssets.Current.Templates.Create(nameof(AppManager));
            new Node("Camera").Add<Camera>().Background = Rgba.Parse("#B9DB62");
        }
    }
}
