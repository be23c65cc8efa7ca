using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Screens that icons and reward lists open. The interface toolkit doesn't depend on screens: each screen registers here how to open it. If
/// it hasn't, nothing opens.
/// </summary>
public static class ScreenCalls
{
    /// <summary>Opens the window of a unit, the player's own or any other.</summary>
    public static Action<T_UNIT_DATA>? ShowUnit { get; set; }

    /// <summary>Follows a link from a page into the menu.</summary>
    public static Action<string>? GoInMenu { get; set; }

    /// <summary>Shows where to get an item; only called in the home scene.</summary>
    public static Action<T_ITEM>? SearchItem { get; set; }

    /// <summary>Shows a unit that has just risen by a class. The returned node is destroyed once the player has seen it.</summary>
    public static Func<UNIT_INFO, Node>? ShowClassUp { get; set; }

    /// <summary>Presents a new unit below a node.</summary>
    public static Func<Node, M_REWARD_APPLY, IUnitReveal>? RevealUnit { get; set; }
}
