using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>The circle with which the unit pushes others aside.</summary>
public sealed partial class Battle_StageUnit
{
    /// <summary>Below 1 while the unit squeezes past others.</summary>
    public float m_CollisionScale = 1;

    private zuP2DWorld m_PhysicsWorld;
    private zuP2DObject m_PhysicsObject;
    private zuP2DFixture m_PhysicsCircle;

    public float BodyRadius => m_CurrentUnitParam.m_CollisionSize * m_CollisionScale;

    /// <summary>Gives the unit a new body among those on the ground or in the air.</summary>
    /// <param name="type">Where the body moves, if not where the row says.</param>
    public void SetPhysicsObject(M_UNIT_PARAM row, MoveType? type = null)
    {
        DeletePhysics();
        if (IsSkillUnit)
        {
            return;
        }

        m_PhysicsWorld = (type ?? row.m_MoveType) == MoveType.SKY ? Context.SkyWorld : Context.GroundWorld;
        m_PhysicsObject = m_PhysicsWorld.CreateObject(new zuP2DObjectDefine());
        m_PhysicsCircle = m_PhysicsObject.CreateFixture(new zuP2DCircleDef { m_Radius = BodyRadius });
        m_PhysicsObject.SetMass(row.m_Weight, IsTowerUnit && !IsKing);
        m_PhysicsObject.SetTransform(m_Pos);
    }

    public void DeletePhysics()
    {
        if (m_PhysicsObject != null)
        {
            m_PhysicsObject.DestroyFixture(m_PhysicsCircle);
            m_PhysicsWorld.DestroyBody(m_PhysicsObject);
            m_PhysicsObject = null;
            m_PhysicsCircle = null;
        }
    }

    private void SetRowMass(float density) =>
        m_PhysicsObject?.SetMass(m_CurrentUnitParam.m_Weight * density, IsTowerUnit && !IsKing);

    private void UpdateUnitCollisionSize()
    {
        if (m_PhysicsCircle != null)
        {
            m_PhysicsCircle.m_Shape.m_Radius = BodyRadius;
        }
    }

    private void UpdatePhysicsToPosition()
    {
        if (m_PhysicsObject != null)
        {
            m_Pos = m_PhysicsObject.GetPosition();
        }
    }
}
