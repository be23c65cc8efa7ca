namespace Quillmoor.Battle.Tests;

/// <summary>The raw bits of everything that has to be the same on every client after a tick.</summary>
internal static class StateDigest
{
    public static string Of(BattleContext context)
    {
        var bits = new List<int> { context.Ticks, (int)context.Phase };
        var (x, y, z, w) = context.Random.State;
        bits.AddRange([(int)x, (int)y, (int)z, (int)w]);
        foreach (var player in context.Players)
        {
            bits.Add(Bits(player.m_ActionPower));
            foreach (var unit in player.m_BattleUnitList)
            {
                bits.AddRange([unit.m_UniqNo, unit.instance, (int)unit.m_State]);
                bits.AddRange([Bits(unit.m_Pos.X), Bits(unit.m_Pos.Y), Bits(unit.m_HpNow), Bits(unit.m_StageUnitAnimI.m_rotate)]);
                bits.AddRange([Bits(unit.m_Timer), Bits(unit.m_AttackWaitTime), Bits(unit.m_CollisionScale)]);
                bits.AddRange([unit.m_TargetUnit?.instance ?? -1, unit.m_TargetHealUnit?.instance ?? -1, unit.m_OldAttackCount]);
                bits.AddRange(StatusTimes(unit).Select(Bits));
            }

            foreach (var skill in player.m_BattleSkillList)
            {
                bits.AddRange([(int)skill.m_SkillType, skill.m_StageUnit.instance, skill.m_TargetUnit?.instance ?? -1]);
                bits.AddRange([Bits(skill.m_NowPos.X), Bits(skill.m_NowPos.Y)]);
            }
        }

        return string.Join(' ', bits.Select(value => value.ToString("X8")));
    }

    private static float[] StatusTimes(Battle_StageUnit unit) =>
    [
        unit.m_FreezeTime, unit.m_StoneTime, unit.m_GhostTime, unit.m_PoisonTime, unit.m_PoisonCount, unit.m_ContinuationDamageTime,
        unit.m_HealTime, unit.m_ParalysisTime, unit.m_StunTime, unit.m_SleepTime, unit.m_ConfusionTime, unit.m_AttackPowerUpTime,
        unit.m_AttackPowerDownTime, unit.m_SpeedUpTime, unit.m_SpeedDownTime, unit.m_AttackSpeedUpTime, unit.m_AttackSpeedDownTime,
        unit.m_DefenceUpTime, unit.m_GuardDefenceTime, unit.m_ProvocationTime, unit.m_ReflectionTime, unit.m_AvoidanceTime,
        unit.m_SubstitutionTime, unit.m_AddDamageTime, unit.m_PowerupAdj, unit.m_NockBackTime, unit.m_LifeSubTimming,
        unit.m_TapSkillDelayTime, unit.m_SpecialTapSkillAttackTime, unit.m_AttackInvinciblePower
    ];

    private static int Bits(float value) => BitConverter.SingleToInt32Bits(value);
}
