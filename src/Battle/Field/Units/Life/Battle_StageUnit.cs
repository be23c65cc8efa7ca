using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>
/// One unit on the battlefield: a king, healer or guard, a boss, what a card brings, or the short-lived carrier of a skill card.
/// Each folder beside this file holds one of its duties.
/// </summary>
public sealed partial class Battle_StageUnit : SimpleSyncObject
{
    public Battle_Player m_Player;

    /// <summary>The card that the unit was made from.</summary>
    public UNIT_INFO m_UnitInfo;

    /// <summary>Numbers the units of one player in the order of their creation.</summary>
    public int m_UniqNo;

    /// <summary>The row in force.</summary>
    public M_UNIT_PARAM m_CurrentUnitParam;

    /// <summary>Damage rates against other units by their id.</summary>
    public Dictionary<int, float> m_UnitAttribute;

    public readonly BattleInfoUnit m_BattleInfoUnit = new();

    // From the stage's list of bosses.
    public int m_BossNo;
    public int m_BossMoveType;
    public int m_BossAI;
    public int m_BossTapAI;

    public Battle_StageUnit(BattleContext context)
        : base(context.World)
    {
        Context = context;
        m_StageUnitAnimI = new Battle_StageUnitAnim(this);
    }

    public enum eState
    {
        INIT = 0,
        MOVE_WAIT = 1,
        MOVE = 2,
        MOVE_TARGET = 3,
        ESCAPE = 4,
        STOP = 5,
        JUMP = 6,
        DASHMOVE = 7,
        DASHMOVE_ATTACKRUSH = 8,
        ATTACK = 9,
        ATTACK_AFTER = 10,
        DEATH = 11,
        SUICIDE = 12,
        TAP_WAIT = 13,
        BLACKHOLE = 14,
        DEATH_ANIM_INIT = 15,
        DEATH_ANIM_SERIF = 16,
        DEATH_ANIM = 17,
        NO_DEATH_ANIM = 18,
        ROCKET_WAIT = 19
    }

    public BattleContext Context { get; }

    /// <summary>How the unit faces, steps and times its blows.</summary>
    public Battle_StageUnitAnim m_StageUnitAnimI { get; }

    /// <summary>The card's own row, which a transformation leaves as it is.</summary>
    public M_UNIT_PARAM GetUnitParamCalc() => m_UnitInfo.ParamCalc;

    /// <summary>Damage rate against that unit.</summary>
    public float GetUnitAttribute(int unitID) => m_UnitAttribute.GetValueOrDefault(unitID, 1);
}
