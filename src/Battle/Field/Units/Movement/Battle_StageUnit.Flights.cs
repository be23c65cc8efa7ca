using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Missiles, rockets, fleeing bosses and the pull of a black hole.</summary>
public sealed partial class Battle_StageUnit
{
    // Missiles with an explosion of their own, whoever launched them.
    internal const int RootMissileID = 110001;
    internal const int PizferMissileID = 110002;

    private const float ArcHeight = 0.5f;
    private const float EscapeRow = 10;
    private const float EscapeWithoutBodyRow = 5;
    private const float EscapeEndRow = 6.4f;

    /// <summary>Start of a missile, or the position at which a black hole caught the unit.</summary>
    public Vec2 m_StartPos;

    /// <summary>A missile's position, regardless of units in its way.</summary>
    internal Vec2 m_MoveTargetNowPos;

    /// <summary>Seconds until a rocket explodes.</summary>
    private float _rocketWiatTime;

    /// <summary>Seconds until a black hole has swallowed the unit, and the total duration.</summary>
    public float m_AnimScale { get; private set; } = 3;

    public float m_AnimScaleMax { get; private set; } = 3;

    /// <summary>Height above the ground at which it is drawn during a jump or a missile's flight.</summary>
    public float m_Height { get; private set; }

    /// <summary>Flies in an arc to its target and explodes there.</summary>
    private void UnitMoveTargetExec()
    {
        SetDensity(1);
        if (m_Player.m_MoveStop)
        {
            return;
        }

        m_Pos = m_MoveTargetNowPos;
        if (m_Pos.IsAt(m_TargetPos))
        {
            m_TargetPos = m_Pos;
            ExplodeMissile();
            Vanish();
            return;
        }

        var length = Vec2.Distance(m_StartPos, m_TargetPos);
        m_Height = length > 0 ? BattleMath.SinEx(Vec2.Distance(m_StartPos, m_Pos) / length * 180) * ArcHeight : 0;
        UnitMoveCalc(m_Pos, Sway(m_TargetPos), GetWalkingSpeed(canRush: false));
        m_MoveTargetNowPos = m_Pos;
    }

    private void ExplodeMissile()
    {
        SkillType? explosion = m_CurrentUnitParam.m_UnitID switch
        {
            RootMissileID => SkillType.EF_ROOT_MISSILE_DAMAGE,
            PizferMissileID => SkillType.EF_PIZFER_MISSILE_DAMAGE,
            _ => null
        };
        if (explosion != null)
        {
            var row = m_CurrentUnitParam;
            CastSkill(explosion.Value, this, null, m_Pos, row.m_AttackDamageRange, row.m_AttackThrowSpeed);
        }
    }

    /// <summary>A fleeing boss leaves the field at the top.</summary>
    private void UnitEscapeExec()
    {
        if (m_Pos.Y >= EscapeWithoutBodyRow)
        {
            DeletePhysics();
        }

        if (m_Pos.Y >= EscapeEndRow)
        {
            Vanish();
        }
        else if (!m_Player.m_MoveStop)
        {
            WalkTowards(new Vec2(m_Pos.X, EscapeRow), GetWalkingSpeed(canRush: true, m_Boss.EscapeSpeed));
        }
    }

    /// <summary>Moves into the middle of the hole and shrinks.</summary>
    private void BlackHoleExec()
    {
        m_AnimScale = MathF.Max(m_AnimScale - Measure.FixedDeltaTime, 0);
        var way = m_StartPos - m_TargetPos;
        OutPosChangeDirect(m_TargetPos + way.Normalized * (m_AnimScale / m_AnimScaleMax) * way.Length);
        if (m_AnimScale <= 0)
        {
            Vanish();
        }
    }

    private void RocketWaitExec()
    {
        _rocketWiatTime = CountDown(_rocketWiatTime);
        if (_rocketWiatTime > 0)
        {
            return;
        }

        CastSkill(SkillType.EF_FLARE_BOMB, this, null, m_Pos, m_CurrentUnitParam.m_TapSkillAttackDamageRange, 0);
        SetMoveState();
        m_TargetUnit = null;
    }
}
