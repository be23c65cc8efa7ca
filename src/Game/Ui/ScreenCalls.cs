using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// What icons and reward lists open on other screens. The interface toolkit knows no screen: each says here how it is opened, and where
/// none has, nothing opens.
/// </summary>
public static class ScreenCalls
{
    /// <summary>Shows a unit, the player's own or any other, in its window.</summary>
    public static Action<T_UNIT_DATA> ShowUnit { get; set; }

    /// <summary>Follows a page's link into the menu.</summary>
    public static Action<string> GoInMenu { get; set; }

    /// <summary>Tells where to get an item; called in the home scene only.</summary>
    public static Action<T_ITEM> SearchItem { get; set; }

    /// <summary>Shows a unit that has just risen by a class. The node that comes back is gone once the player has seen it.</summary>
    public static Func<UNIT_INFO, Node> ShowClassUp { get; set; }

    /// <summary>Presents a new unit below a node.</summary>
    public static Func<Node, M_REWARD_APPLY, IUnitReveal> RevealUnit { get; set; }
}
