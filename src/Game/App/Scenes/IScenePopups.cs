using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>The running scene as windows see it that don't know which one it is.</summary>
public interface IScenePopups
{
    /// <summary>The curtain has opened, and every frame belongs to the scene.</summary>
    bool IsStepExec { get; }

    /// <summary>Where windows open now: at whoever took them over last and is still there, or else among the scene's own.</summary>
    Node GetPopupNode();

    /// <summary>
    /// Lets windows open elsewhere, such as above a lesson, for as long as that node lives: nobody has to remember how it was before.
    /// </summary>
    void SetPopupNode(Node node);

    /// <summary>Ends it sooner, for what stays a while after its end.</summary>
    void LeavePopupNode(Node node);

    /// <summary>The player's data changed: shows it as it is now.</summary>
    void RefreshAll();
}
