using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Removes its node when the animation there has played once, or at once when there is none.</summary>
public sealed class OneShotAnime : Component
{
    protected override void OnStep()
    {
        if (Node.Get<Animator>() is not { LayerCount: > 0 } animator || animator.State().Time >= 1)
        {
            Node.Destroy();
        }
    }
}
