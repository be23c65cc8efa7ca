using System.Numerics;
using Newtonsoft.Json;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Draws a figure outside of battles, with the pictures and the pace that it has there.</summary>
public sealed class Battle_TestUnitAnim : Component
{
    private const float Hundredth = 0.01f;

    /// <summary>For a sheet of a single picture.</summary>
    private const float AnchorOfSingle = 95;

    /// <summary>A row without a length for its blow must not divide by nothing.</summary>
    private const float ShortestBlow = 0.1f;

    public Picture m_Picture;

    /// <summary>What a finger has to hit.</summary>
    public Line_Script m_ColliRect;

    private M_UNIT_ANIM m_UnitAnim;
    private M_UNIT_PARAM m_UnitParam;
    private Sprite[] m_Sprites_Walk;
    private Sprite[] m_Sprites_Attack;
    private bool m_attack;
    private float m_AnimTimer;
    private float m_AnimTimerMax = 1;
    private float m_rotate;

    /// <summary>Heights above the feet.</summary>
    public float m_Ofs_Head { get; private set; }

    /// <inheritdoc cref="m_Ofs_Head"/>
    public float m_Ofs_Body { get; private set; }

    public M_UNIT_ANIM Row => m_UnitAnim;

    private bool Floats => m_UnitAnim.m_FloatingHeight > 0;

    public void LoadSprites(M_UNIT_PARAM row)
    {
        m_UnitParam = row;
        m_UnitAnim = AppManager.GameData.GetUnitAnim(row.m_UnitID) ?? new M_UNIT_ANIM { m_UnitID = row.m_UnitID };
        Log.Info($"json={JsonConvert.SerializeObject(m_UnitAnim)}");
        m_Sprites_Walk = AppManager.Resource.LoadUnitAnims(row.m_UnitID, "anim_walk");
        m_Sprites_Attack = AppManager.Resource.LoadUnitAnims(row.m_UnitID, "anim_attack");
        m_AnimTimerMax = SheetFrames.Length(m_UnitAnim.m_Walk);
        (m_attack, m_AnimTimer, m_rotate) = (false, 0, 180);
        var size = row.GetSpriteSize(AppConfig.ASSET_BUNDLE_UNIT_SWITCH == AppConfig.ASSET_BUNDLE_UNIT_HIGH);
        Node.LocalScale = new Vector3(size, size, 1);
        CalcOfs();
        UpdateAnimSprite(0);
    }

    public void StartAttack() => (m_attack, m_AnimTimer) = (true, 0);

    /// <summary>How far somebody at that speed per second gets in a step of time: the legs push on and hold back.</summary>
    public float GetSpeed(float speed, float time)
    {
        var distance = speed * time;
        var from = m_AnimTimer / m_AnimTimerMax;
        var to = (m_AnimTimer + (WalkRate() * time)) / m_AnimTimerMax;
        return m_attack || m_UnitAnim.m_MoveBlend == 0 || !(from < to)
            ? distance
            : Battle_StageUnitAnim.InGait(distance, from, to, m_UnitAnim.m_MoveBlend);
    }

    public void SetRotateChange(float degrees) => m_rotate = Battle_StageUnitAnim.TurnedTo(degrees, m_rotate);

    protected override void OnStep()
    {
        if (m_UnitParam is not null)
        {
            UpdateAnimSprite(Delta);
        }
    }

    private static float Anchor(Sprite[] sheet, float anchor) => sheet.Length < 2 ? AnchorOfSingle : anchor;

    private float WalkRate()
    {
        var (x, y) = MathF.SinCos(float.DegreesToRadians(m_rotate));
        return Battle_StageUnitAnim.GetAnimSpeed_Move(m_UnitParam.m_MoveSpeed, m_UnitAnim) * StageUnitView.StepsOn(new Vector2(x, y));
    }

    private void CalcOfs()
    {
        var height = SheetFrames.HeightOf(m_Sprites_Walk[0]) * Node.LocalScale.Y * Hundredth;
        var feet = Anchor(m_Sprites_Walk, m_UnitAnim.m_Anchor_Walk);
        var floating = MathF.Max(m_UnitAnim.m_FloatingHeight, 0);
        m_Ofs_Head = (height * (feet - m_UnitAnim.m_Anchor_Head)) + floating;
        m_Ofs_Body = (height * (feet - m_UnitAnim.m_Anchor_Body)) + floating;

        var touch = m_UnitAnim.m_TouchRect;
        m_ColliRect.MakeRect(touch.w * Hundredth, touch.h * Hundredth, new Rgba(0, 1, 1, 1));
        m_ColliRect.Node.LocalPosition = new Vector3(touch.x * Hundredth, touch.y * Hundredth, m_ColliRect.Node.LocalPosition.Z);
    }

    private void UpdateAnimSprite(float time)
    {
        m_AnimTimer += m_attack ? time / MathF.Max(m_UnitParam.m_AttackAnimTime, ShortestBlow) : time * WalkRate();
        if (m_attack && m_AnimTimer > SheetFrames.Length(m_UnitAnim.m_Attack))
        {
            (m_attack, m_AnimTimer) = (false, 0);
        }
        else if (!m_attack && m_AnimTimer > m_AnimTimerMax)
        {
            m_AnimTimer %= m_AnimTimerMax;
        }

        var (sheet, times, anchor) = m_attack
            ? (m_Sprites_Attack, m_UnitAnim.m_Attack, m_UnitAnim.m_Anchor_Attack)
            : (m_Sprites_Walk, m_UnitAnim.m_Walk, m_UnitAnim.m_Anchor_Walk);
        var frame = SheetFrames.FrameAt(times, m_AnimTimer);
        var row = SheetFrames.OnSide(SheetFrames.RowOf(MathF.Abs(m_rotate)), m_rotate);
        (m_Picture.Sprite, m_Picture.FlipX) = SheetFrames.Find(sheet, frame, row);

        var hops = !m_attack && !Floats && m_UnitAnim.m_WalkOffset.Length == m_UnitAnim.m_Walk.Length;
        var hop = hops ? m_UnitAnim.m_WalkOffset[frame] * Hundredth : 0;
        m_Picture.Node.LocalPosition = new Vector3(0, SheetFrames.MiddleOver(m_Picture.Sprite, Anchor(sheet, anchor)) + hop, 0);
        if (!Floats)
        {
            Node.LocalPosition = Node.LocalPosition with { Y = 0 };
        }
        else if (!m_attack)
        {
            // Wings beat on the spot while it strikes.
            var beat = MathF.Sin(m_AnimTimer / m_AnimTimerMax * MathF.Tau) * m_UnitAnim.m_FloatingRange;
            Node.LocalPosition = Node.LocalPosition with { Y = m_UnitAnim.m_FloatingHeight + beat };
        }
    }
}
