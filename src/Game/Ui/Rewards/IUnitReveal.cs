using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>The presentation of a new unit, for a list that waits for it.</summary>
public interface IUnitReveal
{
    Node Node { get; }

    /// <summary>Everything is shown, and it waits for the player.</summary>
    bool IsAnimLoop { get; }

    /// <summary>It is off the screen and can be destroyed.</summary>
    bool IsAnimOut { get; }

    void SetAnimSkip();

    void SetAnimOut();
}
