using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Game;

namespace Quillmoor.Workbench;

/// <summary>Plays at random, preferring what was done least.</summary>
/// <param name="player">The kind of player: the same button can lead to different places for others.</param>
internal sealed class Wanderer(OfflineGame game, string player, int seed, Reach reach)
{
    /// <summary>Distance by which lists are dragged.</summary>
    private const int Stroke = 500;

    private const double Prospect = 0.7;

    /// <summary>Weight of controls that only show an explanation, for which no template has a call.</summary>
    private const double Trifle = 0.1;

    private const string Yes = $"{nameof(Menu_MessagePopup)}.{nameof(Menu_MessagePopup.ClickOk)}";

    private static readonly string[] Texts =
        ["Rowan", "たろう", "a", "", " ", "0123456789012345678901234567890123456789", "<b>x</b>", "{}", "🦊🦊🦊", "-1", "\\n"];

    /// <summary>The window as it opens, a tall one, a wide one, and the smallest there is.</summary>
    private static readonly string[] Windows = ["765,1360", "720,1560", "1600,900", "255,453"];

    private static readonly (double Seconds, int Weight)[] Rests = [(0.04, 10), (0.2, 15), (0.6, 40), (1.2, 25), (3, 8), (9, 2)];

    private static readonly (eDeedKind Kind, int Weight)[] Kinds =
    [
        (eDeedKind.Tap, 800), (eDeedKind.Escape, 50), (eDeedKind.Flick, 50), (eDeedKind.Drag, 50),
        (eDeedKind.Touch, 20), (eDeedKind.Wait, 30), (eDeedKind.Minimise, 5), (eDeedKind.Resize, 10),
        (eDeedKind.Delay, 15), (eDeedKind.Sleep, 2), (eDeedKind.Refusal, 1), (eDeedKind.Loss, 1),
    ];

    private readonly Random _random = new(seed);
    private readonly Dictionary<string, int> _used = [];

    /// <summary>The value of what could be done after a control was tapped.</summary>
    private readonly Dictionary<string, double> _leads = [];
    private string[] _last = [];

    public Deed Choose()
    {
        foreach (var window in game.World.FindAll<Menu_PopupWindowBase>().Select(window => window.Node).Concat(
            game.World.FindAll<Battle_ResultBaseWindow>().Select(window => window.Node)))
        {
            reach.Count(window.Name);
        }

        var rest = Pick(Rests, entry => entry.Weight).Seconds;
        if (Devices.Keyboard.TextArea is not null && _random.Next(2) == 0)
        {
            return new Deed(rest, eDeedKind.Type, Texts[_random.Next(Texts.Length)]);
        }

        if (Scene_Battle.IsInstance && _random.Next(2) == 0)
        {
            return PlayCard() ?? new Deed(rest, eDeedKind.Wait);
        }

        if (PassingOpponent.CanCome && _random.Next(4) > 0)
        {
            return new Deed(rest, eDeedKind.Opponent, Number(_random.Next(1, 90)));
        }

        var kind = Pick(Kinds, entry => entry.Weight).Kind;
        return kind switch
        {
            eDeedKind.Tap => ChooseControl() is { } key ? new Deed(rest, kind, key) : new Deed(rest, eDeedKind.Touch, Place()),
            eDeedKind.Touch => new Deed(rest, kind, Place()),
            eDeedKind.Flick or eDeedKind.Drag => new Deed(rest, kind, _random.Next(4) == 0 ? $"{Place()}>{Place()}" : MoveList()),
            eDeedKind.Wait => new Deed(_random.Next(1, 40), kind),
            eDeedKind.Minimise or eDeedKind.Delay => new Deed(rest, kind, Number(_random.Next(1, 8))),
            eDeedKind.Resize => new Deed(rest, kind, Windows[_random.Next(Windows.Length)]),
            eDeedKind.Sleep => new Deed(rest, kind, Number(_random.Next(1, 30))),
            _ => new Deed(rest, kind),
        };
    }

    private string? ChooseControl()
    {
        var clickable = game.World.Taps.FindClickable().Keys.Select(taps => (taps.Node, Names: NamesOf(taps))).ToArray();
        if (clickable.Length == 0)
        {
            return null;
        }

        // The last control is worth a share of the best one that it led to.
        foreach (var name in _last)
        {
            _leads[name] = Prospect * clickable.Max(one => WorthOf(one.Names));
        }

        var (node, names) = Pick(clickable, one => WorthOf(one.Names));
        foreach (var name in _last = names)
        {
            reach.Count(name);
            reach.Count($"{player} {name}");
            _used[name] = _used.GetValueOrDefault(name) + 1;
        }

        return NodeKey.Of(node);
    }

    /// <summary>Calls contain a dot. Tabs, which can lead to much, use their whole path, as many have the same name.</summary>
    private string[] NamesOf(Taps taps)
    {
        string[] names = [.. taps.Calls.DefaultIfEmpty(taps.Node.Find<Tab>() is null ? taps.Node.Name : NodeKey.Of(taps.Node))];

        // The effect of "yes" depends on the question.
        return names.Contains(Yes) && _last.Length > 0 ? [.. names, $"{Yes} {_last[0]}"] : names;
    }

    /// <summary>Prefers what was never done and the way there, and avoids what was done often on this road.</summary>
    private double WorthOf(string[] names) => names.Max(name =>
    {
        var weight = name.AsSpan().ContainsAny('.', '/') ? 1 : Trifle;
        var novelty = (Novelty(name) + Novelty($"{player} {name}")) / 2;
        return Math.Max(weight * novelty / (1 + _used.GetValueOrDefault(name)), _leads.GetValueOrDefault(name));
    });

    private double Novelty(string what) => 1 / (1 + Math.Sqrt(reach.CountOf(what)));

    private Deed? PlayCard()
    {
        var cards = Scene_Battle.Instance.Node.AllBelow<Battle_DeckUnit>().Where(card => card.IsInHand && card.IsUsable).ToArray();
        return cards.Length == 0
            ? null
            : new Deed(_random.Next(1, 5), eDeedKind.Pull, $"{NodeKey.Of(cards[_random.Next(cards.Length)].Node)}>{Place()}");
    }

    /// <summary>Drags from a clickable control, because it is probably in a list, and most lists are longer than the window.</summary>
    private string MoveList()
    {
        var places = game.World.Taps.FindClickable().Values.ToArray();
        if (places.Length == 0)
        {
            return $"{Place()}>{Place()}";
        }

        var start = places[_random.Next(places.Length)];
        var end = start.Y + (_random.Next(2) == 0 ? Stroke : -Stroke);
        return string.Create(CultureInfo.InvariantCulture, $"{start.X:0},{start.Y:0}>{start.X:0},{end:0}");
    }

    private string Place() =>
        $"{Number(_random.Next((int)ReferenceScreen.Width))},{Number(_random.Next((int)ReferenceScreen.Height))}";

    private static string Number(int number) => number.ToString(CultureInfo.InvariantCulture);

    private T Pick<T>(IReadOnlyList<T> all, Func<T, double> weight)
    {
        var rest = _random.NextDouble() * all.Sum(weight);
        return all.FirstOrDefault(one => (rest -= weight(one)) < 0) ?? all[^1];
    }
}
