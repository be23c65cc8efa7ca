using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>
/// A unit on the battlefield: a king, healer or guard, a boss, a unit from a card, or the short-lived carrier of a skill card. The folders
/// next to this one hold its other responsibilities.
/// </summary>
public sealed partial class Battle_StageUnit : SimpleSyncObject
{
    public Battle_Player m_Player { get; private set; } = null!;

    /// <summary>The card the unit was created from.</summary>
    public UNIT_INFO m_UnitInfo { get; private set; } = null!;

    /// <summary>The unit's number among those of its player, in the order of creation.</summary>
    public int m_UniqNo { get; private set; }

    /// <summary>The current row.</summary>
    public M_UNIT_PARAM m_CurrentUnitParam { get; private set; } = null!;

    /// <summary>Damage factors against other units, by their id.</summary>
    private Dictionary<int, float> _unitAttribute = null!;

    public readonly BattleInfoUnit m_BattleInfoUnit = new();

    internal BossRole m_Boss = new();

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

    /// <summary>Facing, steps and the timing of attacks.</summary>
    public Battle_StageUnitAnim m_StageUnitAnimI { get; }

    /// <summary>The card's own row, which a transformation doesn't change.</summary>
    public M_UNIT_PARAM GetUnitParamCalc() => m_UnitInfo.ParamCalc;

    /// <summary>Damage factor against that unit.</summary>
    public float GetUnitAttribute(int unitID) => _unitAttribute.GetValueOrDefault(unitID, 1);
}
