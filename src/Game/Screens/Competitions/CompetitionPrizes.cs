using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The winners' stand with what a plan of prizes brings to whom.</summary>
[UsesAnimation(Sets = "hop")]
public sealed class CompetitionPrizes : Component
{
    private const int MostForEach = 2;

    /// <summary>The first list is the host's, the second everybody's; those of the first five places follow.</summary>
    public ShortList[] m_Lists = [];
    public Animator m_Animator;

    /// <param name="rewards">Those of all plans: each names its plan in apply_rate and who gets it in remainStop.</param>
    public void Setup(IReadOnlyCollection<M_REWARD_APPLY> rewards, int plan)
    {
        for (var i = 0; i < m_Lists.Length; i++)
        {
            m_Lists[i].Fill(
                rewards.Where(reward => reward.apply_rate == plan && reward.remainStop == SERVER_TASK_COMPETITIONS_UI.HostPlace + i)
                    .Take(MostForEach),
                (Small_Prize prize, M_REWARD_APPLY reward) => prize.Setup(reward));
        }

        m_Animator.SetTrigger("hop");
    }
}
