using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// A face of the home's cube, on the node of the camera that shows it. One without anything of its own simply stands there.
/// </summary>
public class Menu_CubeBase : Component
{
    /// <summary>Shows the player's data: when the home opens, and again whenever somebody asks for it.</summary>
    public virtual void Setup()
    {
    }

    /// <summary>The home has come to rest on this face: the visitor comes by where it is welcome.</summary>
    public virtual void HisoUFO()
    {
    }

    /// <summary>Every frame in which the home rests on this face.</summary>
    public virtual void CurrentExec()
    {
    }
}
