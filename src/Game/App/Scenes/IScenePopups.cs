using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>The running scene as windows see it that don't know which one it is.</summary>
public interface IScenePopups
{
    /// <summary>The curtain has opened, and every frame belongs to the scene.</summary>
    bool IsStepExec { get; }

    /// <summary>Where the scene's windows go.</summary>
    Node GetPopupNode();

    void SetPopupNode(Node node);

    /// <summary>The player's data changed: shows it as it is now.</summary>
    void RefreshAll();
}
