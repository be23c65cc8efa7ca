namespace Quillmoor.Battle;

public sealed partial class Battle_StageUnit
{
    /// <summary>Where the unit stands, the same on every client.</summary>
    public Vec2 m_Pos;

    /// <summary>Where it entered the field.</summary>
    public Vec2 m_PutPos;

    /// <summary>Where it was told to go.</summary>
    public Vec2 m_TargetPos;

    /// <summary>The middle of its body.</summary>
    public Spot GetPosBody() => new(m_Pos, m_Height + m_StageUnitAnimI.m_Ofs_Body);

    public Spot GetPosHead() => new(m_Pos, m_Height + m_StageUnitAnimI.m_Ofs_Head);

    /// <summary>How far the point lies from the circle in which the unit can be hit.</summary>
    public float DistanceFrom(Vec2 point) => Vec2.Distance(point, m_Pos) - m_CurrentUnitParam.m_HitCollisionSize;

    /// <summary>The point lies on the unit's side of the middle, or on the middle.</summary>
    public bool IsInOwnHalf(Vec2 pos) => IsFrontTeam ? pos.Y <= 0 : pos.Y >= 0;
}
