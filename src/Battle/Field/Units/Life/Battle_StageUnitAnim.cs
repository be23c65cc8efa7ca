using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>
/// The parts of a unit's animation that the battle depends on: facing, steps, the timing of hits, and sounds. All are computed from rows
/// and ticks; the drawing only follows them.
/// </summary>
public sealed class Battle_StageUnitAnim(Battle_StageUnit unit)
{
    /// <summary>Ticks from the fatal hit until a dying unit leaves the field; its image fades over the same time.</summary>
    public const int DeathAnimTicks = 30;

    /// <summary>Height of a figure's image in world units, at size 1.</summary>
    private const float SpriteHeight = 2.88f;

    /// <summary>Walking speed at which the steps play at the row's own speed.</summary>
    private const float AnimMoveSpeedBase = 0.4f;

    private const float TurnShare = 0.3f;
    private const float Hundredth = 0.01f;

    private bool _attack;
    private float _animTimer;
    private float _animTimerMax = 1;
    private float _animSpeedAttack;

    public M_UNIT_ANIM m_UnitAnim { get; private set; } = null!;

    /// <summary>The unit's facing in degrees on the field: 0 is +y, 90 is +x.</summary>
    public float m_rotate { get; private set; }

    public float m_Ofs_Head { get; private set; }

    public float m_Ofs_Body { get; private set; }

    /// <summary>Speed of all its animations, set in the last tick.</summary>
    public float m_AnimSpeed { get; private set; } = 1;

    /// <summary>Duration of the last attack in seconds.</summary>
    public float m_AnimSpeed_Attack => _animSpeedAttack;

    public bool m_attack => _attack;

    /// <summary>Number of attacks, so that the drawing can tell when a new one begins.</summary>
    public int AttackCount { get; private set; }

    /// <summary>Loads the animation row of the unit's own id, even if a client shows another image.</summary>
    public void LoadRow()
    {
        var row = unit.m_CurrentUnitParam;
        m_UnitAnim = M_UNIT_ANIM_DICT.Instance.Find(row.m_UnitID) ?? new M_UNIT_ANIM { m_UnitID = row.m_UnitID };
        _animTimerMax = Sum(m_UnitAnim.m_Walk, m_UnitAnim.m_Walk.Length);
        _animSpeedAttack = row.m_AttackAnimTime;

        var height = row.m_Size * SpriteHeight;
        var floating = MathF.Max(m_UnitAnim.m_FloatingHeight, 0);
        m_Ofs_Head = height * (m_UnitAnim.m_Anchor_Walk - m_UnitAnim.m_Anchor_Head) * Hundredth + floating;
        m_Ofs_Body = height * (m_UnitAnim.m_Anchor_Walk - m_UnitAnim.m_Anchor_Body) * Hundredth + floating;
    }

    public void Update(float animSpeed)
    {
        m_AnimSpeed = animSpeed;
        if (!_attack && _animTimerMax > 0)
        {
            _animTimer += GetAnimSpeed_Move() * Measure.FixedDeltaTime * animSpeed;
            _animTimer -= _animTimer >= _animTimerMax ? _animTimerMax : 0;
        }
    }

    public void SetRotateFix(float degrees) => m_rotate = BattleMath.AngleNormalizePi(degrees);

    /// <summary>The facing after turning part of the way to another direction.</summary>
    public static float TurnedTo(float degrees, float from) =>
        BattleMath.AngleNormalizePi(from + TurnShare * BattleMath.AngleSub(degrees, from));

    /// <summary>Turns part of the way.</summary>
    public void SetRotateChange(float degrees) =>
        m_rotate = TurnedTo(degrees, m_rotate);

    public float GetRotate() => m_rotate;

    /// <summary>Distance covered in this tick at that speed per second. The rhythm of the steps makes it longer or shorter.</summary>
    public float GetSpeed(float speed)
    {
        var distance = speed * Measure.FixedDeltaTime;
        var blend = m_UnitAnim.m_MoveBlend;
        if (_attack || blend == 0 || _animTimerMax <= 0)
        {
            return distance;
        }

        var from = _animTimer / _animTimerMax;
        var to = (_animTimer + GetAnimSpeed_Move() * Measure.FixedDeltaTime) / _animTimerMax;
        return from >= to ? distance : InGait(distance, from, to, blend);
    }

    /// <summary>Adjusts a distance to the rhythm of the steps.</summary>
    /// <param name="from">Phase of the walking cycle at the start of the distance.</param>
    /// <param name="to">The phase at its end.</param>
    /// <param name="blend">Strength of the adjustment.</param>
    public static float InGait(float distance, float from, float to, float blend)
    {
        var easedFrom = from + (GetPointEasing(from) - from) * blend;
        var easedTo = to + (GetPointEasing(to) - to) * blend;
        return distance * (easedTo - easedFrom) / (to - from);
    }

    /// <param name="attackAnimSpeed">Duration of the attack; 0 keeps the last one.</param>
    public void SetAttack(bool attack, float attackAnimSpeed)
    {
        _attack = attack;
        if (attack)
        {
            _animTimer = 0;
            AttackCount++;
            _animSpeedAttack = attackAnimSpeed > 0 ? attackAnimSpeed : _animSpeedAttack;
        }
    }

    /// <summary>Seconds from the start of an attack to its hit.</summary>
    public float GetAttackTimmingTime() => Sum(m_UnitAnim.m_Attack, m_UnitAnim.m_AttackTimming - 1) * _animSpeedAttack;

    /// <summary>Seconds from a tap to its effect.</summary>
    public float GetTapEffectTime()
    {
        var time = 0f;
        if (m_UnitAnim.m_TapEffFrame < m_UnitAnim.m_Tap.Length)
        {
            for (var i = 0; i < m_UnitAnim.m_TapEffFrame; i++)
            {
                time += m_UnitAnim.m_Tap[i].m_SprTime * Hundredth;
            }
        }

        return time;
    }

    /// <param name="mode">An <see cref="eSkillMode"/>.</param>
    /// <param name="no">An <see cref="eSkillSE"/>.</param>
    public string GetSkillSE(int mode, int no) =>
        NameAt(mode, no, m_UnitAnim.m_SkillSE, m_UnitAnim.m_TapSkillSE, m_UnitAnim.m_DeadSkillSE);

    /// <inheritdoc cref="GetSkillSE"/>
    public string GetSkillLoopSE(int mode, int no) =>
        NameAt(mode, no, m_UnitAnim.m_SkillLoopSE, m_UnitAnim.m_TapSkillLoopSE, m_UnitAnim.m_DeadSkillLoopSE);

    /// <summary>Draws a random number, so all clients must call it at the same point.</summary>
    public string GetAppearanceSE() => Chance(unit.Context.Tuning.m_AppearanceSEPer) ? m_UnitAnim.m_AppearanceSE : "";

    /// <inheritdoc cref="GetAppearanceSE"/>
    public string GetAttackVoiceSE() => Chance(unit.Context.Tuning.m_AttackVoiceSEPer) ? m_UnitAnim.m_AttackVoiceSE : "";

    private bool Chance(float share) => share != 0 && unit.Context.Random.rand_f32() <= share;

    /// <summary>Playback speed of the steps.</summary>
    public float GetAnimSpeed_Move() => GetAnimSpeed_Move(unit.m_CurrentUnitParam.m_MoveSpeed, m_UnitAnim);

    /// <inheritdoc cref="GetAnimSpeed_Move()"/>
    public static float GetAnimSpeed_Move(float moveSpeed, M_UNIT_ANIM row) =>
        moveSpeed > 0 ? row.m_AnimSpeed_Move * (moveSpeed * Measure.OneGridSize / AnimMoveSpeedBase) : row.m_AnimSpeed_Move;

    /// <summary>Each half of the walking cycle is one step.</summary>
    private static float GetPointEasing(float rate)
    {
        var cycle = MathF.Floor(rate);
        var step = (rate - cycle) * 2;
        return step > 1
            ? cycle + 0.5f + BattleMath.easeInOutQuad(step - 1) * 0.5f
            : cycle + BattleMath.easeInOutQuad(step) * 0.5f;
    }

    private static float Sum(int[] frameTimes, int count)
    {
        var sum = 0f;
        for (var i = 0; i < count && i < frameTimes.Length; i++)
        {
            sum += frameTimes[i];
        }

        return sum * Hundredth;
    }

    private static string NameAt(int mode, int no, params ReadOnlySpan<string[]> names) =>
        (uint)mode < names.Length && (uint)no < names[mode].Length ? names[mode][no] : "";
}
