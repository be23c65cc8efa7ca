using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Statuses that no skill uses yet, for use by new ones.</summary>
public sealed partial class Battle_StageUnit
{
    /// <summary>
    /// Seconds in which the unit is charged with lightning. This has no effect by itself, and also applies to units turned to stone.
    /// </summary>
    public float m_LightningTime { get; private set; }

    private TimedEffect _reflection;
    private PeriodicEffect _kamaitachi;

    /// <summary>A mirror that reflects projectiles.</summary>
    public float m_ReflectionTime => _reflection.Time;

    /// <summary>A cutting wind. Not even stone ends it.</summary>
    public float m_KamaitachiTime => _kamaitachi.Time;

    public void SetReflectionTime(float time)
    {
        if (!Refuses(m_ReflectionTime))
        {
            _reflection.Start(this, time, 0, SkillType.EF_MIRROR_AURA);
        }
    }

    public void SetLightningTime(float time)
    {
        if (!IsFalling && m_GhostTime <= 0 && m_LightningTime <= 0)
        {
            m_LightningTime = time;
        }
    }

    public void LightningClear() => m_LightningTime = 0;

    /// <inheritdoc cref="SetPoisonTime"/>
    public void SetKamaitachiTime(float time, float timing, float value, Battle_StageUnit attacker)
    {
        if (!Refuses(m_KamaitachiTime))
        {
            StartHarm(ref _kamaitachi, time, timing, value, attacker);
        }
    }

    public void KamaitachiClear() => _kamaitachi.Clear();
}
