using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>The figure's current frame: a row for each direction with eight frames, for walking and for attacks.</content>
public sealed partial class StageUnitView
{
    /// <summary>Frames before a direction can be shown again; otherwise units that turn back and forth would flicker.</summary>
    private const int DirectionMemory = 90;

    private const float Hundredth = 0.01f;
    private const float FullTurn = 180;

    private readonly int[] _rowShown = new int[SheetFrames.Rows];

    private Sprite[] _spritesWalk;
    private Sprite[] _spritesAttack;
    private M_UNIT_ANIM _unitAnim;
    private float _animTimer;

    /// <summary>Id of the unit whose images are shown.</summary>
    private int _costume;

    /// <summary>Progress of the wing beats.</summary>
    private float _beats;

    private bool _animAttack;
    private int _tapAnimAttackStep;
    private float _tapAnimTimer;
    private int _attackCount;
    private int _row;
    private int _frames;

    /// <summary>Starts the animation of the unit's tap skill.</summary>
    public void SetTap()
    {
        _tapAnimAttackStep = _unitAnim.m_Tap.Length > 0 ? 1 : 0;
        _tapAnimTimer = 0;
    }

    private void LoadSprites()
    {
        _costume = UnitCostume.GetUnitCharChange(Unit.m_CurrentUnitParam.m_UnitID, Unit.m_Player.GetFieldSide(), _scene.Plan.StoryChapter);
        _unitAnim = M_UNIT_ANIM_DICT.Instance.Find(_costume) ?? Unit.m_StageUnitAnimI.m_UnitAnim;
        _spritesWalk = AppManager.Resource.LoadUnitAnims(_costume, "anim_walk");
        _spritesAttack = AppManager.Resource.LoadUnitAnims(_costume, "anim_attack");
        var size = SheetFrames.ScaleOf(_spritesWalk, Unit.m_CurrentUnitParam);
        m_SprCharaSize.LocalScale = new Vector3(size, size, 1);
        ForgetRows();
    }

    private void UpdateFrames(float time)
    {
        if (_attackCount != Unit.m_StageUnitAnimI.AttackCount)
        {
            _attackCount = Unit.m_StageUnitAnimI.AttackCount;
            _animAttack = true;
            _animTimer = 0;
            ForgetRows();
        }

        _frames++;
        if (_tapAnimAttackStep != 0)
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
        if (_animAttack)
        {
            var length = Unit.m_StageUnitAnimI.m_AnimSpeed_Attack;
            _animTimer = length > 0 ? _animTimer + time / length : 0;
            var total = SheetFrames.Length(_unitAnim.m_Attack);
            if (_animTimer <= total || Unit.m_StageUnitAnimI.m_attack)
            {
                _animTimer = MathF.Min(_animTimer, total);
                ShowFrame(_spritesAttack, SheetFrames.FrameAt(_unitAnim.m_Attack, _animTimer), _unitAnim.m_Anchor_Attack);
                return;
            }

            _animAttack = false;
        }
        else
        {
            _animTimer += StepTime(time);
            _beats += Unit.m_StageUnitAnimI.GetAnimSpeed_Move() * time;
        }

        var cycle = SheetFrames.Length(_unitAnim.m_Walk);
        if (_animTimer >= cycle)
        {
            _animTimer = cycle > 0 ? _animTimer % cycle : 0;
            _loopCount++;
        }

        var frame = SheetFrames.FrameAt(_unitAnim.m_Walk, _animTimer);
        ShowFrame(_spritesWalk, frame, _unitAnim.m_Anchor_Walk, SheetFrames.HopOf(_unitAnim, frame));
        PlayStep(frame);
    }

    private void UpdateAnimSpriteTap(float time)
    {
        _tapAnimTimer += Unit.m_StageUnitAnimI.GetAnimSpeed_Move() * time;
        var end = 0f;
        var frame = _unitAnim.m_Tap[^1];
        foreach (var tap in _unitAnim.m_Tap)
        {
            end += tap.m_SprTime * Hundredth;
            if (end >= _tapAnimTimer)
            {
                frame = tap;
                break;
            }
        }

        _tapAnimAttackStep = _tapAnimTimer > end ? 0 : 1;
        var index = IsOwnSide ? frame.m_SprIndexF : frame.m_SprIndexB;
        var (sprites, anchor) = frame.m_SprType == 0
            ? (_spritesWalk, _unitAnim.m_Anchor_Walk)
            : (_spritesAttack, _unitAnim.m_Anchor_Attack);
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
        var middle = SheetFrames.MiddleOver(sprite, SheetFrames.AnchorOf(sprites, anchor));
        m_SprChara.Node.LocalPosition = m_SprChara.Node.LocalPosition with { Y = middle + hop };
        ShowRim(sprite, flip);
        m_SprCharaSize.LocalPosition = new Vector3(0, Unit.m_Height + Floating() + _tapOffsetYRate * AppGlobalParam.m_TapOffsetYMax, 0);
    }

    private float Floating()
    {
        if (_unitAnim.m_FloatingHeight <= 0)
        {
            return 0;
        }

        var cycle = SheetFrames.Length(_unitAnim.m_Walk);
        var beat = cycle > 0 ? MathF.Sin(_beats / cycle * MathF.Tau) : 0;
        return _unitAnim.m_FloatingHeight + beat * _unitAnim.m_FloatingRange;
    }

    private float FacingInView()
    {
        var angle = _scene.ToView(Unit.m_StageUnitAnimI.m_rotate);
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
