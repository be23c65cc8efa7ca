using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>The running scene's interface for windows that work in any scene.</summary>
public interface IScenePopups
{
    /// <summary>Whether the curtain has opened and the scene's own steps are running.</summary>
    bool IsStepExec { get; }

    /// <summary>The parent for new windows: the last node set that is still alive, or else the scene's own.</summary>
    Node GetPopupNode();

    /// <summary>Makes windows open below another node, for example above a lesson, while that node is alive. It needn't be reset.</summary>
    void SetPopupNode(Node node);

    /// <summary>Undoes <see cref="SetPopupNode"/> early, for nodes that live on for a while.</summary>
    void LeavePopupNode(Node node);

    /// <summary>Updates the display after the player's data changed.</summary>
    void RefreshAll();
}
