namespace Quillmoor.Battle;

/// <summary>Moments of a skill that have a sound.</summary>
public enum eSkillSE
{
    ATTACK = 0,
    LANDING = 1,
    HIT = 2
}
