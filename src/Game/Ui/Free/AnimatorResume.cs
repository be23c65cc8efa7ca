using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Lets a hidden panel continue where it was when it is shown again, instead of restarting its animations. Save it before hiding it.
/// </summary>
public sealed class AnimatorResume : Component
{
    private ResumeInfo[] _resumeInfo = [];

    /// <summary>Saves all panels on a node and below it.</summary>
    public static void SaveAll(Node target)
    {
        foreach (var panel in target.AllBelow<AnimatorResume>().Where(p => p.Node.ActiveInTree))
        {
            panel.Save();
        }
    }

    public void Save() =>
        _resumeInfo = [.. Node.AllBelow<Animator>().Where(a => a.Node.ActiveInTree && a.LayerCount > 0).Select(a => new ResumeInfo(a))];

    /// <summary>Restores only once after each save.</summary>
    public void Restore()
    {
        foreach (var info in _resumeInfo)
        {
            info.Restore();
        }

        _resumeInfo = [];
    }

    protected override void OnEnable() => Restore();

    private sealed class ResumeInfo(Animator anim)
    {
        private readonly AnimatorState[] _layerInfo = [.. Enumerable.Range(0, anim.LayerCount).Select(anim.State)];
        private readonly (string Name, float Value)[] _paramInfo = [.. anim.File!.Parameters.Select(p => (p.Name, anim.GetFloat(p.Name)))];

        public void Restore()
        {
            if (!anim.IsAlive())
            {
                return;
            }

            for (var layer = 0; layer < _layerInfo.Length; layer++)
            {
                anim.Play(_layerInfo[layer].Name, _layerInfo[layer].Time, layer);
            }

            // Entering a state may have overwritten some of them.
            foreach (var (name, value) in _paramInfo)
            {
                anim.SetFloat(name, value);
            }
        }
    }
}
