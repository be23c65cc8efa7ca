using System.Globalization;

namespace Quillmoor.Workbench;

/// <summary>One thing that a player does, written as a line such as "0.4 tap MenuCube/Footer/Btn_Shop".</summary>
/// <param name="Rest">Seconds until the next.</param>
internal sealed record Deed(double Rest, eDeedKind Kind, string About = "")
{
    public static Deed Parse(string line) => line.Split(' ', 3) is [var rest, var kind, .. var about]
        ? new Deed(double.Parse(rest, CultureInfo.InvariantCulture), Enum.Parse<eDeedKind>(kind, ignoreCase: true), string.Concat(about))
        : throw new FormatException($"Nobody can do \"{line}\".");

    public override string ToString() =>
        string.Create(CultureInfo.InvariantCulture, $"{Rest:0.##} {Kind.ToString().ToLowerInvariant()} {About}").TrimEnd();
}

/// <summary>What careless players do, and what happens to them.</summary>
internal enum eDeedKind
{
    Wait,

    /// <summary>Taps a node.</summary>
    Tap,

    /// <summary>Taps a place, whatever is there.</summary>
    Touch,

    /// <summary>Drags a node to a place.</summary>
    Pull,

    /// <summary>Drags from place to place.</summary>
    Drag,

    /// <summary>The same within a few frames.</summary>
    Flick,
    Escape,
    Type,

    /// <summary>Puts the window away and takes it back.</summary>
    Minimise,

    /// <summary>The computer sleeps for some hours.</summary>
    Sleep,

    /// <summary>The server refuses the next call.</summary>
    Refusal,

    /// <summary>The next answer comes late.</summary>
    Delay,

    /// <summary>The next call reaches nobody.</summary>
    Loss,
}
