using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Removes its node when the animation on it has played once, or immediately without one.</summary>
public sealed class OneShotAnime : Component
{
    protected override void OnStep()
    {
        if (Node.Find<Animator>() is not { LayerCount: > 0 } animator || animator.State().Time >= 1)
        {
            Node.Destroy();
        }
    }
}
