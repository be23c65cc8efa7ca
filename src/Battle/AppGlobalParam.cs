namespace Quillmoor.Battle;

/// <summary>
/// The values that battles are tuned by, and switches for developers. Kept for the length of the process, never stored.
/// </summary>
public static class AppGlobalParam
{
    /// <summary>Seconds to regain one action point (per fixed step the gauge gains step / this value).</summary>
    public static float m_ActionRecovery = 3.8f;

    /// <summary>The same in FREE_MULTI and FRIEND_MULTI battles.</summary>
    public static float m_MultiActionRecovery = 4.4f;

    /// <summary>The loading curtain is drawn.</summary>
    public static bool m_FadeExec = true;

    /// <summary>Developer: not -1 shows battles from the other side.</summary>
    public static int m_DebugPlayerSide = -1;

    /// <summary>Developer: the field's squares show while a card is dragged.</summary>
    public static bool m_GridEnable = false;

    /// <summary>In lessons the computer calls its units around a place so many squares in front of its king.</summary>
    public static float m_Battle2KingOffset = 2.0f;

    /// <summary>Range of the king area for deployments.</summary>
    public static float m_Battle2KingAreaRange = 8.0f;

    /// <summary>Collision sizes follow the unit scale.</summary>
    public static bool m_EnableCollisionScale = true;

    /// <summary>Developer overlay: unit information.</summary>
    public static bool m_DebugInfo = true;

    /// <summary>Developer overlay: attack range.</summary>
    public static bool m_DebugAttakRange = true;

    /// <summary>Developer overlay: search range.</summary>
    public static bool m_DebugAttakSearchRange = true;

    /// <summary>Developer overlay: collision size.</summary>
    public static bool m_DebugCollisionSize = true;

    /// <summary>Developer overlay: hit collision size.</summary>
    public static bool m_DebughitCollisionSize = true;

    /// <summary>Developer overlay: tap circles.</summary>
    public static bool m_DebugTap = true;

    /// <summary>The in-memory developer log records.</summary>
    public static bool m_DebugLogEnable = false;

    /// <summary>The computer player acts.</summary>
    public static bool m_AIExec = true;

    /// <summary>Start value of a deployed unit's appearance-sound timer, seconds.</summary>
    public static float m_StartSETime = 0.85f;

    /// <summary>Healers target only units below their maximum hit points.</summary>
    public static bool m_HealCharHPDownCharTarget = true;

    /// <summary>Knock-back power factor.</summary>
    public static float m_NockBackPowerValue = 0.9f;

    /// <summary>Knock-back stop time, seconds.</summary>
    public static float m_NockBackStopTime = 0.0f;

    /// <summary>Developer: fixed computer deck number (0 none).</summary>
    public static int m_CPUDeckFix = 0;

    /// <summary>Attack power factor of confused units.</summary>
    public static float m_ConfusionAdjust = 0.5f;

    /// <summary>Player-moved units attack on the way.</summary>
    public static bool m_UserMoveAttackFlag = true;

    /// <summary>Attackers take healers for this much nearer than they are, in world units.</summary>
    public static float m_HealerAdjustLength = 0.32f;

    /// <summary>Healer and guard position offset x from the king.</summary>
    public static float m_HealerGuardOffsetX = 2.5f;

    /// <summary>Healer and guard position offset y from the king.</summary>
    public static float m_HealerGuardOffsetY = 0.5f;

    /// <summary>How strongly the screen shakes when a king falls.</summary>
    public static float m_KingTremorValue = 0.4f;

    /// <summary>The same for a healer or guard.</summary>
    public static float m_GuardHealTremorValue = 0.15f;

    /// <summary>Chance of a unit's appearance voice.</summary>
    public static float m_AppearanceSEPer = 0.5f;

    /// <summary>Chance of a unit's attack voice.</summary>
    public static float m_AttackVoiceSEPer = 0.5f;

    /// <summary>The computer heals only so many kinds of units, the toughest of the deck.</summary>
    public static int m_HealerTargetMax = 4;

    /// <summary>It heals only units that have less than this share of their hit points, and less than the next one.</summary>
    public static float m_HealerTargetPerLimit = 0.8f;

    /// <inheritdoc cref="m_HealerTargetPerLimit"/>
    public static float m_HealerTargetPer = 0.5f;

    /// <summary>It heals only units that have more hit points than this when unhurt; with 0 all.</summary>
    public static int m_AutoHealMaxHPLimit = 1000;

    /// <summary>Entry animation: rotation time, seconds.</summary>
    public static float m_BattleEntry_RotateTime = 0.5f;

    /// <summary>Entry animation: movement time, seconds.</summary>
    public static float m_BattleEntry_MovingTime = 0.5f;

    /// <summary>Healer skill recharge time, seconds.</summary>
    public static float m_HealerExecTime = 40.0f;

    /// <summary>Guard skill recharge time, seconds.</summary>
    public static float m_GuardExecTime = 30.0f;

    /// <summary>Start count of healer skill uses per battle.</summary>
    public static int m_HealerExecMax = 3;

    /// <summary>Start count of guard skill uses per battle.</summary>
    public static int m_GuardExecMax = 3;

    /// <summary>Start value of a deployed unit's tap timer, seconds.</summary>
    public static float m_TapStartTime = 0.1f;

    /// <summary>The king moves only in its half of the field.</summary>
    public static bool m_KingMoveAreaHalf = true;

    /// <summary>Developer: how fast units walk, and what they throw flies; 1 as the tables say.</summary>
    public static float m_MoveSpeedAdjust = 1;

    /// <inheritdoc cref="m_MoveSpeedAdjust"/>
    public static float m_ThrowSpeedAdjust = 1;

    /// <summary>Developer: how fast units attack.</summary>
    public static float m_AttackSpeedAdjust = 1;

    /// <summary>Simultaneous plays of one sound clip, minus one.</summary>
    public static int m_SEMaxCount = 3;

    /// <summary>How much the king area grows once its king is in distress.</summary>
    public static float m_KingAreaScale = 1.3f;

    /// <summary>Battle speed factor.</summary>
    public static int m_GameSpeed = 1;

    /// <summary>Tap distance within which a battlefield tap hits a unit.</summary>
    public static float m_TapSize = 0.3f;

    /// <summary>A tap on the unit's feet counts; healers and guards can be tapped everywhere but on their sign.</summary>
    public static bool m_TapArea1 = false;

    /// <summary>The same for its body.</summary>
    public static bool m_TapArea2 = false;

    /// <summary>The same for its head.</summary>
    public static bool m_TapArea3 = false;

    /// <summary>The same for its sign.</summary>
    public static bool m_TapArea4 = true;

    /// <summary>How far a unit rises for its tap skill.</summary>
    public static float m_TapOffsetYMax = 0.25f;

    /// <summary>Developer: the battle clock stops.</summary>
    public static bool m_TimeStop = false;

    /// <summary>Developer: kings do not attack.</summary>
    public static bool m_KingAttackStop = false;

    /// <summary>Developer: matchmaking debug.</summary>
    public static bool m_DebugMatch = false;

    /// <summary>Developer: where nobody else plays, the computer plays for both sides, and the developer watches.</summary>
    public static bool m_DebugWatch = false;

    /// <summary>A competition is open (set by the home screen from the event banners).</summary>
    public static bool m_IsOpenCompetitions = false;

    /// <summary>What the link said with which the game was last opened.</summary>
    public static IReadOnlyList<(string Key, string[] Values)> m_DynamicLinksParam = [];

    /// <summary>The first value under a key of the last link; nothing when it has none.</summary>
    public static (string Key, string Value) GetDynamicLinksParam(string key) =>
        m_DynamicLinksParam.FirstOrDefault(p => p.Key == key) is { Key: not null } found ? (found.Key, found.Values[0]) : (null, null);
}
