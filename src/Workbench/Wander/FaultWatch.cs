using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;
using Quillmoor.Engine;
using Quillmoor.Game;
using Quillmoor.Records;
using Quillmoor.Server;

namespace Quillmoor.Workbench;

/// <summary>Detects faults. Checks after each deed; the road ends at the first fault.</summary>
internal sealed partial class FaultWatch : IDisposable
{
    /// <summary>In seconds; nothing blocks the player's taps for this long.</summary>
    private const double LongestSilence = 60;

    /// <summary>Number of deeds after which a careless player has normally left any window.</summary>
    private const int LongestStay = 250;

    /// <summary>Seconds after which the header has finished counting up.</summary>
    private const double HeaderPatience = 10;

    /// <summary>Seconds from the request to the title screen, including a late response and a player who waits before looking.</summary>
    private const double TitlePatience = 60;

    private const double LookEvery = 5;

    /// <summary>Two windows opened within this time come from two quick taps on the same control.</summary>
    private const double AMoment = 0.4;
    private const double NodeGrowth = 1.5;

    private static readonly (string Tag, int Item)[] Header =
    [
        ("ITEM_NUM_COIN", ITEM_ID.COIN), ("ITEM_NUM_STAR", ITEM_ID.STAR),
        ("ITEM_NUM_ENERGY", ITEM_ID.ENERGY), ("ITEM_NUM_ARENA_POINT", ITEM_ID.ARENA_POINT),
    ];

    private readonly OfflineGame _game;
    private readonly Dictionary<string, int> _nodes = [];
    private double _titleDueUntil;
    private double _lastAnswer;
    private double _lastLook;
    private double _wrongSince = double.PositiveInfinity;
    private bool _isAtTitle;
    private Node? _window;
    private int _stay;
    private readonly Dictionary<Node, double> _opened = [];
    private string _message = "";
    private string _texts = "";

    public FaultWatch(OfflineGame game)
    {
        _game = game;
        Log.Written += Note;
    }

    /// <summary>The first fault, or null.</summary>
    public string? Fault { get; private set; }

    private double Now => _game.World.Clock.Real;

    public void Dispose() => Log.Written -= Note;

    /// <summary>Call when the player or the server requests a return to the title.</summary>
    public void ExpectTitle() => _titleDueUntil = Now + TitlePatience;

    /// <param name="deed">The last deed.</param>
    public void Look(Deed deed)
    {
        if (_game.World.FindFirst<Menu_MessagePopup>() is { } message)
        {
            _message = message.m_Message.Text.ReplaceLineEndings(" ");

            // Answering yes to this question is a request for the title, and a message that leads there may stay open for long.
            var isQuestion = message.m_Nodes[(int)Menu_MessagePopup.eMode.YES_NO].Active;
            if (Now < _titleDueUntil || (isQuestion && (_message.Contains("タイトル") || _message.Contains("title"))))
            {
                ExpectTitle();
            }
        }

        var wasAtTitle = _isAtTitle;
        _isAtTitle = AppManager.Instance.GetSceneName() is nameof(AppManager.eScene.Boot) or nameof(AppManager.eScene.LoginTitle);
        if (_isAtTitle && !wasAtTitle && Now > _titleDueUntil && !Scene_Boot.s_TutoralAfterDownload)
        {
            Tell($"The title appeared without a request. The last message: {_message}");
        }

        // Stories and battles continue without taps, or accept them anywhere. Checked early, since a closing window accepts none.
        var texts = string.Join('\n', ShownNodes.Roots(_game.World).SelectMany(ShownNodes.Texts).Select(label => label.Text));
        if (texts != _texts || (Now - _lastAnswer > LongestSilence / 2 && _game.World.Taps.FindClickable().Count > 0))
        {
            (_lastAnswer, _texts) = (Now, texts);
        }
        else if (Now - _lastAnswer > LongestSilence)
        {
            Tell($"Nothing responds in {AppManager.Instance.GetSceneName()}: {string.Join(", ", Windows().Select(window => window.Node.Name))}");
        }

        LookAtWindows(deed);
        if (Now - _lastLook > LookEvery)
        {
            _lastLook = Now;
            LookAtTexts();
            LookAtHome();
        }
    }

    public void Tell(string fault) => Fault ??= fault;

    private void LookAtTexts()
    {
        if (Unfinished().Match(_texts) is { Success: true } unfinished)
        {
            Tell($"A text isn't for players: {unfinished.Value}");
        }

        // Letters are small for a moment while their window pops in.
        if (TextFit.Check(_game.World).FirstOrDefault(misfit => !misfit.EndsWith("pixels high", StringComparison.Ordinal)) is { } unfit)
        {
            Tell(unfit);
        }
    }

    private IEnumerable<Menu_PopupWindowBase> Windows() => _game.World.FindAll<Menu_PopupWindowBase>();

    private void LookAtWindows(Deed deed)
    {
        var windows = Windows().ToArray();
        var top = (windows.LastOrDefault(window => window.Node.Scene == _game.World.Permanent) ?? windows.LastOrDefault())?.Node;
        _stay = top is not null && top == _window ? _stay + 1 : 0;
        _window = top;
        if (top is not null && _stay > LongestStay)
        {
            Tell($"{top.Name} doesn't close.");
        }

        // A window may open another of its kind, and a closing one may still exist next to the new one.
        foreach (var gone in _opened.Keys.Where(node => !node.IsAlive()).ToArray())
        {
            _opened.Remove(gone);
        }

        foreach (var window in windows)
        {
            _opened.TryAdd(window.Node, deed.About.Contains($"/{window.Node.Name}/") ? double.NegativeInfinity : Now);
        }

        var twins = windows.Select(window => window.Node).GroupBy(node => node.Name).FirstOrDefault(same =>
            same.Count() > 1
                && same.Max(node => _opened[node]) - same.Min(node => _opened[node]) < AMoment
                && same.All(node => Now - _opened[node] > AMoment));

        // The notice of a failed call may come together with one about something else.
        if (twins is not null && Now > _titleDueUntil)
        {
            Tell($"{twins.Key} is open twice.");
        }
    }

    private void LookAtHome()
    {
        if (!Scene_MenuCube.IsInstance || Scene_MenuCube.Instance is not { IsStepExec: true } home || !home.IsMenuTab(home.GetCurrentMenu())
            || !AppManager.Server.IsIdle)
        {
            _wrongSince = double.PositiveInfinity;
            return;
        }

        CompareWithServer(home);
        var face = home.GetCurrentMenu().ToString();
        var count = ShownNodes.Roots(_game.World).Sum(root => root.SelfAndBelow().Count());
        if (!_nodes.TryAdd(face, count) && count > _nodes[face] * NodeGrowth)
        {
            Tell($"Nodes pile up: there were {_nodes[face]} on {face} and now are {count}.");
        }
    }

    private void CompareWithServer(Scene_MenuCube home)
    {
        var player = _game.AtServer;
        if ((FindWrongAmount(home, player) ?? FindOldState(player)) is not { } wrong)
        {
            _wrongSince = double.PositiveInfinity;
            return;
        }

        _wrongSince = Math.Min(_wrongSince, Now);
        if (Now - _wrongSince > HeaderPatience)
        {
            Tell(wrong);
        }
    }

    private static string? FindWrongAmount(Scene_MenuCube home, Player player)
    {
        var amounts =
            from node in home.Node.SelfAndBelow()
            from amount in Header
            where node.Tag == amount.Tag
            select (node.Tag, Shown: node.Get<Label>().Text, Real: Holdings.CountOf(player, amount.Item).ToString(CultureInfo.InvariantCulture));
        var wrong = amounts.FirstOrDefault(amount => amount.Shown != amount.Real);
        return wrong == default ? null : $"{wrong.Tag} shows another amount than the server has: {wrong.Shown} instead of {wrong.Real}";
    }

    private static string? FindOldState(Player player)
    {
        var (here, atServer) = (AppManager.UserData, player.Data);
        atServer.MemberJsonToArray();
        CatchUp(here);
        CatchUp(atServer);
        if (atServer.GetHaveItemNum(ITEM_ID.STAR) >= M_ITEM_DICT.Instance.Get(ITEM_ID.STAR).m_TypeValue)
        {
            // Nothing is waited for then, and the time only says when the last star was counted.
            atServer.FindHaveItemID(ITEM_ID.STAR)!.m_ExpireDatetime = here.FindHaveItemID(ITEM_ID.STAR)?.m_ExpireDatetime ?? "";
        }

        // The verdict on a name is part of an answer, not of the player's state.
        return typeof(T_USER_DATA).GetFields()
            .Where(part => part.Name != nameof(T_USER_DATA.m_NGWordCode))
            .Select(part => (part.Name, Here: TextOf(part, here), AtServer: TextOf(part, atServer)))
            .Where(part => part.Here != part.AtServer)
            .Select(part => $"{part.Name} isn't what the server has: {part.Here} instead of {part.AtServer}")
            .FirstOrDefault();
    }

    /// <summary>What changes with time alone is only counted when something asks for it.</summary>
    private static void CatchUp(T_USER_DATA player) => _ = (player.FindHaveItemID(ITEM_ID.STAR), player.m_T_MATCHING.GetRewardDayCount());

    private static string TextOf(FieldInfo part, T_USER_DATA player) => JsonOverlay.Write(part.GetValue(player)!);

    private void Note(LogLevel level, string text)
    {
        if (level == LogLevel.Error)
        {
            Tell(text);
        }
    }

    /// <summary>Unfilled placeholders, names missing in the tables, and keys without a text.</summary>
    [GeneratedRegex(@"\{\d\}|\*{4}|\b(mes|btn|tab)[A-Z][A-Za-z]*_\w+")]
    private static partial Regex Unfinished();
}
