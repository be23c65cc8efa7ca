using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Lets an animation play the interface's sounds, unless the flag "SE_mute" of the animator on its node is set.</summary>
public sealed class AnimationSound : Component
{
    /// <param name="name">A sound that is built into the game.</param>
    public void PlaySE(string name)
    {
        if (Node.Get<Animator>() is { } animator && animator.Has("SE_mute") && animator.GetBool("SE_mute"))
        {
            return;
        }

        AppManager.Audio.PlaySE(Util.LoadAudioClip("Sound/SE/" + name));
    }
}
