using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// One of the first steps at home: what the player hears and sees, and when it is done. One with words is done when they are read.
/// </summary>
public sealed class TutorialStep
{
    /// <summary>The home turns there.</summary>
    public Scene_MenuCube.eMenu? Face { get; init; }

    /// <summary>Keys of messages, with commas between them.</summary>
    public string Say { get; init; } = "";

    /// <summary>Lights up, and alone can be tapped.</summary>
    public Func<Node> Touch { get; init; }

    /// <summary>Lights up.</summary>
    public Func<Node> Look { get; init; }

    public Action Enter { get; init; }

    public Func<bool> IsDone { get; init; }

    public Action Leave { get; init; }

    public bool HasNoVeil { get; init; }

    public bool HasNoSkip { get; init; }
}
