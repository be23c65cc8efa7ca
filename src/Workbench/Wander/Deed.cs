using System.Globalization;

namespace Quillmoor.Workbench;

/// <summary>A player's action, written as a line such as "0.4 tap MenuCube/Footer/Btn_Shop".</summary>
/// <param name="Rest">Seconds until the next action.</param>
internal sealed record Deed(double Rest, eDeedKind Kind, string About = "")
{
    public static Deed Parse(string line) => line.Split(' ', 3) is [var rest, var kind, .. var about]
        ? new Deed(double.Parse(rest, CultureInfo.InvariantCulture), Enum.Parse<eDeedKind>(kind, ignoreCase: true), string.Concat(about))
        : throw new FormatException($"Unknown action \"{line}\".");

    public override string ToString() =>
        string.Create(CultureInfo.InvariantCulture, $"{Rest:0.##} {Kind.ToString().ToLowerInvariant()} {About}").TrimEnd();
}

/// <summary>Actions of careless players, and incidents.</summary>
internal enum eDeedKind
{
    Wait,

    /// <summary>Taps a node.</summary>
    Tap,

    /// <summary>Taps a point, whatever is there.</summary>
    Touch,

    /// <summary>Drags a node to a point.</summary>
    Pull,

    /// <summary>Drags from one point to another.</summary>
    Drag,

    /// <summary>The same within a few frames.</summary>
    Flick,
    Escape,
    Type,

    /// <summary>Minimises the window and restores it.</summary>
    Minimise,

    /// <summary>Draws the window into another shape.</summary>
    Resize,

    /// <summary>The computer sleeps for some hours.</summary>
    Sleep,

    /// <summary>Another player joins the search for opponents, and leaves after some seconds.</summary>
    Opponent,

    /// <summary>The server refuses the next call.</summary>
    Refusal,

    /// <summary>The next response comes late.</summary>
    Delay,

    /// <summary>The next call doesn't reach the server.</summary>
    Loss,
}
