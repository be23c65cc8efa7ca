using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Plays its jingle the first time it is shown, and again after it was given one.</summary>
public sealed class Jingle_OneShot : Component
{
    public SoundClip? m_Jingle;

    private bool _oneShot;

    public void SetAudioClip(SoundClip? clip) => (m_Jingle, _oneShot) = (clip, false);

    public void PlayJingle()
    {
        if (_oneShot)
        {
            return;
        }

        _oneShot = true;
        if (AppManager.IsInstance && m_Jingle is not null)
        {
            AppManager.Audio.StopJingle();
            AppManager.Audio.PlayJingle(m_Jingle);
        }
    }

    protected override void OnEnable() => PlayJingle();
}
