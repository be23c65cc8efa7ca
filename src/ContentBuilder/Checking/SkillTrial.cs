using Quillmoor.Battle;
using Quillmoor.Records;

namespace Quillmoor.ContentBuilder;

/// <summary>
/// Lets a unit fight, use its tap skill and die once, and records which of its skills have no table row. In a battle such skills would
/// silently fly from the middle of the field and do nothing.
/// </summary>
internal sealed class SkillTrial : IBattleShow
{
    private const int TicksToFight = 90;
    private const int TicksToTap = 120;
    private const int TicksToFall = 45;

    private readonly HashSet<SkillType> _unknown = [];

    private SkillTrial()
    {
    }

    public static IReadOnlyCollection<SkillType> FindUnknownSkills(M_UNIT_PARAM unit, M_UNIT_PARAM king)
    {
        var trial = new SkillTrial();
        var context = new BattleContext(new BattleSettings(), trial);
        Battle_Player[] players = [context.AddPlayer(eGameMode.CPU), context.AddPlayer(eGameMode.CPU)];
        foreach (var player in players)
        {
            player.CmdAddStageUnit(Card(king), context.GetPost(player.GetFieldSide(), eJobTitle.KING));
        }

        var tried = players[0].CmdAddStageUnit(Card(unit), new Vec2(0, -0.3f));
        players[0].CmdAddStageUnit(Card(unit), new Vec2(0.5f, -0.5f));
        players[1].CmdAddStageUnit(Card(unit), new Vec2(0, 0.3f));
        context.BattleStart();
        var lockstep = new SimpleSyncManager(context);
        lockstep.SyncStart();

        Run(lockstep, TicksToFight);
        players[0].SyncUnitClick(TapType.TAP_SKILL, tried.m_UniqNo);
        Run(lockstep, TicksToTap);
        tried.Kill();
        Run(lockstep, TicksToFall);
        return trial._unknown;
    }

    void IBattleShow.SkillAdded(Battle_StageSkill skill)
    {
        if (!M_SKILL_DATA_DICT.Instance.IsID(skill.m_SkillType))
        {
            _unknown.Add(skill.m_SkillType);
        }
    }

    private static UNIT_INFO Card(M_UNIT_PARAM row)
    {
        var card = new UNIT_INFO();
        card.SetDataParam(new T_UNIT_DATA { m_UnitID = row.m_UnitID, m_ClassID = row.m_ClassID }, row);
        return card;
    }

    private static void Run(SimpleSyncManager lockstep, int ticks)
    {
        for (var tick = 0; tick < ticks; tick++)
        {
            lockstep.FixedUpdate();
        }
    }
}
