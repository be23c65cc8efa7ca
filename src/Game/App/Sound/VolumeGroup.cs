using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>One volume of the mixer. Its initial level counts as 100 %; half of that is 40 dB quieter.</summary>
public sealed class VolumeGroup(Func<float> read, Action<float> write)
{
    /// <summary>The initial level, 0 to 1.</summary>
    private readonly float _defaultVolume = (read() - Mixer.Silent) / -Mixer.Silent;

    /// <summary>The level set by the game, 0 to 1.</summary>
    public float m_NowVol { get; private set; } = 1;

    public bool m_Mute { get; private set; }

    public void SetVolume(float level)
    {
        m_NowVol = level;
        if (!m_Mute)
        {
            write(Decibels(_defaultVolume * level));
        }
    }

    public void SetMute(bool mute)
    {
        if (m_Mute != mute)
        {
            m_Mute = mute;
            write(mute ? Mixer.Silent : Decibels(_defaultVolume * m_NowVol));
        }
    }

    private static float Decibels(float level) => Mixer.Silent * (1 - Math.Clamp(level, 0, 1));
}
