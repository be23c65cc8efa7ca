using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Shows the prizes of a prize plan on the winners' podium.</summary>
[UsesAnimation(Sets = "hop")]
public sealed class CompetitionPrizes : Component
{
    private const int MostForEach = 2;

    /// <summary>Lists for the host, for all participants, and then for the first five places.</summary>
    public ShortList[] m_Lists = [];
    public Animator m_Animator;

    /// <param name="rewards">The prizes of all plans: apply_rate is the plan, remainStop the list.</param>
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
