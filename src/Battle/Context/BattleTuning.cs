namespace Quillmoor.Battle;

/// <summary>The tuning values at the start of the battle; later changes don't affect it.</summary>
public sealed class BattleTuning
{
    public readonly float m_ActionRecovery = AppGlobalParam.m_ActionRecovery;
    public readonly float m_MultiActionRecovery = AppGlobalParam.m_MultiActionRecovery;
    public readonly int m_HealerTargetMax = AppGlobalParam.m_HealerTargetMax;
    public readonly float m_HealerTargetPerLimit = AppGlobalParam.m_HealerTargetPerLimit;
    public readonly float m_HealerTargetPer = AppGlobalParam.m_HealerTargetPer;
    public readonly int m_AutoHealMaxHPLimit = AppGlobalParam.m_AutoHealMaxHPLimit;

    public readonly float m_MoveSpeedAdjust = AppGlobalParam.m_MoveSpeedAdjust;
    public readonly float m_ThrowSpeedAdjust = AppGlobalParam.m_ThrowSpeedAdjust;
    public readonly float m_AttackSpeedAdjust = AppGlobalParam.m_AttackSpeedAdjust;
    public readonly float m_StartSETime = AppGlobalParam.m_StartSETime;
    public readonly float m_TapStartTime = AppGlobalParam.m_TapStartTime;
    public readonly float m_HealerExecTime = AppGlobalParam.m_HealerExecTime;
    public readonly float m_GuardExecTime = AppGlobalParam.m_GuardExecTime;
    public readonly int m_HealerExecMax = AppGlobalParam.m_HealerExecMax;
    public readonly int m_GuardExecMax = AppGlobalParam.m_GuardExecMax;
    public readonly bool m_HealCharHPDownCharTarget = AppGlobalParam.m_HealCharHPDownCharTarget;
    public readonly bool m_UserMoveAttackFlag = AppGlobalParam.m_UserMoveAttackFlag;
    public readonly float m_HealerAdjustLength = AppGlobalParam.m_HealerAdjustLength;
    public readonly float m_NockBackPowerValue = AppGlobalParam.m_NockBackPowerValue;
    public readonly float m_NockBackStopTime = AppGlobalParam.m_NockBackStopTime;
    public readonly float m_ConfusionAdjust = AppGlobalParam.m_ConfusionAdjust;
    public readonly bool m_TimeStop = AppGlobalParam.m_TimeStop;
    public readonly bool m_KingAttackStop = AppGlobalParam.m_KingAttackStop;
    public readonly float m_KingAreaScale = AppGlobalParam.m_KingAreaScale;
    public readonly float m_KingTremorValue = AppGlobalParam.m_KingTremorValue;
    public readonly float m_GuardHealTremorValue = AppGlobalParam.m_GuardHealTremorValue;
    public readonly bool m_EnableCollisionScale = AppGlobalParam.m_EnableCollisionScale;
    public readonly float m_AppearanceSEPer = AppGlobalParam.m_AppearanceSEPer;
    public readonly float m_AttackVoiceSEPer = AppGlobalParam.m_AttackVoiceSEPer;

    public readonly float m_Battle2KingAreaRange = AppGlobalParam.m_Battle2KingAreaRange;
    public readonly bool m_KingMoveAreaHalf = AppGlobalParam.m_KingMoveAreaHalf;
    public readonly float m_HealerGuardOffsetX = AppGlobalParam.m_HealerGuardOffsetX;
    public readonly float m_HealerGuardOffsetY = AppGlobalParam.m_HealerGuardOffsetY;
}
