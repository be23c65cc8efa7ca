using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Saves a picture of any template, scene or animator state: what somebody who changes it looks at before calling it done. Runs without
/// any server; windows open below the manager's popup node as they do in the game.
/// </summary>
public sealed class Preview
{
    private const double FrameTime = 1 / 30.0;

    private readonly GameHost _host = new(BuiltBundle);
    private readonly Dictionary<string, string> _options;

    private Preview(Dictionary<string, string> options)
    {
        _options = options;
        _host.World.SceneSource = new PreviewScenes(_host.World.SceneSource);
    }

    /// <param name="name">A template or scene.</param>
    /// <param name="options">
    /// seconds=1.5 (how long it runs before the picture), size=765x1360, language=EN, animator=PATH:STATE@0.5 (a state at a moment),
    /// show=PATH,PATH and hide=PATH (nodes to switch), moments=0.05,0.1,0.3 (effects in rows, see <see cref="PreviewStrip"/>), and what
    /// <see cref="PreviewSamples"/> understand.
    /// </param>
    public static void Save(string name, string file, IEnumerable<string> options)
    {
        var given = options.Select(o => o.Split('=', 2)).ToDictionary(o => o[0], o => o.ElementAtOrDefault(1) ?? "");
        new Preview(given).Run(name, file);
    }

    /// <summary>Bundles as they were just built, without a server or a download.</summary>
    private static FolderFiles BuiltBundle(string name)
    {
        var folder = Path.Combine(Folders.Packaged, name);
        return Directory.Exists(folder) ? new FolderFiles(folder) : null;
    }

    private void Run(string name, string file)
    {
        var world = _host.World;
        var size = Option("size", "765x1360").Split('x').Select(s => int.Parse(s, CultureInfo.InvariantCulture)).ToArray();
        world.Screen.Resize(size[0], size[1]);
        _host.Start();
        Frames(0.1);
        MasterTables.Load(TableFiles.Read(Folders.FindUp("content")).Tables);
        RecordContext.SendTask = _ => true;
        AppManager.AssetBundleSystem.UseFolder(Path.Combine(Folders.Packaged, "..", "bundles"));
        AppManager.Instance.Language = Option("language", "JP") == "EN" ? eLanguage.EN : eLanguage.JP;
        AppManager.Instance.FadeSet(AppManager.eFade.IN, 0);
        Frames(0.1);
        var node = Make(name);
        foreach (var (path, active) in Paths("show", true).Concat(Paths("hide", false)))
        {
            var part = node.Find(path) ?? throw new ArgumentException($"{name} has no node {path}.");
            part.Active = active;
            if (part.Get<Group>() is { } group)
            {
                group.Opacity = 1;
            }
        }

        Frames(double.Parse(Option("seconds", "1.5"), CultureInfo.InvariantCulture));
        if (Option("animator", "") is { Length: > 0 } state)
        {
            ShowState(node, state);
        }

        Snapshot.Save(world, file, size[0], size[1]);
    }

    private Node Make(string name)
    {
        if (Enum.TryParse<AppManager.eScene>(name, out _))
        {
            ((PreviewScenes)_host.World.SceneSource).ShowReal = true;
            _host.World.LoadScene(name);
            Frames(FrameTime);
            AppManager.Instance.FadeSet(AppManager.eFade.IN, 0);
            return _host.World.ActiveScene.Roots[0];
        }

        if (Option("moments", "") is { Length: > 0 } moments)
        {
            return PreviewStrip.Make(name, moments, Option);
        }

        if (name == nameof(AppManager))
        {
            return AppManager.Instance.Node;
        }

        var node = BuiltInAssets.Current.Templates.Create(name) ?? throw new ArgumentException($"There is no template {name}.");
        if (node.Get<Menu_PopupWindowBase>() is not null || node.Get<Battle_ResultBaseWindow>() is not null)
        {
            Util.SetParentAndLayer(node, AppManager.GetPopupNode);
        }

        PreviewSamples.Fill(node, Option);
        return node;
    }

    private static void ShowState(Node node, string state)
    {
        var (path, name) = (state.Split(':')[0], state.Split(':', '@')[1]);
        var moment = state.Contains('@') ? float.Parse(state.Split('@')[1], CultureInfo.InvariantCulture) : 0;
        var animator = node.Find(path)?.Get<Animator>() ?? throw new ArgumentException($"There is no animator at {path}.");
        animator.Play(name, moment);
        animator.Speed = 0;
        animator.Advance(0);
    }

    private IEnumerable<(string Path, bool Active)> Paths(string option, bool active) =>
        Option(option, "").Split(',', StringSplitOptions.RemoveEmptyEntries).Select(p => (p, active));

    private string Option(string name, string fallback) => _options.GetValueOrDefault(name, fallback);

    private void Frames(double seconds)
    {
        for (var i = 0; i < Math.Ceiling(seconds / FrameTime); i++)
        {
            _host.World.Frame(FrameTime);
            _host.World.EndFrame();
        }
    }

    /// <summary>A boot scene that holds nothing but the manager, so that no request is sent.</summary>
    private sealed class PreviewScenes(ISceneSource real) : ISceneSource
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
