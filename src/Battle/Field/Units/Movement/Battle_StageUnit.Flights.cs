namespace Quillmoor.Battle;

/// <summary>Missiles, rockets, fleeing bosses and the pull of a black hole.</summary>
public sealed partial class Battle_StageUnit
{
    /// <summary>Where a missile started, or a unit was caught by a black hole.</summary>
    public Vec2 m_StartPos;

    /// <summary>The missile's place on the ground.</summary>
    public Vec2 m_MoveTargetNowPos;

    /// <summary>Seconds until a rocket goes off.</summary>
    public float m_RocketWiatTime;

    public bool m_EscapeFlg;
    public float m_EscapeSpeed = 1;

    /// <summary>Share of its hit points below which a boss flees.</summary>
    public float m_EscapeLimit = 0.3f;

    /// <summary>Seconds until a black hole has swallowed the unit, and how many it takes.</summary>
    public float m_AnimScale = 3;

    public float m_AnimScaleMax = 3;

    partial void UnitMoveTargetExec();

    partial void UnitEscapeExec();

    partial void BlackHoleExec();

    partial void RocketWaitExec();
}
