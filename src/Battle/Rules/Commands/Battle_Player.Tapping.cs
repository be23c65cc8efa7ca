using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Effects of the command for a tapped unit.</summary>
public sealed partial class Battle_Player
{
    private void CmdUnitClick(TapType type, int uniqNo)
    {
        if (Context.EndOfTheMatch || FindStanding(uniqNo) is not { } unit)
        {
            return;
        }

        switch (type)
        {
            case TapType.TAP_SKILL:
                unit.TapSkillRegist();
                break;
            case TapType.TAP_HEALER:
                UnitClickTapHealerExec(unit, auto: true);
                break;
            case TapType.TAP_HEALER2:
                UnitClickTapHealerExec(unit, auto: false);
                break;
            case TapType.TAP_PROVOCATION:
                UnitClickTapProvocation(unit);
                break;
            case TapType.TAP_HEALER_FAILED:
                unit.CreateEffectOneShot("siga_heal_miss01a", unit.GetPosHead());
                break;
        }
    }

    private void UnitClickTapHealerExec(Battle_StageUnit healer, bool auto)
    {
        if (GetHealTargetUnit(healer, auto) is { } target)
        {
            target.m_Healer = healer;
            healer.CreateSkillDelay(
                healer.GetTapDelayTime(),
                SkillType.HEALER,
                healer,
                target,
                target.m_Pos,
                Measure.OneGridSize,
                healer.m_CurrentUnitParam.m_TapSkillAttackThrowSpeed,
                cancel: false);
        }
    }

    /// <summary>All opponents in the guard's half now attack the guard.</summary>
    private void UnitClickTapProvocation(Battle_StageUnit guard)
    {
        Context.Show.StartTapMotion(guard);
        var time = guard.m_CurrentUnitParam.m_TapSkillReactionTime;
        foreach (var unit in GetOpponentTeam().GetBattleUnitListPlusConfusion())
        {
            if (guard.IsIntruder(unit))
            {
                unit.m_TargetUnit = guard;
                unit.SetMoveState();
                unit.SetProvocationTime(time);
            }
        }

        guard.SetGuardDefenceUpTime(time, guard.m_CurrentUnitParam.m_TapSkillReactionValue, effectFlag: true);
    }
}
