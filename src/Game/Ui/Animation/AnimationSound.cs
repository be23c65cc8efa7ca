using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Lets an animation play the interface's sounds, unless the flag "SE_mute" of the animator beside this is set.</summary>
public sealed class AnimationSound : Component
{
    /// <param name="name">An <see cref="eResSE"/>.</param>
    public void PlaySE(string name)
    {
        if (Node.Get<Animator>() is not { } animator || !animator.Has("SE_mute") || !animator.GetBool("SE_mute"))
        {
            AppManager.Audio.PlaySE(Enum.Parse<eResSE>(name));
        }
    }
}
