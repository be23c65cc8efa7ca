using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>The presentation of a new unit, as a list that waits for it sees it.</summary>
public interface IUnitReveal
{
    Node Node { get; }

    /// <summary>All is shown; it waits for the player.</summary>
    bool IsAnimLoop { get; }

    /// <summary>It has left the screen and can be destroyed.</summary>
    bool IsAnimOut { get; }

    void SetAnimSkip();

    void SetAnimOut();
}
