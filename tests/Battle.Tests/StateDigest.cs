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
            }
        }

        return string.Join(' ', bits.Select(value => value.ToString("X8")));
    }

    private static int Bits(float value) => BitConverter.SingleToInt32Bits(value);
}
