using System.Globalization;
using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Game;
using Quillmoor.Records;

namespace Quillmoor.Workbench;

/// <summary>
/// Saves a picture of any template, scene or animator state, for checking changes by eye. Needs no server; windows open below the manager's
/// popup node as they do in the game.
/// </summary>
public sealed class Preview
{
    /// <summary>Seconds until a selected card is fully shown.</summary>
    private const double CardTime = 0.5;

    /// <summary>Seconds at each point.</summary>
    private const double FingerRest = 0.3;

    private const double SecondsBeforeTap = 1;

    /// <summary>Until the opening animation of a scene behind a window has ended.</summary>
    private const double SecondsBehindWindow = 5;

    private static readonly string[] Strangers = ["Bramble", "Clover", "Tansy"];

    private readonly OfflineGame _game;
    private readonly DevOptions _options;
    private readonly List<(Node Node, bool WasActive)> _switched = [];

    internal Preview(OfflineGame game, DevOptions options) => (_game, _options) = (game, options);

    /// <param name="name">A template or scene.</param>
    /// <param name="options">
    /// What a picture shows:
    /// <list type="bullet">
    /// <item>size=765x1360, language=EN, face=TEAM (the home's), over=LoginTitle (the scene behind it; for windows the home)</item>
    /// <item>episode=1-2, or crossover=2: the story shown by the scene Scenario</item>
    /// <item>jump=Pop:Example: opens a window as the home does</item>
    /// <item>developer: shows the developers' button, for tap=Developer; private: the player is alone on a server of their own</item>
    /// <item>tap=NODE,NODE: nodes to tap first, one after another</item>
    /// <item>fight=NODE: which of the taps starts a battle; the options of <see cref="PracticeBattle.Advance"/> apply there</item>
    /// <item>meet=1: number of other players who join the search for opponents</item>
    /// <item>later=24: hours until the player comes back; a competition has ended, the next bonus is due</item>
    /// <item>beginner=CAPUSEL: a new player at this stage of the tutorial</item>
    /// <item>seconds=1.5 before the picture, shots=10 every=0.5 for more pictures of what happens next, as FILE.02.png …;
    /// between=NODE is tapped before each of them, such as nextBtn for all pages of an episode; columns=6 puts all on one sheet</item>
    /// <item>show=PATH,PATH and hide=PATH: nodes to switch; animator=PATH:STATE@0.5: a state at a moment</item>
    /// <item>finger=90,90>380,700: a final press there, moved and held; a last > releases it, and ; starts another; pixels from
    /// the lower left</item>
    /// <item>moments=0.05,0.1,0.3: effects in rows, see <see cref="PreviewStrip"/></item>
    /// <item>in a battle card=2, to select a card, and the options of <see cref="PracticeBattle"/>; for a few templates those of
    /// <see cref="PreviewSamples"/></item>
    /// </list>
    /// </param>
    public static void Save(string name, string file, IEnumerable<string> options)
    {
        using var game = new OfflineGame();
        new Preview(game, new DevOptions(options)).Save(name, file);
    }

    /// <summary>Opens it and runs it for as long as the options say.</summary>
    internal void Show(string name)
    {
        if (Number("later", "0") is > 0 and var hours)
        {
            _game.ComeBackLater(hours);
        }

        if (Option("beginner", "") is { Length: > 0 } stage)
        {
            _game.ComeAsBeginner(Enum.Parse<eTutorial>(stage));
        }

        var node = Make(name);
        Jump(Option("jump", ""));
        foreach (var (path, active) in Paths("show", true).Concat(Paths("hide", false)))
        {
            var part = node.Find(path) ?? throw new ArgumentException($"{name} has no node {path}.");
            _switched.Add((part, part.Active));
            part.Active = active;
            if (part.Find<Group>() is { } group)
            {
                group.Opacity = 1;
            }
        }

        foreach (var target in Option("tap", "").Split(',', StringSplitOptions.RemoveEmptyEntries))
        {
            Frames(SecondsBeforeTap);
            _game.Tap(target);
            if (name != nameof(AppManager.eScene.Battle) && target == Option("fight", ""))
            {
                _game.Until(() => Scene_Battle.IsInstance && Scene_Battle.Instance.IsStepExec, "a battle");
                PracticeBattle.Advance(_game, Option);
            }
        }

        for (var i = 0; i < Number("meet", "0"); i++)
        {
            _game.BringOpponent(Strangers[i], number: i + 1);
        }

        Frames(Number("seconds", "1.5"));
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
    }

    /// <summary>Resets nodes that outlive the scene and were switched by the options.</summary>
    internal void Restore()
    {
        foreach (var (node, wasActive) in _switched.Where(part => part.Node.IsAlive()))
        {
            node.Active = wasActive;
        }
    }

    private void Save(string name, string file)
    {
        var size = Option("size", "765x1360").Split('x').Select(s => int.Parse(s, CultureInfo.InvariantCulture)).ToArray();
        _game.World.Screen.Resize(size[0], size[1]);
        _game.Start(Enum.Parse<eLanguage>(Option("language", "JP")));
        Show(name);
        List<string> files = [file];
        Snapshot.Save(_game.World, file, size[0], size[1]);
        for (var shot = 2; shot <= Number("shots", "1"); shot++)
        {
            if (Option("between", "") is { Length: > 0 } target)
            {
                _game.Tap(target);
            }

            Frames(Number("every", "0.5"));
            files.Add(Path.ChangeExtension(file, $"{shot:D2}.png"));
            Snapshot.Save(_game.World, files[^1], size[0], size[1]);
        }

        if (Number("columns", "0") is > 0 and var columns)
        {
            ContactSheet.Save(file, files, (int)columns);
        }
    }

    private Node Make(string name)
    {
        AppManager.Instance.isDebugMode = Option("developer", "no") != "no";
        Deployment.IsPrivate = Option("private", "no") != "no";
        if (BuiltInAssets.Current.Templates.Get(name)?.Has<IScenePopups>() == true)
        {
            return MakeScene(name);
        }

        if (Option("moments", "") is { Length: > 0 } moments)
        {
            return PreviewStrip.Make(name, moments, Option);
        }

        var template = BuiltInAssets.Current.Templates.Get(name) ?? throw new ArgumentException($"There is no template {name}.");

        // Windows get their data from the home.
        if (Option("over", template.Has<Menu_PopupWindowBase>() ? nameof(AppManager.eScene.MenuCube) : "") is { Length: > 0 } scene)
        {
            _game.Open(scene);
            Frames(SecondsBehindWindow);
        }

        if (name == nameof(AppManager))
        {
            PreviewSamples.Fill(AppManager.Instance.Node, Option);
            return AppManager.Instance.Node;
        }

        var node = template.Create();
        if (node.Find<Menu_PopupWindowBase>() is not null || node.Find<Battle_ResultBaseWindow>() is not null)
        {
            Util.SetParentAndLayer(node, AppManager.GetPopupNode);
        }

        PreviewSamples.Fill(node, Option);
        return node;
    }

    private Node MakeScene(string name)
    {
        var isBattle = name == nameof(AppManager.eScene.Battle);
        if (isBattle)
        {
            AppManager.GameData.Battle = new ChosenBattle(PracticeBattle.Make(Option));
        }

        PrepareStory();
        Scene_MenuCube.SetBootMenu(Enum.Parse<Scene_MenuCube.eMenu>(Option("face", "BATTLE")));
        _game.Open(name);
        if (isBattle)
        {
            if (Number("replay", "0") is > 0 and var recorded)
            {
                PracticeBattle.Record(_game, recorded);
            }
            else if (Number("watch", "0") is > 0 and var passed)
            {
                new BattleNextDoor(_game, PracticeBattle.Make(Option)).Visit(_game, passed);
            }

            PracticeBattle.Advance(_game, Option);
        }

        PreviewSamples.Fill(_game.World.ActiveScene.Roots[0], Option);
        return _game.World.ActiveScene.Roots[0];
    }

    /// <summary>Selects the story for the scene Scenario.</summary>
    private void PrepareStory()
    {
        if (Option("episode", "").Split('-') is [var chapter, var episode])
        {
            Scene_Scenario.Prepare(
                SERVER_TASK_SCENARIO.OwnStory, Util.IntTryParseDef(chapter, 1), Util.IntTryParseDef(episode, 1), Scene_Scenario.WholeEpisode, "");
        }

        if (Option("crossover", "") is { Length: > 0 } part)
        {
            Scene_Scenario.Prepare(SERVER_TASK_SCENARIO.Crossover, Util.IntTryParseDef(part, 1), episode: 1, Scene_Scenario.WholeEpisode, "");
        }
    }

    private static void Jump(string entry)
    {
        if (entry.Length == 0)
        {
            return;
        }

        Scene_MenuCube.Instance.Queue_Call(entry);
        if (entry.StartsWith("Pop:", StringComparison.Ordinal) && Scene_MenuCube.Instance.GetPopupNode().Children.Count == 0)
        {
            throw new ArgumentException($"{entry} opens no window.");
        }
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
        var animator = node.Find(path)?.Find<Animator>() ?? throw new ArgumentException($"There is no animator at {path}.");
        animator.Play(name, moment);
        animator.Speed = 0;
        animator.Advance(0);
    }

    private IEnumerable<(string Path, bool Active)> Paths(string option, bool active) =>
        Option(option, "").Split(',', StringSplitOptions.RemoveEmptyEntries).Select(p => (p, active));

    private string Option(string name, string fallback) => _options.Get(name, fallback);

    private double Number(string name, string fallback) => double.Parse(Option(name, fallback), CultureInfo.InvariantCulture);

    private void Frames(double seconds) => _game.Frames((int)Math.Ceiling(seconds / OfflineGame.FrameTime));
}
