using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

public sealed class SkillSelectionTests
{
    private readonly TestBattle _battle = new();
    private readonly Dictionary<string, Battle_StageUnit> _units;

    public SkillSelectionTests()
    {
        _units = new Dictionary<string, Battle_StageUnit>
        {
            ["caster"] = Put(_battle.Front, 0, 0),
            ["friend"] = Put(_battle.Front, 0.5f, 0),
            ["healer"] = Put(_battle.Front, -0.5f, 0, row => row.m_UnitID = 3),
            ["enemy"] = Put(_battle.Back, 0, 0.8f),
            ["flyer"] = Put(_battle.Back, 0.5f, 0.8f, row => row.m_MoveType = MoveType.SKY),
            ["guard"] = Put(_battle.Back, -0.5f, 0.8f, row => row.m_UnitID = 5),
            ["distant"] = Put(_battle.Back, 0, 3)
        };
        _battle.Tick();
    }

    [Theory]
    [InlineData(eTeamType.OPPONENT, eTargetType.NONE, eOmitType.NONE, eUnitSelectType.RANGE, "enemy flyer guard")]
    [InlineData(eTeamType.OPPONENT, eTargetType.NONE, eOmitType.OMIT_KING, eUnitSelectType.NONE, "enemy flyer guard distant")]
    [InlineData(eTeamType.OPPONENT, eTargetType.LAND, eOmitType.OMIT_SPECIAL, eUnitSelectType.RANGE, "enemy")]
    [InlineData(eTeamType.OPPONENT, eTargetType.SKY, eOmitType.NONE, eUnitSelectType.RANGE, "flyer")]
    [InlineData(eTeamType.OPPONENT, eTargetType.MASTER, eOmitType.NONE, eUnitSelectType.RANGE, "enemy guard")]
    [InlineData(eTeamType.OPPONENT, eTargetType.NONE, eOmitType.OMIT_DEFAULT_UNIT, eUnitSelectType.RANGE, "guard")]
    [InlineData(eTeamType.OPPONENT, eTargetType.NONE, eOmitType.NONE, eUnitSelectType.TARGET, "distant")]
    [InlineData(eTeamType.OPPONENT, eTargetType.NONE, eOmitType.NONE, eUnitSelectType.RANGE_NEAR, "enemy")]
    [InlineData(eTeamType.OPPONENT, eTargetType.NONE, eOmitType.NONE, eUnitSelectType.UNSELECT, "")]
    [InlineData(eTeamType.MY, eTargetType.NONE, eOmitType.OMIT_MY, eUnitSelectType.RANGE, "friend healer")]
    [InlineData(eTeamType.MY, eTargetType.NONE, eOmitType.OMIT_SPECIAL_AND_MY, eUnitSelectType.RANGE, "friend")]
    [InlineData(eTeamType.ALL, eTargetType.LAND, eOmitType.OMIT_SPECIAL, eUnitSelectType.RANGE, "caster friend enemy")]
    public void A_skill_selects_targets_by_its_row(
        eTeamType team, eTargetType target, eOmitType omit, eUnitSelectType select, string chosen) =>
        Assert.Equal(chosen, Strike(team, target, omit, select));

    [Theory]
    [InlineData(eTeamType.OPPONENT, "caster friend healer")]
    [InlineData(eTeamType.MY, "caster enemy flyer guard")]
    [InlineData(eTeamType.ALL, "caster enemy flyer guard")]
    public void Confusion_swaps_friends_and_enemies(eTeamType team, string chosen)
    {
        _units["caster"].m_ConfusionTime = 5;

        Assert.Equal(chosen, Strike(team, eTargetType.NONE, eOmitType.NONE, eUnitSelectType.RANGE));
    }

    [Fact]
    public void A_lasting_skill_hits_again_after_its_interval()
    {
        var enemy = _units["enemy"];
        var skill = Cast(
            eUnitSelectType.RANGE_FIRST_TIME,
            row =>
            {
                (row.m_AliveTimeType, row.m_AliveTime, row.m_Interval) = (1, 10, 0.5f);
                (row.m_ContinuationExec, row.m_ContinuationExecFunc) = (true, [TestSkill.Func(SkillExec.Damage)]);
            });

        _battle.CarryOut(15);
        Assert.Equal(50, enemy.m_HpMax - enemy.m_HpNow);
        _battle.Tick(16);
        Assert.Equal(100, enemy.m_HpMax - enemy.m_HpNow);
        skill.SetSkillEnd();
    }

    /// <summary>Names of the units that lose hit points, in the order above.</summary>
    private string Strike(eTeamType team, eTargetType target, eOmitType omit, eUnitSelectType select)
    {
        Cast(
            select,
            row => (row.m_TargetTeam, row.m_TargetType, row.m_OmitType) = (team.ToString(), target.ToString(), omit.ToString()));
        _battle.CarryOut(3);
        return string.Join(' ', _units.Where(pair => pair.Value.m_HpNow < pair.Value.m_HpMax).Select(pair => pair.Key));
    }

    private Battle_StageSkill Cast(eUnitSelectType select, Action<M_SKILL_DATA> change)
    {
        var center = new Vec2(0, 0.4f);
        return TestSkill.Cast(
            _units["caster"],
            center,
            _units["distant"],
            center,
            range: 2,
            speed: 0,
            row =>
            {
                row.m_SelectType = select.ToString();
                change(row);
            });
    }

    /// <summary>Puts a unit that stands still and deals no damage.</summary>
    private static Battle_StageUnit Put(Battle_Player player, float x, float y, Action<M_UNIT_PARAM> change = null) =>
        TestBattle.Put(
            player,
            new Vec2(x, y),
            row =>
            {
                (row.m_MoveWaitTime, row.m_AttackType, row.m_HPMaster) = (60, AttackType.GROUND, 1000);
                change?.Invoke(row);
            });
}
