using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A face of the home's cube, on the node of its camera. By default its methods do nothing.</summary>
public class Menu_CubeBase : Component
{
    /// <summary>Shows the player's data. Called when the home opens, and again on request.</summary>
    public virtual void Setup()
    {
    }

    /// <summary>Called when the home stops on this face; faces that the visitor comes to override it.</summary>
    public virtual void HisoUFO()
    {
    }

    /// <summary>Called every frame while the home is idle on this face.</summary>
    public virtual void CurrentExec()
    {
    }
}
