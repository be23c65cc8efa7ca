using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Background music, jingles and interface sounds, and the four volume groups for all sounds.</summary>
public sealed class AppAudio : Component
{
    /// <summary>The three fixed players, by <see cref="eAudio"/>.</summary>
    public SoundPlayer[] m_Audio = new SoundPlayer[(int)eAudio.AUDIO_NUM];

    /// <summary>The built-in interface sounds, by <see cref="eResSE"/>; each is named like its member.</summary>
    public SoundClip?[] m_ResSE = [];

    private readonly VolumeGroup[] _volumeGroups =
    [
        new(() => Mixer.Current.Master, db => Mixer.Current.Master = db),
        new(() => Mixer.Current[SoundGroup.Music], db => Mixer.Current[SoundGroup.Music] = db),
        new(() => Mixer.Current[SoundGroup.Jingle], db => Mixer.Current[SoundGroup.Jingle] = db),
        new(() => Mixer.Current[SoundGroup.Effects], db => Mixer.Current[SoundGroup.Effects] = db),
    ];

    /// <summary>The frame in which the last interface sound began.</summary>
    private int _effectFrame;

    private SoundPlayer Music => m_Audio[(int)eAudio.AUDIO_BGM];

    private SoundPlayer Jingle => m_Audio[(int)eAudio.AUDIO_JINGLE];

    private SoundPlayer Effects => m_Audio[(int)eAudio.AUDIO_SE];

    public static SoundGroup GetAudioMixerGroup(eAudio player) => (SoundGroup)player;

    /// <summary>Without a clip the current one starts again.</summary>
    public void PlayBGM(SoundClip? clip)
    {
        if (clip is not null)
        {
            Music.Clip = clip;
        }

        Music.Loops = true;
        Music.Play();
    }

    /// <summary>Switches to other music at the next bar line.</summary>
    public void TakeOverBGM(SoundClip clip) => Music.TakeOver(clip);

    public bool IsPlayBGM() => Music.IsPlaying;

    /// <summary>Name of the current music; null when none is playing.</summary>
    public string? GetNameBGM() => Music.IsPlaying ? Music.Clip?.Name : null;

    public void StopBGM() => Music.Stop();

    public void PlayJingle(SoundClip? clip, bool loops = false)
    {
        (Jingle.Clip, Jingle.Loops) = (clip, loops);
        Jingle.Play();
    }

    public bool IsPlayJingle() => Jingle.IsPlaying;

    public void StopJingle() => Jingle.Stop();

    /// <summary>Repeating the same sound overlaps it, except in the same frame; another one replaces it.</summary>
    public void PlaySE(SoundClip? clip)
    {
        if (clip is null || (Effects.Clip == clip && _effectFrame == Time.Frame))
        {
            return;
        }

        _effectFrame = Time.Frame;
        if (Effects.Clip != clip)
        {
            Effects.Stop();
            Effects.Clip = clip;
        }

        Effects.Play(overlapping: true);
    }

    /// <summary>Numbers beyond the list mean "no sound".</summary>
    public void PlaySE(eResSE sound)
    {
        if (sound >= 0 && (int)sound < m_ResSE.Length)
        {
            PlaySE(m_ResSE[(int)sound]);
        }
    }

    public void StopSE() => Effects.Stop();

    public void SetVolume(eVolGroup group, float level) => _volumeGroups[(int)group].SetVolume(level);

    public float GetVolume(eVolGroup group) => _volumeGroups[(int)group].m_NowVol;

    public void SetMute(eVolGroup group, bool mute) => _volumeGroups[(int)group].SetMute(mute);

    public bool IsMute(eVolGroup group) => _volumeGroups[(int)group].m_Mute;

    protected override void OnCreate()
    {
        m_ResSE = [.. Enum.GetNames<eResSE>().Take((int)eResSE.SE_NUM).Select(name => Util.LoadAudioClip("Sound/SE/" + name))];
        World.Taps.PlaySound = PlaySE;
    }

    protected override void OnStart()
    {
        var options = AppPlayerPrefs.Data;
        SetMute(eVolGroup.VOL_BGM, options.m_Option_MuteBGM);
        SetMute(eVolGroup.VOL_JINGLE, options.m_Option_MuteBGM);
        SetMute(eVolGroup.VOL_SE, options.m_Option_MuteSE);
    }
}
