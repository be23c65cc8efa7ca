using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Which picture of the figure shows: a row for each direction, eight frames in each, for walking and for attacks.</content>
public sealed partial class StageUnitView
{
    /// <summary>A direction that was left stays away for so many frames, or a unit that turns to and fro would flicker.</summary>
    private const int DirectionMemory = 90;

    private const float Hundredth = 0.01f;
    private const float FullTurn = 180;

    private readonly int[] _rowShown = new int[SheetFrames.Rows];

    private Sprite[] m_Sprites_Walk;
    private Sprite[] m_Sprites_Attack;
    private M_UNIT_ANIM m_UnitAnim;
    private float m_AnimTimer;

    /// <summary>Whose pictures are shown.</summary>
    private int _costume;

    /// <summary>Wing beats so far.</summary>
    private float _beats;

    private bool m_AnimAttack;
    private int m_TapAnimAttackStep;
    private float m_TapAnimTimer;
    private int _attackCount;
    private int _row;
    private int _frames;

    /// <summary>The unit makes the gesture of its tap skill.</summary>
    public void SetTap()
    {
        m_TapAnimAttackStep = m_UnitAnim.m_Tap.Length > 0 ? 1 : 0;
        m_TapAnimTimer = 0;
    }

    private void LoadSprites()
    {
        var settings = Unit.Context.Settings;
        _costume = UnitCostume.GetUnitCharChange(Unit.m_CurrentUnitParam.m_UnitID, Unit.m_Player.GetFieldSide(), settings.StoryChapter);
        m_UnitAnim = M_UNIT_ANIM_DICT.Instance.Find(_costume) ?? Unit.m_StageUnitAnimI.m_UnitAnim;
        m_Sprites_Walk = AppManager.Resource.LoadUnitAnims(_costume, "anim_walk");
        m_Sprites_Attack = AppManager.Resource.LoadUnitAnims(_costume, "anim_attack");
        var size = Unit.m_CurrentUnitParam.GetSpriteSize(AppConfig.ASSET_BUNDLE_UNIT_SWITCH == AppConfig.ASSET_BUNDLE_UNIT_HIGH);
        m_SprCharaSize.LocalScale = new Vector3(size, size, 1);
        ForgetRows();
    }

    private void UpdateFrames(float time)
    {
        if (_attackCount != Unit.m_StageUnitAnimI.AttackCount)
        {
            _attackCount = Unit.m_StageUnitAnimI.AttackCount;
            m_AnimAttack = true;
            m_AnimTimer = 0;
            ForgetRows();
        }

        _frames++;
        if (m_TapAnimAttackStep != 0)
        {
            UpdateAnimSpriteTap(time);
        }
        else
        {
            UpdateAnimSprite(time);
        }
    }

    private void UpdateAnimSprite(float time)
    {
        if (m_AnimAttack)
        {
            var length = Unit.m_StageUnitAnimI.m_AnimSpeed_Attack;
            m_AnimTimer = length > 0 ? m_AnimTimer + time / length : 0;
            var total = SheetFrames.Length(m_UnitAnim.m_Attack);
            if (m_AnimTimer <= total || Unit.m_StageUnitAnimI.m_attack)
            {
                m_AnimTimer = MathF.Min(m_AnimTimer, total);
                ShowFrame(m_Sprites_Attack, SheetFrames.FrameAt(m_UnitAnim.m_Attack, m_AnimTimer), m_UnitAnim.m_Anchor_Attack);
                return;
            }

            m_AnimAttack = false;
        }
        else
        {
            m_AnimTimer += StepTime(time);
            _beats += Unit.m_StageUnitAnimI.GetAnimSpeed_Move() * time;
        }

        var cycle = SheetFrames.Length(m_UnitAnim.m_Walk);
        if (m_AnimTimer >= cycle)
        {
            m_AnimTimer = cycle > 0 ? m_AnimTimer % cycle : 0;
            m_LoopCount++;
        }

        var frame = SheetFrames.FrameAt(m_UnitAnim.m_Walk, m_AnimTimer);
        var hops = m_UnitAnim.m_WalkOffset.Length == m_UnitAnim.m_Walk.Length && m_UnitAnim.m_FloatingHeight <= 0;
        ShowFrame(m_Sprites_Walk, frame, m_UnitAnim.m_Anchor_Walk, hops ? m_UnitAnim.m_WalkOffset[frame] * Hundredth : 0);
        PlayStep(frame);
    }

    private void UpdateAnimSpriteTap(float time)
    {
        m_TapAnimTimer += Unit.m_StageUnitAnimI.GetAnimSpeed_Move() * time;
        var end = 0f;
        var frame = m_UnitAnim.m_Tap[^1];
        foreach (var tap in m_UnitAnim.m_Tap)
        {
            end += tap.m_SprTime * Hundredth;
            if (end >= m_TapAnimTimer)
            {
                frame = tap;
                break;
            }
        }

        m_TapAnimAttackStep = m_TapAnimTimer > end ? 0 : 1;
        var index = IsOwnSide ? frame.m_SprIndexF : frame.m_SprIndexB;
        var (sprites, anchor) = frame.m_SprType == 0
            ? (m_Sprites_Walk, m_UnitAnim.m_Anchor_Walk)
            : (m_Sprites_Attack, m_UnitAnim.m_Anchor_Attack);
        SetSprite(sprites, index % SheetFrames.InRow, index / SheetFrames.InRow, anchor);
    }

    private void ShowFrame(Sprite[] sprites, int frame, float anchor, float hop = 0)
    {
        var angle = FacingInView();
        SetSprite(sprites, frame, SheetFrames.OnSide(RowOf(MathF.Abs(angle)), angle), anchor, hop);
    }

    private void SetSprite(Sprite[] sprites, int frame, int row, float anchor, float hop = 0)
    {
        var (sprite, flip) = SheetFrames.Find(sprites, frame, row);
        m_SprChara.Sprite = sprite;
        m_SprChara.FlipX = flip;
        m_SprChara.Node.LocalPosition = m_SprChara.Node.LocalPosition with { Y = SheetFrames.MiddleOver(sprite, anchor) + hop };
        ShowRim(sprite, flip);
        m_SprCharaSize.LocalPosition = new Vector3(0, Unit.m_Height + Floating() + m_TapOffsetYRate * AppGlobalParam.m_TapOffsetYMax, 0);
    }

    private float Floating() => m_UnitAnim.m_FloatingHeight <= 0
        ? 0
        : m_UnitAnim.m_FloatingHeight + MathF.Sin(_beats / SheetFrames.Length(m_UnitAnim.m_Walk) * MathF.Tau) * m_UnitAnim.m_FloatingRange;

    private float FacingInView()
    {
        var angle = Unit.m_StageUnitAnimI.m_rotate + (_scene.m_ReverseFlg ? FullTurn : 0);
        return angle > FullTurn ? angle - 2 * FullTurn : angle;
    }

    private int RowOf(float angle)
    {
        var row = SheetFrames.RowOf(angle);
        if (row != _row && _frames - _rowShown[row] > DirectionMemory)
        {
            _row = row;
        }

        _rowShown[_row] = _frames;
        return _row;
    }

    private void ForgetRows() => Array.Fill(_rowShown, -DirectionMemory);
}
