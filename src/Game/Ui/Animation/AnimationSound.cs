using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Lets an animation play the interface's sounds, unless the flag "SE_mute" of the animator on its node is set, or a late spectator's battle
/// catches up.
/// </summary>
public sealed class AnimationSound : Component
{
    private bool IsMuted => (Node.Find<Animator>() is { } animator && animator.Has("SE_mute") && animator.GetBool("SE_mute"))
        || (Scene_Battle.IsInstance && Scene_Battle.Instance.IsCatchingUp);

    /// <param name="name">A sound that is built into the game.</param>
    public void PlaySE(string name)
    {
        if (!IsMuted)
        {
            AppManager.Audio.PlaySE(Load(name));
        }
    }

    /// <summary>For a sound that the next one mustn't cut off.</summary>
    public void PlayWholeSE(string name)
    {
        if (!IsMuted)
        {
            new Node(name, Node).Add<SoundPlay>().Play(Load(name));
        }
    }

    private static SoundClip? Load(string name) => Util.LoadAudioClip("Sound/SE/" + name);
}
