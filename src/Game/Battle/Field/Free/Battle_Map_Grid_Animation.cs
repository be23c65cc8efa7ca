using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A flash of the grid on which cards are placed. It disappears when its animation has ended.</summary>
public sealed class Battle_Map_Grid_Animation : Component
{
    protected override void OnStart() => Node.Part("flash_add").Get<Particles>().Play();

    protected override void OnStep()
    {
        if (Node.Get<Animator>().State().Time >= 1)
        {
            Node.Destroy();
        }
    }
}
