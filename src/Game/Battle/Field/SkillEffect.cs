using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>One managed effect of a skill, which follows the battle's state.</summary>
internal sealed class SkillEffect
{
    private const int OnSkill = 1;
    private const int OnCaster = 2;
    private const int TurnsWithCaster = 1;
    private const int TurnsWithFlight = 2;
    private const int TurnedAgainstFlight = 3;
    private const float Arrived = 0.01f;
    private const int Flickers = 10;
    private const float FlickerAngle = 6;

    /// <summary>Fraction of its lead that a shot's picture keeps in each tick, and the most ticks in a row for which it flies ahead.</summary>
    private const float KeptLead = 0.8f;
    private const int LongestLead = 3;

    private readonly Battle_StageSkill _skill;
    private readonly EffectObjectInfo _effect;
    private readonly FieldEffect _picture;
    private readonly bool _isShot;

    /// <summary>The shot's position in the view when it was last drawn; null before its first step.</summary>
    private Vector3? _place;

    private Vector3 _step;

    /// <summary>How far the picture is ahead of the shot.</summary>
    private Vector3 _lead;
    private int _ticks;
    private int _missedTicks;

    public SkillEffect(Battle_StageSkill skill, EffectObjectInfo effect, FieldEffect picture)
    {
        _skill = skill;
        _effect = effect;
        _picture = picture;
        _isShot = effect.m_Info is { parent_index: OnSkill } or { continuationPos: EffectInfo.FollowsSkill }
            && skill.m_SkillData.m_eAliveType is AliveType.MOVE or AliveType.HOMING or AliveType.BOOMERANG or AliveType.DRAGON;
        picture.Scale(SkillEffects.ScaleOf(skill, effect.m_Info));
        picture.Turn(AngleOf(skill, effect.m_Info));
        Animate();
    }

    /// <summary>Name of a dangerous floor's flag in its animation.</summary>
    private string? FloorName => _skill.m_SkillType switch
    {
        SkillType.EF_GIMMICK_FLOOR_DAMAGE_A => "toge",
        SkillType.EF_GIMMICK_FLOOR_DAMAGE_B => "dark",
        SkillType.EF_GIMMICK_FLOOR_DAMAGE_C => "hole",
        SkillType.EF_GIMMICK_FLOOR_DAMAGE_D => "ice",
        _ => null,
    };

    /// <summary>Some projectiles wobble.</summary>
    private float Flicker => _skill.m_SkillData.m_Flicker ? MathF.Sin(_skill.FlownPart * Flickers * MathF.Tau) * FlickerAngle - FlickerAngle / 2 : 0;

    /// <summary>Whether it points in the direction in which it moves on the screen. An arrow on its arc does, whatever its own row says.</summary>
    private bool PointsAhead =>
        _effect.m_Info.continuationRot == TurnsWithFlight || _skill.m_SkillData is { m_eAliveType: AliveType.MOVE, m_ParaboraAdj: true };

    /// <param name="offset">From the effect's parent; see <see cref="EffectObjectInfo.m_Pos"/>.</param>
    public static Spot PlaceOf(Battle_StageSkill skill, EffectInfo effect, Spot offset) => effect.parent_index switch
    {
        _ when effect.continuationPos == EffectInfo.FollowsSkill => offset,
        OnSkill => new Spot(skill.m_NowPos + offset.Ground, skill.m_Height + offset.Height),
        OnCaster => new Spot(skill.m_StageUnit.m_Pos + offset.Ground, skill.m_StageUnit.m_Height + offset.Height),
        _ => offset,
    };

    /// <summary>The angle that the effect's row specifies.</summary>
    public static float AngleOf(Battle_StageSkill skill, EffectInfo effect)
    {
        var flight = AngleOf(Scene_Battle.Instance.ToView(skill.m_MoveVec));
        return effect.continuationRot switch
        {
            TurnsWithCaster => CasterAngleOf(skill),
            TurnsWithFlight => flight,
            TurnedAgainstFlight => -flight,
            _ => 0,
        };
    }

    public bool IsOf(Battle_StageSkill skill) => _skill == skill;

    /// <summary>False when it has ended; it was then removed, or plays its end on its own.</summary>
    public bool Follow()
    {
        var isOnCaster = _effect.m_Info.parent_index == OnCaster;
        var isOrphan = isOnCaster && !_skill.m_StageUnit.IsAlive();
        if (_effect.m_IsEnding || (!_skill.IsAlive() && !_effect.m_Info.auto_delete))
        {
            _picture.End(playsOn: _effect.m_Info is { oneshot: true, auto_delete: false });
            return false;
        }

        if (!_skill.IsAlive() || isOrphan)
        {
            _picture.Remove();
            return false;
        }

        if (_isShot)
        {
            Fly();
        }

        if (_effect.m_Info.continuationRot == TurnsWithCaster || (_effect.m_Info.continuationRot == TurnsWithFlight && !_isShot))
        {
            _picture.Turn(AngleOf(_skill, _effect.m_Info));
        }

        var shift = isOnCaster ? Scene_Battle.Instance.m_UnitViews.ShiftOf(_skill.m_StageUnit) : _lead;
        _picture.Place(PlaceOf(_skill, _effect.m_Info, _effect.m_Pos), shift);
        Animate();
        if (_picture.Lines is { } line)
        {
            Join(line, _skill.m_StageUnit.GetPosBody(), EndOfLine());
        }

        return true;
    }

    private static float CasterAngleOf(Battle_StageSkill skill) =>
        Scene_Battle.Instance.ToView(skill.m_StageUnit.m_StageUnitAnimI.m_rotate);

    /// <summary>0 without a direction. For the second player Atan2 would make that half a turn, as the view negates the zeros.</summary>
    private static float AngleOf(Vector2 way) => way == Vector2.Zero ? 0 : MathF.Atan2(way.X, way.Y) * (180 / MathF.PI);

    /// <summary>The end of a line flies to its target and then stays with it.</summary>
    private Spot EndOfLine() => _skill.m_TargetUnit.IsAlive() && Vec2.Distance(_skill.m_NowPos, _skill.m_LastTargetPos) < Arrived
        ? _skill.m_TargetUnit.GetPosBody()
        : new Spot(_skill.m_NowPos, _skill.m_Height);

    private void Fly()
    {
        var place = Scene_Battle.Instance.ToView(new Spot(_skill.m_NowPos, _skill.m_Height));
        var way = place - (_place ?? Scene_Battle.Instance.ToView(_skill.FlightStart));
        if (PointsAhead && way.AsVector2() is var ahead && ahead != Vector2.Zero)
        {
            _picture.Turn(AngleOf(ahead) + Flicker);
        }

        _place = place;
        if (_ticks != _skill.Context.Ticks)
        {
            _ticks = _skill.Context.Ticks;
            FlyOn(way);
        }
    }

    /// <summary>A shot misses a tick when the skill before it has just ended. Its picture flies on, and the shot catches up with it.</summary>
    private void FlyOn(Vector3 way)
    {
        _lead *= KeptLead;
        if (way != Vector3.Zero)
        {
            (_step, _missedTicks) = (way, 0);
        }
        else if (_skill.FlownPart < 1 && _missedTicks++ < LongestLead)
        {
            _lead += _step;
        }
    }

    private void Animate()
    {
        _picture.SetSpeed(_effect.m_Speed);
        _picture.Set("state", _effect.m_State);
        _picture.Set("small", _effect.m_Small ? 1 : 0);
        _picture.Set("start", _effect.m_IsStarted ? 1 : 0);
        if (FloorName is { } floor)
        {
            _picture.Set("omen", _effect.m_Omen ? 1 : 0);
            _picture.Set(floor, _skill.m_IsFloorActive ? 1 : 0);
        }
    }

    private static void Join(Engine.Lines line, Spot from, Spot to)
    {
        var scene = Scene_Battle.Instance;
        var node = line.Node;
        line.SetLine(node.ToLocal(scene.ToView(from)), node.ToLocal(scene.ToView(to)));
    }
}
