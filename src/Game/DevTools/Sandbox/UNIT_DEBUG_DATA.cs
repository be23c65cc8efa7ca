using MessagePack;
using Quillmoor.Battle;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A unit that the sandbox can place on its field, as it is stored.</summary>
[MessagePackObject(true)]
public sealed class UNIT_DEBUG_DATA
{
    public const int NoUnit = -1;

    public int m_ID = NoUnit;

    /// <summary>Number of the unit placed last.</summary>
    public int m_UniqNo;

    public eFieldSide m_Side;
    public int m_ClassLV = 1;
    public int m_Level = 1;
    public int m_SkillLV = 1;
    public Battle_StageUnit.eDebugWalk m_StateMode;
    public bool m_Invincible;
    public bool m_Attack = true;

    // Stored, but never read.
    public bool m_KingInvincible;
    public bool m_KingAttack;
    public int m_State;

    public float m_StartPosX;
    public float m_StartPosY;
    public float m_TargetPosX;
    public float m_TargetPosY;

    [IgnoreMember]
    public Vec2 Start
    {
        get => new(m_StartPosX, m_StartPosY);
        set => (m_StartPosX, m_StartPosY) = (value.X, value.Y);
    }

    [IgnoreMember]
    public Vec2 Target
    {
        get => new(m_TargetPosX, m_TargetPosY);
        set => (m_TargetPosX, m_TargetPosY) = (value.X, value.Y);
    }

    public UNIT_DEBUG_DATA Copy() => new()
    {
        m_ID = m_ID,
        m_Side = m_Side,
        m_ClassLV = m_ClassLV,
        m_Level = m_Level,
        m_SkillLV = m_SkillLV,
        m_StateMode = m_StateMode,
        m_Invincible = m_Invincible,
        m_Attack = m_Attack,
        Start = Start,
        Target = Target,
    };

    /// <summary>Sets how the unit behaves here.</summary>
    public void Instruct(Battle_StageUnit unit) => unit.SetupDebugInfo(m_StateMode, m_Attack, m_Invincible, Start, Target);
}
