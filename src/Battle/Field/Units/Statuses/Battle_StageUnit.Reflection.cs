using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>A mirror that turns projectiles back. Free for new skills: nothing gives it to a unit yet.</summary>
public sealed partial class Battle_StageUnit
{
    private TimedEffect _reflection;

    public float m_ReflectionTime => _reflection.Time;

    public void SetReflectionTime(float time)
    {
        if (!Refuses(m_ReflectionTime))
        {
            _reflection.Start(this, time, 0, SkillType.EF_MIRROR_AURA);
        }
    }
}
