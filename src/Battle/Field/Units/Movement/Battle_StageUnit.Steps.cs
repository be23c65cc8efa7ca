using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Speed, single steps and facing, shared by all kinds of movement.</summary>
public sealed partial class Battle_StageUnit
{
    private const float ShortestWay = 0.0001f;
    private const float PoisonedSpeed = 0.6f;

    // Swaying of a unit that squeezes past others.
    private const float FlickAngle = 4.5f;
    private const float FlickSpeed = 1;

    private float _massDensity = 1;

    /// <summary>Attacking units are harder to push away than walking ones.</summary>
    public void SetDensity(float density)
    {
        if (density != _massDensity)
        {
            _massDensity = density;
            if (!IsSpecialUnit)
            {
                SetRowMass(density);
            }
        }
    }

    /// <summary>World units per second. A slow-down counts twice, except that poison replaces it once.</summary>
    private float GetWalkingSpeed(bool canRush, float haste = 1)
    {
        var row = m_CurrentUnitParam;
        var speed = row.m_MoveSpeed * Measure.OneGridSize * haste * Context.Tuning.m_MoveSpeedAdjust;
        speed *= canRush && row.m_SecondAttackType == SecondAttackType.SECOND_ATTACK_RUSH && m_RushTimming == 0
            ? row.m_SecondAttackSpeedValue
            : 1;
        speed *= m_PoisonTime > 0 ? PoisonedSpeed : SpeedDownFactor;
        speed *= m_FreezeTime > 0 ? m_FreezeValue : 1;
        speed *= SpeedUpFactor;
        return speed * SpeedDownFactor;
    }

    private Vec2 Sway(Vec2 aim)
    {
        if (m_CollisionScale >= 1)
        {
            return aim;
        }

        var seconds = Context.Ticks * Measure.FixedDeltaTime;
        return aim.Turned(BattleMath.SinEx(360 * FlickSpeed * seconds) * FlickAngle);
    }

    /// <summary>Moves for one tick towards the end, at this speed in world units per second.</summary>
    private void UnitMoveCalc(Vec2 start, Vec2 end, float speed)
    {
        var way = end - start;
        var length = way.Length;
        if (length > ShortestWay)
        {
            var step = MathF.Min(m_StageUnitAnimI.GetSpeed(speed), length);
            m_Pos = start + new Vec2(way.X / length, way.Y / length) * step;
            if (!IsKing || !m_TargetUnit.IsAlive())
            {
                m_StageUnitAnimI.SetRotateChange(BattleMath.FacingOf(way));
            }

            m_BattleInfoUnit.m_MoveTime += Measure.FixedDeltaTime;
            m_BattleInfoUnit.m_MoveLength += step;
        }

        if (IsKing && m_State == eState.ATTACK && m_TargetUnit.IsAlive())
        {
            Face(m_TargetUnit.m_Pos);
        }
    }

    /// <summary>Moves for one tick of a leap.</summary>
    private void Advance(ref Leap leap)
    {
        var way = leap.End - leap.Start;
        var step = leap.Length / (leap.TimeMax > 0 ? leap.TimeMax : 1) / Measure.TicksPerSecond;
        m_Pos += way.Normalized * step;
        if (way != Vec2.Zero)
        {
            m_StageUnitAnimI.SetRotateChange(BattleMath.FacingOf(way));
        }

        m_BattleInfoUnit.m_MoveTime += Measure.FixedDeltaTime;
        leap.Time -= Measure.FixedDeltaTime;
    }

    private void Face(Vec2 point) => m_StageUnitAnimI.SetRotateFix(BattleMath.FacingOf(point - m_Pos));

    private void FaceForward() => m_StageUnitAnimI.SetRotateChange(IsFrontTeam ? 0 : 180);
}
