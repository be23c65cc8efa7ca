using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>
/// Anything other than a unit that a unit, a tap or the stage puts on the field: a projectile, an explosion, a floor, an aura, a beam. Its
/// behaviour comes from a row of the skill table.
/// </summary>
/// <param name="holder">Keeps the skill in its list and updates it.</param>
public sealed partial class Battle_StageSkill(Battle_Player holder) : IRemovable
{
    public SkillType m_SkillType;
    public M_SKILL_DATA m_SkillData = null!;

    /// <summary>The caster's player. The skill may be in another player's list.</summary>
    public Battle_Player m_Player = null!;

    /// <summary>The caster.</summary>
    public Battle_StageUnit m_StageUnit = null!;

    /// <summary>The caster's id, attack and row when the skill was created; a transformation changes the caster.</summary>
    public int m_StageUnitID;

    public int m_MasterAttack;
    public M_UNIT_PARAM m_MasterUnitParam = null!;
    public Dictionary<int, float> m_UnitAttribute = null!;

    public Battle_StageUnit? m_TargetUnit;

    /// <summary>Its current position on the ground.</summary>
    public Vec2 m_NowPos;

    /// <summary>The height above the ground at which it is drawn.</summary>
    public float m_Height;

    public Vec2 m_Pos_Start;
    public Vec2 m_LastTargetPos;

    /// <summary>Radius of its area in world units.</summary>
    public float m_Range;

    public readonly List<EffectObjectInfo> m_Effect = [];

    /// <summary>Initial share of hit points for a unit that the skill creates.</summary>
    public float m_HpRate = 1;

    public int m_TapCount;

    /// <summary>Whether the floor of a gimmick is dangerous now.</summary>
    public bool m_IsFloorActive;

    public BattleContext Context { get; } = holder.Context;

    public bool IsRemoved { get; private set; }

    /// <summary>Called when it has left its player's list.</summary>
    internal void Remove()
    {
        IsRemoved = true;
        Context.Show.SkillRemoved(this);
        GiveBack();
    }
}
