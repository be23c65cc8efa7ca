using Quillmoor.Records;

namespace Quillmoor.Battle;

public sealed partial class Battle_StageUnit
{
    public bool IsKing => m_CurrentUnitParam.m_KingUnit != 0;

    public bool IsHealer => m_CurrentUnitParam.m_UnitID is 3 or 4;

    public bool IsGuard => m_CurrentUnitParam.m_UnitID is 5 or 6;

    /// <summary>King, healer or guard: units that are on the field from the start and only walk when ordered.</summary>
    public bool IsSpecialUnit => IsKing || IsHealer || IsGuard;

    public bool IsBoss => m_CurrentUnitParam.m_BossUnit != 0;

    public bool IsTowerUnit => m_CurrentUnitParam.m_TowerUnit == 1;

    /// <summary>Whether it is a building. Kings count as towers, but can walk.</summary>
    private bool IsRooted => IsTowerUnit && !IsKing;

    /// <summary>Whether it carries the skill of a card; it has no body and is invisible.</summary>
    public bool IsSkillUnit => m_CurrentUnitParam.m_UnitType == UnitType.SKILL;

    public bool IsFlyUnit => m_CurrentUnitParam.m_MoveType == MoveType.SKY;

    /// <summary>Whether its side is the one at negative y.</summary>
    public bool IsFrontTeam => m_Player.GetFieldSide() == eFieldSide.FRONT;
}
