using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>The unit's collision circle, which pushes other units aside.</summary>
public sealed partial class Battle_StageUnit
{
    /// <summary>Below 1 while the unit squeezes past others.</summary>
    public float m_CollisionScale { get; internal set; } = 1;

    private zuP2DWorld? _physicsWorld;
    private zuP2DObject? _physicsObject;
    private zuP2DFixture? _physicsCircle;

    public float BodyRadius => m_CurrentUnitParam.m_CollisionSize * m_CollisionScale;

    /// <summary>Gives the unit a new collision body, on the ground or in the air.</summary>
    /// <param name="type">Where the body moves; null takes it from the row.</param>
    public void SetPhysicsObject(M_UNIT_PARAM row, MoveType? type = null)
    {
        DeletePhysics();
        if (IsSkillUnit)
        {
            return;
        }

        _physicsWorld = (type ?? row.m_MoveType) == MoveType.SKY ? Context.SkyWorld : Context.GroundWorld;
        _physicsObject = _physicsWorld.CreateObject(new zuP2DObjectDefine());
        _physicsCircle = _physicsObject.CreateFixture(new zuP2DCircleDef { m_Radius = BodyRadius });
        _physicsObject.SetMass(row.m_Weight, IsRooted);
        _physicsObject.SetTransform(m_Pos);
    }

    public void DeletePhysics()
    {
        if (_physicsWorld != null && _physicsObject != null && _physicsCircle != null)
        {
            _physicsObject.DestroyFixture(_physicsCircle);
            _physicsWorld.DestroyBody(_physicsObject);
            _physicsObject = null;
            _physicsCircle = null;
        }
    }

    private void SetRowMass(float density) =>
        _physicsObject?.SetMass(m_CurrentUnitParam.m_Weight * density, IsRooted);

    private void UpdateUnitCollisionSize()
    {
        if (_physicsCircle != null)
        {
            _physicsCircle.m_Shape.m_Radius = BodyRadius;
        }
    }

    private void UpdatePhysicsToPosition()
    {
        if (_physicsObject != null && !IsWedged)
        {
            m_Pos = _physicsObject.GetPosition();
        }
    }
}
