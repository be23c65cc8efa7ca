using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>A trap or a power of nature at work, or a rule of its own that a story battle has.</summary>
public abstract class GimmickData(BattleContext context, GimmickInfo info)
{
    /// <summary>Seconds left in the current step.</summary>
    protected float m_TimingCounter = -1;

    /// <summary>It has warned of itself, or blown, at least once.</summary>
    public bool IsFirstExec { get; protected set; }

    /// <summary>How loud its looping sound is, from 0 to 1.</summary>
    public float m_Volume { get; protected set; } = 1;

    protected BattleContext Context => context;

    protected GimmickInfo Info => info;

    public static GimmickData Create(BattleContext context, GimmickInfo info) =>
        info.GimmickType switch
        {
            eGimmickType.FLOOR_DAMAGE => new FloorGimmick(context, info),
            eGimmickType.IRON_BALL when info.POS.Length > 0 => new IronBallGimmick(context, info),
            eGimmickType.WIND => new WindGimmick(context, info),
            _ => new KingGimmick(context, info)
        };

    /// <summary>One tick.</summary>
    public void exec()
    {
        m_TimingCounter -= Measure.FixedDeltaTime;
        Step();
    }

    protected abstract void Step();

    /// <param name="spread">A random part up to this is added.</param>
    protected float TimeOf(float seconds, float spread) => seconds + context.Random.rand_f32() * spread;

    protected float StandByTime() => TimeOf(info.StandByTimming, info.StandByTimmingRand);

    /// <summary>A skill of the stage itself; null when its owner has neither king nor boss left.</summary>
    protected static Battle_StageSkill CreateSkill(Battle_PlayerTeam owner, SkillType type, Vec2 pos, float range)
    {
        var player = owner.GetTeamLeader();
        return player.GetKingOrBoss() is { } caster ? player.CreateSkill(type, caster, pos, range, seFlag: false) : null;
    }

    /// <summary>The same for one that harms: it takes its strength from the stage.</summary>
    protected Battle_StageSkill CreateHarm(SkillType type, Vec2 pos)
    {
        var skill = CreateSkill(context.BackTeam, type, pos, info.Range);
        skill?.SetGimmickInfo(skill.m_StageUnit, info);
        return skill;
    }

    protected void PlaySE(eBTSEID id) => context.Show.PlaySE(id.ToString());
}
