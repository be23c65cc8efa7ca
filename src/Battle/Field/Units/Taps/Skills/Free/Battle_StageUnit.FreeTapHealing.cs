using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Free tap skills that heal.</summary>
public sealed partial class Battle_StageUnit
{
    private bool TapHealExec(bool exec)
    {
        if (exec)
        {
            ShowAtBody(RecoveryEffect);
            CastSkill(SkillType.EF_TAP_SKILL_COST, this, null, m_Pos, TapRange, 0);
        }

        return !exec && CheckAreaMyUnit(m_Pos, TapRange);
    }

    private bool TapPoisonClearExec(bool exec) =>
        FreeFriends(exec, static unit => unit.m_PoisonTime > 0, static unit => unit.PoisonClear());

    /// <summary>The computer never uses it.</summary>
    private bool TapConfusionClearExec(bool exec) =>
        exec && FreeFriends(exec, static unit => unit.m_ConfusionTime > 0, static unit => unit.ConfusionClear());

    private bool TapSleepClearExec(bool exec) =>
        FreeFriends(exec, static unit => unit.m_SleepTime > 0, static unit => unit.SleepClear());

    private bool TapParalysisClearExec(bool exec) =>
        FreeFriends(exec, static unit => unit.m_ParalysisTime > 0, static unit => unit.ParalysisClear());

    private bool FreeFriends(bool exec, Func<Battle_StageUnit, bool> suffers, Action<Battle_StageUnit> free)
    {
        foreach (var unit in m_Player.GetMyTeam().GetBattleUnitList())
        {
            if (!suffers(unit))
            {
                continue;
            }

            if (!exec)
            {
                return true;
            }

            unit.ShowAtBody("release_light01a");
            free(unit);
            unit.SetHeal(TapReactionValue);
        }

        return false;
    }
}
