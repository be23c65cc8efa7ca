namespace Quillmoor.Battle;

/// <summary>Tuning values for battles, and switches for developers. They are kept in memory and never stored.</summary>
public static class AppGlobalParam
{
    /// <summary>Seconds to regain one action point (per fixed step the gauge gains step / this value).</summary>
    public static float m_ActionRecovery = 3.8f;

    /// <summary>The same in FREE_MULTI and FRIEND_MULTI battles.</summary>
    public static float m_MultiActionRecovery = 4.4f;

    /// <summary>Whether the loading curtain is drawn.</summary>
    public static bool m_FadeExec = true;

    /// <summary>Developer: any value but -1 shows battles from the other side.</summary>
    public static int m_DebugPlayerSide = -1;

    /// <summary>Developer: shows the field's grid while a card is dragged.</summary>
    public static bool m_GridEnable = false;

    /// <summary>In the tutorial the computer summons units around a point this many grid units behind its king.</summary>
    public static float m_Battle2KingOffset = 2.0f;

    /// <summary>Range around the king in which cards can be played, in grid units.</summary>
    public static float m_Battle2KingAreaRange = 8.0f;

    /// <summary>Moving units shrink while they squeeze past standing ones.</summary>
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

    /// <summary>Developer: units in the test scene can be tapped without a limit.</summary>
    public static bool m_DebugTap = true;

    /// <summary>Enables the in-memory developer log.</summary>
    public static bool m_DebugLogEnable = false;

    /// <summary>Whether computer players act.</summary>
    public static bool m_AIExec = true;

    /// <summary>Seconds until a new unit's appearance sound.</summary>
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

    /// <summary>Attackers treat healers as this much closer than they are, in world units.</summary>
    public static float m_HealerAdjustLength = 0.32f;

    /// <summary>Healer and guard position offset x from the king.</summary>
    public static float m_HealerGuardOffsetX = 2.5f;

    /// <summary>Healer and guard position offset y from the king.</summary>
    public static float m_HealerGuardOffsetY = 0.5f;

    /// <summary>Strength of the screen shake when a king falls.</summary>
    public static float m_KingTremorValue = 0.4f;

    /// <summary>The same for a healer or guard.</summary>
    public static float m_GuardHealTremorValue = 0.15f;

    /// <summary>Chance of a unit's appearance voice.</summary>
    public static float m_AppearanceSEPer = 0.5f;

    /// <summary>Chance of a unit's attack voice.</summary>
    public static float m_AttackVoiceSEPer = 0.5f;

    /// <summary>The computer only heals this many kinds of units, those of the deck with the most hit points.</summary>
    public static int m_HealerTargetMax = 4;

    /// <summary>It only heals units with less than this share of their hit points, and less than the next value.</summary>
    public static float m_HealerTargetPerLimit = 0.8f;

    /// <inheritdoc cref="m_HealerTargetPerLimit"/>
    public static float m_HealerTargetPer = 0.5f;

    /// <summary>It only heals units with more maximum hit points than this; 0 allows all.</summary>
    public static int m_AutoHealMaxHPLimit = 1000;

    /// <summary>Entry animation: rotation time, seconds.</summary>
    public static float m_BattleEntry_RotateTime = 0.5f;

    /// <summary>Entry animation: movement time, seconds.</summary>
    public static float m_BattleEntry_MovingTime = 0.5f;

    /// <summary>Healer skill recharge time, seconds.</summary>
    public static float m_HealerExecTime = 40.0f;

    /// <summary>Guard skill recharge time, seconds.</summary>
    public static float m_GuardExecTime = 30.0f;

    /// <summary>Healers can be tapped if this is above 0; the number of taps isn't limited.</summary>
    public static int m_HealerExecMax = 3;

    /// <summary>The same for guards.</summary>
    public static int m_GuardExecMax = 3;

    /// <summary>Seconds until a new unit can be tapped.</summary>
    public static float m_TapStartTime = 0.1f;

    /// <summary>Whether the king can only move in its own half of the field.</summary>
    public static bool m_KingMoveAreaHalf = true;

    /// <summary>Developer: speed factor for walking units and for projectiles.</summary>
    public static float m_MoveSpeedAdjust = 1;

    /// <inheritdoc cref="m_MoveSpeedAdjust"/>
    public static float m_ThrowSpeedAdjust = 1;

    /// <summary>Developer: factor on the attack speed.</summary>
    public static float m_AttackSpeedAdjust = 1;

    /// <summary>Simultaneous plays of one sound clip, minus one.</summary>
    public static int m_SEMaxCount = 3;

    /// <summary>Factor on the king area when the king has few hit points left.</summary>
    public static float m_KingAreaScale = 1.3f;

    /// <summary>Battle speed factor.</summary>
    public static int m_GameSpeed = 1;

    /// <summary>Tap distance within which a battlefield tap hits a unit.</summary>
    public static float m_TapSize = 0.3f;

    /// <summary>Whether a tap on the unit's feet counts. Healers and guards can always be tapped anywhere but on their sign.</summary>
    public static bool m_TapArea1 = false;

    /// <summary>The same for its body.</summary>
    public static bool m_TapArea2 = false;

    /// <summary>The same for its head.</summary>
    public static bool m_TapArea3 = false;

    /// <summary>The same for its sign.</summary>
    public static bool m_TapArea4 = true;

    /// <summary>Height to which a unit rises for its tap skill.</summary>
    public static float m_TapOffsetYMax = 0.25f;

    /// <summary>Developer: stops the battle clock.</summary>
    public static bool m_TimeStop = false;

    /// <summary>Developer: kings do not attack.</summary>
    public static bool m_KingAttackStop = false;

    /// <summary>Developer: matchmaking accepts any open room.</summary>
    public static bool m_DebugMatch = false;

    /// <summary>Developer: in battles without other players, the computer plays both sides and the developer watches.</summary>
    public static bool m_DebugWatch = false;

    /// <summary>A competition is open (set by the home screen from the event banners).</summary>
    public static bool m_IsOpenCompetitions = false;

    /// <summary>Parameters of the link that last opened the game.</summary>
    public static IReadOnlyList<(string Key, string[] Values)> m_DynamicLinksParam = [];

    /// <summary>The first value of a parameter of the last link; nulls if it is missing.</summary>
    public static (string? Key, string? Value) GetDynamicLinksParam(string key) =>
        m_DynamicLinksParam.FirstOrDefault(p => p.Key == key) is { Key: not null } found ? (found.Key, found.Values[0]) : (null, null);
}
