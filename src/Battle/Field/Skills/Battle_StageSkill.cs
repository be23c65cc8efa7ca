using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>
/// Whatever a unit, a tap or the stage itself puts on the field besides units: a projectile, an explosion, a floor, an aura, a beam.
/// One row of the skill table drives it.
/// </summary>
public sealed partial class Battle_StageSkill(BattleContext context) : IRemovable
{
    public SkillType m_SkillType;
    public M_SKILL_DATA m_SkillData;

    /// <summary>The caster's player. Another player's list may hold the skill.</summary>
    public Battle_Player m_Player;

    /// <summary>The caster.</summary>
    public Battle_StageUnit m_StageUnit;

    /// <summary>The caster's id, attack and row when the skill was made; a transformation changes the caster.</summary>
    public int m_StageUnitID;

    public int m_MasterAttack;
    public M_UNIT_PARAM m_MasterUnitParam;
    public Dictionary<int, float> m_UnitAttribute;

    public Battle_StageUnit m_TargetUnit;

    /// <summary>Where it is, on the ground.</summary>
    public Vec2 m_NowPos;

    /// <summary>How far above the ground it is drawn.</summary>
    public float m_Height;

    public Vec2 m_Pos_Start;
    public Vec2 m_LastTargetPos;

    /// <summary>Radius of its area, world units.</summary>
    public float m_Range;

    public readonly List<EffectObjectInfo> m_Effect = [];

    /// <summary>What a unit that the skill creates starts with.</summary>
    public float m_HpRate = 1;

    public int m_TapCount;

    /// <summary>The floor of a gimmick is dangerous now.</summary>
    public bool m_IsFloorActive;

    public BattleContext Context { get; } = context;

    public bool IsRemoved { get; private set; }

    /// <param name="range">Grid units.</param>
    public void MakeSkill(SkillType type, Battle_StageUnit unit, Spot targetPos, float range, bool seFlag) =>
        throw new NotImplementedException();

    /// <summary>Aims the skill and runs its first step. The stage's own skills are never aimed.</summary>
    public void SetTarget(Battle_StageUnit target, Spot targetPos, float speed) => throw new NotImplementedException();

    public void SyncUpdate() => throw new NotImplementedException();

    /// <summary>Ends an aura or a hate line at once.</summary>
    public void DelLoopEffect() => throw new NotImplementedException();

    /// <summary>Ends it and lets its effects fade.</summary>
    public void DelLoopEffectDelay() => throw new NotImplementedException();

    public void SetSkillEnd() => throw new NotImplementedException();

    /// <summary>Makes a skill of the stage, with the values of the gimmick.</summary>
    public void SetGimmickInfo(Battle_StageUnit unit, GimmickInfo info) => throw new NotImplementedException();

    /// <summary>It has left its player's list.</summary>
    internal void Remove()
    {
        IsRemoved = true;
        Context.Show.SkillRemoved(this);
    }
}
