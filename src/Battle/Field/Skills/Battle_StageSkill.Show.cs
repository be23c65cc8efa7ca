using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>The effects and sounds of a skill.</summary>
public sealed partial class Battle_StageSkill
{
    /// <summary>The source of its sounds; null for a silent skill.</summary>
    private Battle_StageUnitAnim? _voice;

    private bool _hasLoop;

    /// <summary>Null if the skill has fewer managed effects.</summary>
    public EffectObjectInfo? GetEffect(int no) => no < m_Effect.Count ? m_Effect[no] : null;

    /// <summary>Stops its looping sound, or lets it play to its end.</summary>
    public void LoppSEAllStop()
    {
        if (_hasLoop)
        {
            _hasLoop = false;
            Context.Show.StopSkillLoop(this, m_SkillData.m_LoopSEStop);
        }
    }

    /// <summary>The first effect sets the skill's start position, whether or not it is visible.</summary>
    private void CreateStartEffects()
    {
        if (m_SkillData.m_StartEffect is [var first, ..])
        {
            SetPosition(GetSkillCreatePos(first, default, _startTargetPos));
            m_NowPos = m_Pos_Start;
        }

        foreach (var effect in m_SkillData.m_StartEffect)
        {
            CreateEffect(effect, default, _startTargetPos, isPlaced: effect.posset || effect.direct_pos, effect.manage);
            _aliveTime = MathF.Max(_aliveTime, EffectTiming.GetDamageTiming(effect.name));
        }
    }

    private void ShowStartHits()
    {
        if (m_SkillData.m_StartHitEffect.Length > 0)
        {
            foreach (var unit in GetUnitList())
            {
                ShowHit(m_SkillData.m_StartHitEffect, unit, isRepeated: false);
            }
        }
    }

    /// <param name="isRepeated">False for the first and last hits, whose effects play on without the skill, whatever their rows say.</param>
    private void ShowHit(EffectInfo[] effects, Battle_StageUnit unit, bool isRepeated)
    {
        foreach (var effect in effects)
        {
            if (!isRepeated || effect.continuationExec)
            {
                CreateEffect(effect, unit.GetPosBody(), unit.m_Pos, effect.posset, effect.manage && isRepeated);
            }
        }
    }

    private void CreateEffect(EffectInfo effect, Spot first, Spot second) =>
        CreateEffect(effect, first, second, effect.posset, effect.manage);

    /// <param name="isPlaced">Whether it is at the position that its row specifies; otherwise it is at its parent's centre.</param>
    private void CreateEffect(EffectInfo effect, Spot first, Spot second, bool isPlaced, bool isManaged)
    {
        var at = effect.continuationPos == EffectInfo.FollowsSkill ? m_NowPos
            : isPlaced ? GetSkillCreatePos(effect, first, second)
            : default;
        if (isManaged)
        {
            var managed = _spareEffects.TryPop(out var spare) ? spare : new EffectObjectInfo();
            managed.Begin(effect, at);
            m_Effect.Add(managed);
            Context.Show.SkillEffectAdded(this, managed);
        }
        else
        {
            Context.Show.CreateSkillEffect(this, effect, at);
        }
    }

    private Spot GetSkillCreatePos(EffectInfo effect, Spot first, Spot second)
    {
        Spot pos = effect.createpos_index switch
        {
            1 => _startTargetPos,
            2 => m_StageUnit.m_Pos,
            3 => m_StageUnit.GetPosBody(),
            4 => new Spot(Vec2.Zero, m_StageUnit.m_StageUnitAnimI.m_Ofs_Body),
            5 => m_Player.GetKing()?.m_Pos ?? Context.GetPost(m_Player.GetFieldSide(), eJobTitle.KING),
            6 => m_NowPos,
            7 or 8 => first,
            9 => second,
            10 => new Vec2(second.Ground.X, m_StageUnit.m_Pos.Y),
            _ => default(Spot)
        };
        return effect.height_offset ? pos with { Height = pos.Height + _targetHeight } : pos;
    }

    /// <summary>Effects of a stopped aura vanish immediately; others play their end.</summary>
    private void EndEffects()
    {
        foreach (var effect in m_Effect)
        {
            effect.m_IsEnding |= effect.m_Info.finish_stop && !_isLoopEnd;
        }
    }

    /// <summary>Whether an effect ends neither on its own nor with the skill.</summary>
    private bool HasLastingEffect()
    {
        foreach (var effect in m_Effect)
        {
            if (effect.m_Info is { finish_stop: false, oneshot: false })
            {
                return true;
            }
        }

        return false;
    }

    private void FadeEffects()
    {
        foreach (var effect in m_Effect)
        {
            effect.m_IsEnding = true;
        }
    }

    private void PlaySkillSE(eSkillSE moment)
    {
        if (_voice != null)
        {
            m_StageUnit.PlaySE(_voice.GetSkillSE((int)m_SkillData.m_eSkillMode, (int)moment));
        }
    }

    private void PlaySkillLoopSE(eSkillSE moment)
    {
        var name = _voice?.GetSkillLoopSE((int)m_SkillData.m_eSkillMode, (int)moment);
        if (!string.IsNullOrEmpty(name))
        {
            _hasLoop = true;
            Context.Show.StartSkillLoop(this, name);
        }
    }
}
