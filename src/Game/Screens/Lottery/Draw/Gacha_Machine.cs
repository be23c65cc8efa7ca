using System.Collections;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Shows the machine and waits for a tap to start it. The colour of its lights shows the best unit of the draw.</summary>
[UsesAnimation(Sets = "turn skip", Awaits = "end", States = "wait")]
public sealed class Gacha_Machine : Ceremony
{
    /// <summary>Seconds in which the machine's sounds fade before the capsules appear.</summary>
    private const float FadeTime = 1;

    public Picture m_Machine;

    /// <summary>Tinted in the colour of the best capsule.</summary>
    public Picture[] m_Lights = [];

    /// <summary>Indexed by <see cref="Menu_GachaCapsule.Tier"/>.</summary>
    public Rgba[] m_Colours = [];

    public Animator m_Animator;

    public IEnumerator Play(int lotteryId, IEnumerable<M_REWARD_APPLY> capsules)
    {
        // Other servers' machines may not have a picture. The template has one for them.
        m_Machine.Sprite = AppManager.Resource.LoadGachaImage(lotteryId, "_machine") ?? m_Machine.Sprite;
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
        yield return FadeSounds();
        Node.Active = false;
    }

    private static IEnumerator FadeSounds()
    {
        var volume = AppManager.Audio.GetVolume(eVolGroup.VOL_SE);
        try
        {
            for (var begun = Time.Now; Time.Since(begun) < FadeTime;)
            {
                AppManager.Audio.SetVolume(eVolGroup.VOL_SE, Util.easeOutCubic(FadeTime - Time.Since(begun), 0, volume, FadeTime));
                yield return null;
            }
        }
        finally
        {
            AppManager.Audio.SetVolume(eVolGroup.VOL_SE, volume);
        }
    }
}
