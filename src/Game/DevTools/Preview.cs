using System.Globalization;
using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Saves a picture of any template, scene or animator state: what somebody who changes it looks at before calling it done. Runs without
/// any server; windows open below the manager's popup node as they do in the game.
/// </summary>
public sealed class Preview
{
    /// <summary>Until a chosen card shows all that it does.</summary>
    private const double CardTime = 0.5;

    /// <summary>Seconds at each place.</summary>
    private const double FingerRest = 0.3;

    private readonly OfflineGame _game = new();
    private readonly DevOptions _options;

    private Preview(DevOptions options) => _options = options;

    /// <param name="name">A template or scene.</param>
    /// <param name="options">
    /// seconds=1.5 (how long it runs before the picture), shots=10 every=0.5 (more pictures of what happens next, as FILE.02.png …),
    /// size=765x1360, language=EN, animator=PATH:STATE@0.5 (a state at a moment), show=PATH,PATH and hide=PATH (nodes to switch),
    /// card=2 (which is chosen in a battle), face=TEAM (the home's), moments=0.05,0.1,0.3 (effects in rows, see
    /// <see cref="PreviewStrip"/>), finger=90,90>380,700 (at last pressed there, moved and held; a last > lifts it, and after ; it does
    /// something else; pixels from the lower left), and what <see cref="PreviewSamples"/> or, for a battle, <see cref="PracticeBattle"/>
    /// understand.
    /// </param>
    public static void Save(string name, string file, IEnumerable<string> options) => new Preview(new DevOptions(options)).Run(name, file);

    private void Run(string name, string file)
    {
        var world = _game.World;
        var size = Option("size", "765x1360").Split('x').Select(s => int.Parse(s, CultureInfo.InvariantCulture)).ToArray();
        world.Screen.Resize(size[0], size[1]);
        _game.Start(Option("language", "JP") == "EN" ? eLanguage.EN : eLanguage.JP);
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
        if (Option("card", "") is { Length: > 0 } card)
        {
            PracticeBattle.ChooseCard(int.Parse(card, CultureInfo.InvariantCulture));
            Frames(CardTime);
        }

        if (Option("animator", "") is { Length: > 0 } state)
        {
            ShowState(node, state);
        }

        HoldFinger();
        Snapshot.Save(world, file, size[0], size[1]);
        for (var shot = 2; shot <= int.Parse(Option("shots", "1"), CultureInfo.InvariantCulture); shot++)
        {
            Frames(double.Parse(Option("every", "0.5"), CultureInfo.InvariantCulture));
            Snapshot.Save(world, Path.ChangeExtension(file, $"{shot:D2}.png"), size[0], size[1]);
        }
    }

    private Node Make(string name)
    {
        if (Enum.TryParse<AppManager.eScene>(name, out _))
        {
            Scene_Battle.s_Plan = PracticeBattle.Make(Option);
            Scene_MenuCube.SetBootMenu(Enum.Parse<Scene_MenuCube.eMenu>(Option("face", "BATTLE")));
            _game.Open(name);
            if (Option("crowd", "") is { Length: > 0 } crowd)
            {
                PracticeBattle.AddCrowd(int.Parse(crowd, CultureInfo.InvariantCulture));
            }

            return _game.World.ActiveScene.Roots[0];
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

    private void HoldFinger()
    {
        var pointer = Devices.Pointer;
        foreach (var gesture in Option("finger", "").Split(';', StringSplitOptions.RemoveEmptyEntries))
        {
            foreach (var place in gesture.Split('>', StringSplitOptions.RemoveEmptyEntries))
            {
                var numbers = place.Split(',').Select(s => float.Parse(s, CultureInfo.InvariantCulture)).ToArray();
                pointer.Position = new Vector2(numbers[0], numbers[1]);
                (pointer.WasPressed, pointer.IsDown) = (!pointer.IsDown, true);
                Frames(OfflineGame.FrameTime);
                pointer.WasPressed = false;
                Frames(FingerRest);
            }

            if (gesture.EndsWith('>'))
            {
                (pointer.WasReleased, pointer.IsDown) = (true, false);
                Frames(OfflineGame.FrameTime);
                pointer.WasReleased = false;
                Frames(FingerRest);
            }
        }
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

    private string Option(string name, string fallback) => _options.Get(name, fallback);

    private void Frames(double seconds) => _game.Frames((int)Math.Ceiling(seconds / OfflineGame.FrameTime));
}
