using System.Collections;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Opens the capsules of a draw one after the other, waiting for a tap after each.</summary>
public sealed class Gacha_Reveals : Ceremony
{
    /// <summary>The parent of the reveals.</summary>
    public Node m_Stage;

    public IEnumerator Play(IEnumerable<M_REWARD_APPLY> rewards)
    {
        Node.Active = true;
        foreach (var reward in rewards)
        {
            var reveal = Menu_GachaUnit.Create(m_Stage, reward, rewardMode: false);
            yield return Until(() => reveal.IsAnimLoop, reveal.SetAnimSkip);
            yield return UntilTap();
            reveal.SetAnimOut();
            yield return Until(() => reveal.IsAnimOut, () => { });
            reveal.Node.Destroy();
        }
    }
}
