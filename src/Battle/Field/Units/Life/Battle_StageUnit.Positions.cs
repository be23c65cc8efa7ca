namespace Quillmoor.Battle;

public sealed partial class Battle_StageUnit
{
    /// <summary>Position, the same on every client.</summary>
    public Vec2 m_Pos { get; private set; }

    /// <summary>Where it entered the field.</summary>
    public Vec2 m_PutPos { get; private set; }

    /// <summary>The position it was sent to.</summary>
    public Vec2 m_TargetPos;

    /// <summary>The centre of its body.</summary>
    public Spot GetPosBody() => new(m_Pos, m_Height + m_StageUnitAnimI.m_Ofs_Body);

    public Spot GetPosHead() => new(m_Pos, m_Height + m_StageUnitAnimI.m_Ofs_Head);

    /// <summary>Distance of the point from the unit's hit circle.</summary>
    public float DistanceFrom(Vec2 point) => Vec2.Distance(point, m_Pos) - m_CurrentUnitParam.m_HitCollisionSize;

    /// <summary>Whether the point is in the unit's own half, or on the middle line.</summary>
    public bool IsInOwnHalf(Vec2 pos) => IsFrontTeam ? pos.Y <= 0 : pos.Y >= 0;
}
