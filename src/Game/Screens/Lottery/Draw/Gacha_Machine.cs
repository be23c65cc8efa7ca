using System.Collections;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The machine wakes in the dark and waits for the player's hand. Its light tells the best that will come out.</summary>
[UsesAnimation(Sets = "turn skip", Awaits = "end", States = "wait")]
public sealed class Gacha_Machine : Ceremony
{
    public Picture m_Machine;

    /// <summary>Takes the colour of the best capsule.</summary>
    public Picture[] m_Lights = [];

    /// <summary>By <see cref="Menu_GachaCapsule.Tier"/>.</summary>
    public Rgba[] m_Colours = [];

    public Animator m_Animator;

    public IEnumerator Play(int lotteryId, IEnumerable<M_REWARD_APPLY> capsules)
    {
        m_Machine.Sprite = AppManager.Resource.LoadGachaImage(lotteryId, "_machine");
        var best = capsules.Max(capsule => Menu_GachaCapsule.Tier(capsule.GetUnitParam()));
        foreach (var light in m_Lights)
        {
            light.Tint = m_Colours[best].WithAlpha(light.Tint.A);
        }

        Node.Active = true;
        yield return UntilTap();
        AppManager.Audio.StopBGM();
        m_Animator.SetBool("turn", true);
        yield return Until(() => m_Animator.GetBool("end"), () => m_Animator.SetBool("skip", true));
        Node.Active = false;
    }
}
