using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// A single unit that walks outside battles, shown with its reach, its body and its heights. Subclasses decide where it goes.
/// </summary>
public abstract class UnitWalker : Component
{
    private const int Corners = 91;

    public Node m_SprCircle;
    public Picture m_SprShadow;
    public Battle_TestUnitAnim m_SprChara;
    public Node m_ImgBody;
    public Node m_ImgHead;
    public Line_Script m_DebugAttackRange;
    public Line_Script m_DebugColliSize;

    public UNIT_INFO UnitInfo { get; private set; }

    /// <summary>Position on its stage.</summary>
    public Vector2 Place { get; protected set; }

    protected M_UNIT_PARAM Row => UnitInfo.ParamCalc;

    /// <summary>Replaces the unit that walked here.</summary>
    public void SetUnitID(int unitID)
    {
        UnitInfo = SandboxPlan.Unit(unitID)!;
        m_SprChara.LoadSprites(Row);
        var size = Row.m_Size;
        m_SprCircle.LocalScale = new Vector3(size, size, 1);
        var anim = m_SprChara.Row;
        m_SprShadow.Node.LocalScale = new Vector3(anim.m_ShadowScale.x * size, anim.m_ShadowScale.y * size, 1);
        m_SprShadow.Tint = m_SprShadow.Tint with { A = anim.m_ShadowAlpha / byte.MaxValue };
        m_ImgBody.LocalPosition = new Vector3(0, m_SprChara.m_Ofs_Body, 0);
        m_ImgHead.LocalPosition = new Vector3(0, m_SprChara.m_Ofs_Head, 0);
        m_DebugAttackRange.MakeCircle(Corners, Row.m_AttackRange * AppManager.OneGridSize, new Rgba(1, 0, 0, 0.9f));
        m_DebugColliSize.MakeCircle(Corners, Row.m_CollisionSize, new Rgba(1, 1, 0, 0.9f));
        Begin();
    }

    protected abstract void Begin();

    /// <summary>Called in every frame.</summary>
    protected abstract void Walk();

    protected override void OnStep()
    {
        if (UnitInfo is not null)
        {
            Walk();
            Node.LocalPosition = new Vector3(Place, Place.Y / 2);
        }
    }

    /// <summary>Moves by the same distance in every frame, whatever its duration; true on arrival.</summary>
    /// <param name="speed">Per second.</param>
    protected bool StepTo(Vector2 target, float speed)
    {
        const float there = 0.0001f;
        var way = target - Place;
        var length = way.Length();
        if (length <= there)
        {
            return true;
        }

        Place += way / length * MathF.Min(m_SprChara.GetSpeed(speed, AppManager.FixedDeltaTime), length);
        m_SprChara.SetRotateChange(BattleMath.FacingOf(new Vec2(way.X, way.Y)));
        return false;
    }
}
