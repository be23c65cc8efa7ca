using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>A trap or force of nature on the battlefield, or a special rule of a story battle.</summary>
public abstract class GimmickData(BattleContext context, GimmickInfo info)
{
    /// <summary>Seconds left in the current step.</summary>
    protected float m_TimingCounter = -1;

    /// <summary>Whether it has shown its warning, or the wind has blown, at least once.</summary>
    public bool IsFirstExec { get; protected set; }

    /// <summary>Volume of its looping sound, from 0 to 1.</summary>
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

    /// <summary>Advances by one tick.</summary>
    public void exec()
    {
        m_TimingCounter -= Measure.FixedDeltaTime;
        Step();
    }

    protected abstract void Step();

    /// <param name="spread">Upper limit of the random time added.</param>
    protected float TimeOf(float seconds, float spread) => seconds + context.Random.rand_f32() * spread;

    protected float StandByTime() => TimeOf(info.StandByTimming, info.StandByTimmingRand);

    /// <summary>Creates a skill of the stage; null if the owner has neither a king nor a boss left.</summary>
    protected static Battle_StageSkill? CreateSkill(Battle_PlayerTeam owner, SkillType type, Vec2 pos, float range)
    {
        var player = owner.m_PlayerList[0];
        return player.GetKingOrBoss() is { } caster ? player.CreateSkill(type, caster, pos, range, seFlag: false) : null;
    }

    /// <summary>The same for a damaging skill, which takes its strength from the stage.</summary>
    protected Battle_StageSkill? CreateHarm(SkillType type, Vec2 pos)
    {
        var skill = CreateSkill(context.BackTeam, type, pos, info.Range);
        skill?.SetGimmickInfo(skill.m_StageUnit, info);
        return skill;
    }

    protected void PlaySE(eBTSEID id) => context.Show.PlaySE(id.ToString());
}
