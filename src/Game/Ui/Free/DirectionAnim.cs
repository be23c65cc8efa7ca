using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Removes its node when its own animation has played once or, without one, when the longest of its children's has.</summary>
public sealed class DirectionAnim : Component
{
    protected override void OnStep()
    {
        var animator = Node.Find<Animator>()
            ?? Node.Children.Select(c => c.Find<Animator>()).OfType<Animator>().Where(a => a.LayerCount > 0).MaxBy(a => a.State().Length);
        if (animator is not null && animator.State().Time >= 1)
        {
            Node.Destroy();
        }
    }
}
