namespace Quillmoor.Records;

/// <summary>How a skill object moves and ends.</summary>
public enum AliveType
{
    MOVE = 0,
    TIME = 1,
    LOOP = 2,
    HOMING = 3,
    BOOMERANG = 4,
    BEAM = 5,
    HATELINE = 6,
    DRAGON = 7
}

public enum eSkillMode
{
    NORMAL = 0,
    TAP = 1,
    DEAD = 2
}

/// <summary>The team that a skill hits, from its caster's point of view.</summary>
public enum eTeamType
{
    OPPONENT = 0,
    MY = 1,
    ALL = 2
}

public enum eTargetType
{
    NONE = 0,
    MASTER = 1,
    LAND = 2,
    SKY = 3
}

/// <summary>Units excluded from a skill's targets.</summary>
public enum eOmitType
{
    NONE = 0,
    OMIT_KING = 1,
    OMIT_SPECIAL = 2,
    OMIT_DEFAULT_UNIT = 3,
    OMIT_KING_AND_MY = 4,
    OMIT_SPECIAL_AND_MY = 5,
    OMIT_MY = 6
}

/// <summary>How a skill selects its targets.</summary>
public enum eUnitSelectType
{
    NONE = 0,
    TARGET = 1,
    RANGE = 2,
    RANGE_FIRST_TIME = 3,
    RANGE_NEAR = 4,
    RANGE_WIDTH_AREA = 5,
    UNSELECT = 6
}

/// <summary>The players who see an effect.</summary>
public enum eEffectViewSide
{
    EVERY = 0,
    OPPONENT = 1,
    MY = 2
}
