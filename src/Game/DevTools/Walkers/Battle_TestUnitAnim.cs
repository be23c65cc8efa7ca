using System.Numerics;
using Newtonsoft.Json;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Draws a figure outside battles, with the same pictures and at the same pace.</summary>
public sealed class Battle_TestUnitAnim : Component
{
    private const float Hundredth = 0.01f;

    /// <summary>A row without a duration for its attack must not cause a division by zero.</summary>
    private const float ShortestBlow = 0.1f;

    public Picture m_Picture;

    /// <summary>The area that responds to taps.</summary>
    public Line_Script m_ColliRect;

    private M_UNIT_ANIM _unitAnim;
    private M_UNIT_PARAM _unitParam;
    private Sprite[] _spritesWalk;
    private Sprite[] _spritesAttack;
    private bool _attack;
    private float _animTimer;
    private float _animTimerMax = 1;
    private float _rotate;

    /// <summary>Heights above the feet.</summary>
    public float m_Ofs_Head { get; private set; }

    /// <inheritdoc cref="m_Ofs_Head"/>
    public float m_Ofs_Body { get; private set; }

    public M_UNIT_ANIM Row => _unitAnim;

    private bool Floats => _unitAnim.m_FloatingHeight > 0;

    public void LoadSprites(M_UNIT_PARAM row)
    {
        _unitParam = row;
        _unitAnim = M_UNIT_ANIM_DICT.Instance.Find(row.m_UnitID) ?? new M_UNIT_ANIM { m_UnitID = row.m_UnitID };
        Log.Info($"json={JsonConvert.SerializeObject(_unitAnim)}");
        _spritesWalk = AppManager.Resource.LoadUnitAnims(row.m_UnitID, "anim_walk");
        _spritesAttack = AppManager.Resource.LoadUnitAnims(row.m_UnitID, "anim_attack");
        _animTimerMax = SheetFrames.Length(_unitAnim.m_Walk) is > 0 and var cycle ? cycle : 1;
        (_attack, _animTimer, _rotate) = (false, 0, 180);
        var size = SheetFrames.ScaleOf(_spritesWalk, row);
        Node.LocalScale = new Vector3(size, size, 1);
        CalcOfs();
        UpdateAnimSprite(0);
    }

    public void StartAttack() => (_attack, _animTimer) = (true, 0);

    /// <summary>The distance covered in a time step at this speed per second: a figure moves faster and slower with its legs.</summary>
    public float GetSpeed(float speed, float time)
    {
        var distance = speed * time;
        var from = _animTimer / _animTimerMax;
        var to = (_animTimer + (WalkRate() * time)) / _animTimerMax;
        return _attack || _unitAnim.m_MoveBlend == 0 || !(from < to)
            ? distance
            : Battle_StageUnitAnim.InGait(distance, from, to, _unitAnim.m_MoveBlend);
    }

    public void SetRotateChange(float degrees) => _rotate = Battle_StageUnitAnim.TurnedTo(degrees, _rotate);

    protected override void OnStep()
    {
        if (_unitParam is not null)
        {
            UpdateAnimSprite(Delta);
        }
    }

    private float WalkRate()
    {
        var (x, y) = MathF.SinCos(float.DegreesToRadians(_rotate));
        return Battle_StageUnitAnim.GetAnimSpeed_Move(_unitParam.m_MoveSpeed, _unitAnim) * StageUnitView.StepsOn(new Vector2(x, y));
    }

    private void CalcOfs()
    {
        var height = SheetFrames.HeightOf(_spritesWalk[0]) * Node.LocalScale.Y * Hundredth;
        var feet = SheetFrames.AnchorOf(_spritesWalk, _unitAnim.m_Anchor_Walk);
        var floating = MathF.Max(_unitAnim.m_FloatingHeight, 0);
        m_Ofs_Head = (height * (feet - _unitAnim.m_Anchor_Head)) + floating;
        m_Ofs_Body = (height * (feet - _unitAnim.m_Anchor_Body)) + floating;

        var touch = _unitAnim.m_TouchRect;
        m_ColliRect.MakeRect(touch.w * Hundredth, touch.h * Hundredth, new Rgba(0, 1, 1, 1));
        m_ColliRect.Node.LocalPosition = new Vector3(touch.x * Hundredth, touch.y * Hundredth, m_ColliRect.Node.LocalPosition.Z);
    }

    private void UpdateAnimSprite(float time)
    {
        _animTimer += _attack ? time / MathF.Max(_unitParam.m_AttackAnimTime, ShortestBlow) : time * WalkRate();
        if (_attack && _animTimer > SheetFrames.Length(_unitAnim.m_Attack))
        {
            (_attack, _animTimer) = (false, 0);
        }
        else if (!_attack && _animTimer > _animTimerMax)
        {
            _animTimer %= _animTimerMax;
        }

        var (sheet, times, anchor) = _attack
            ? (_spritesAttack, _unitAnim.m_Attack, _unitAnim.m_Anchor_Attack)
            : (_spritesWalk, _unitAnim.m_Walk, _unitAnim.m_Anchor_Walk);
        var frame = SheetFrames.FrameAt(times, _animTimer);
        var row = SheetFrames.OnSide(SheetFrames.RowOf(MathF.Abs(_rotate)), _rotate);
        (m_Picture.Sprite, m_Picture.FlipX) = SheetFrames.Find(sheet, frame, row);

        var hop = _attack ? 0 : SheetFrames.HopOf(_unitAnim, frame);
        m_Picture.Node.LocalPosition = new Vector3(0, SheetFrames.MiddleOver(m_Picture.Sprite, SheetFrames.AnchorOf(sheet, anchor)) + hop, 0);
        if (!Floats)
        {
            Node.LocalPosition = Node.LocalPosition with { Y = 0 };
        }
        else if (!_attack)
        {
            // While attacking, only the wings move.
            var beat = MathF.Sin(_animTimer / _animTimerMax * MathF.Tau) * _unitAnim.m_FloatingRange;
            Node.LocalPosition = Node.LocalPosition with { Y = _unitAnim.m_FloatingHeight + beat };
        }
    }
}
