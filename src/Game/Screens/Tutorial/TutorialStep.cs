using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// A step of the lessons at home: what the player is told and shown, and when it is done. A step with messages is done when they have been
/// read, unless it asks for something.
/// </summary>
public sealed class TutorialStep
{
    /// <summary>The face to which the home turns.</summary>
    public Scene_MenuCube.eMenu? Face { get; init; }

    /// <summary>Message keys, separated by commas; only one if the step asks for a tap, as the guide then waits for that and not for a reader.</summary>
    public string Say { get; init; } = "";

    /// <summary>The only node that can be tapped.</summary>
    public Func<Node?>? Touch { get; init; }

    /// <summary>The node to highlight, unless it is the one to tap.</summary>
    public Func<Node?>? Look { get; init; }

    public Action? Enter { get; init; }

    /// <summary>Always there for steps that have no messages or ask for something.</summary>
    public Func<bool>? IsDone { get; init; }

    public Action? Leave { get; init; }

    public bool HasNoVeil { get; init; }

    public bool HasNoSkip { get; init; }
}
