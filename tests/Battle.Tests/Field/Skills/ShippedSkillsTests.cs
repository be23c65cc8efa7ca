using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

/// <summary>Everything that the game's own tables name runs in a battle.</summary>
public sealed class ShippedSkillsTests
{
    private const int LongestSkill = 600;

    public static TheoryData<SkillType> Skills => new(M_SKILL_DATA_DICT.Instance.GetDictionary().Keys);

    [Theory]
    [MemberData(nameof(Skills))]
    public void Every_skill_acts_and_ends(SkillType type)
    {
        var battle = new TestBattle();
        var caster = TestBattle.Put(battle.Front, new Vec2(0, -1), TestBattle.Card(M_UNIT_PARAM_DICT.Instance.GetDictionary().Keys.Last()));
        var friend = TestBattle.Put(battle.Front, new Vec2(1, -1), row => row.m_MoveSpeed = 0);
        var target = TestBattle.Put(battle.Back, new Vec2(0, 1), row => row.m_MoveSpeed = 0);
        friend.m_HpNow = target.m_HpNow = 100;

        var skill = battle.Front.CreateSkill(type, caster, target.m_Pos, 3, seFlag: true);
        skill.SetGimmickInfo(caster, new GimmickInfo { Damage = 10, ReactionTime = 1, ReactionValue = 0.5f, DamageTiming = 1 });
        skill.m_IsFloorActive = true;
        skill.SetTarget(target, target.m_Pos, 20);
        battle.Tick(50);
        skill.DelLoopEffect();
        battle.Tick(LongestSkill);

        Assert.False(skill.IsAlive());
        AssertSound(battle);
    }

    private static void AssertSound(TestBattle battle)
    {
        foreach (var unit in battle.Context.Players.SelectMany(player => player.m_BattleUnitList))
        {
            Assert.True(float.IsFinite(unit.m_Pos.X + unit.m_Pos.Y + unit.m_HpNow), $"unit {unit.m_CurrentUnitParam.m_UnitID} at {unit.m_Pos}");
        }
    }
}
