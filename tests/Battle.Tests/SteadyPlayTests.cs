using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

public sealed class SteadyPlayTests
{
    [Fact]
    public void A_crowd_that_walks_and_pushes_allocates_nothing()
    {
        var battle = new TestBattle();
        for (var i = 0; i < 60; i++)
        {
            var isFront = i % 2 == 0;
            TestBattle.Put(
                isFront ? battle.Front : battle.Back,
                new Vec2(i % 10 * 0.4f - 2, isFront ? -2 : 2),
                row => (row.m_AttackType, row.m_AttackSearchRange, row.m_AttackRange, row.m_MoveSpeed) = (AttackType.ALL, 9, 0, 1));
        }

        // Long enough for every pool to reach its size.
        var lockstep = Start(battle);
        Run(lockstep, 3000);

        Assert.True(StopsAllocating(() => Run(lockstep, 100)));
    }

    [Fact]
    public void Auras_that_act_on_a_crowd_and_taps_that_wait_allocate_nothing()
    {
        var battle = new TestBattle();
        for (var i = 0; i < 40; i++)
        {
            var unit = TestBattle.Put(
                i % 2 == 0 ? battle.Front : battle.Back,
                new Vec2(i % 10 * 0.4f - 2, i % 2 == 0 ? -3 : 3),
                row => (row.m_MoveSpeed, row.m_AttackSearchRange, row.m_TapSkillType) = (0, 0, TapSkillType.TAP_SKILL_FIREBALL));
            unit.SetSpeedUpTime(100, 1.2f);
        }

        TestSkill.Cast(
            battle.FrontKing,
            Vec2.Zero,
            null,
            Vec2.Zero,
            range: 30,
            speed: 0,
            row =>
            {
                (row.m_AliveType, row.m_TargetTeam, row.m_ContinuationExec) = (nameof(AliveType.LOOP), nameof(eTeamType.ALL), true);
                row.m_ContinuationExecFunc = [TestSkill.Func(SkillExec.SetContinuationSpeedDown)];
            });

        var lockstep = Start(battle);
        Run(lockstep, 250);

        Assert.True(StopsAllocating(() => Run(lockstep, 100)));
        Assert.True(battle.Front.m_BattleUnitList[^1].m_StateContinuationSpeedDown.m_ExecFlag);
    }

    [Theory]
    [InlineData(SkillType.ATTACK_SWORD)]
    [InlineData(SkillType.ATTACK_BOW)]
    [InlineData(SkillType.ATTACK_DARK_RANGE)]
    public void Units_that_fight_allocate_nothing(SkillType attack)
    {
        var battle = new TestBattle();
        for (var i = 0; i < 40; i++)
        {
            TestBattle.Put(
                i % 2 == 0 ? battle.Front : battle.Back,
                new Vec2(i % 10 * 0.4f - 2, i % 2 == 0 ? -0.3f : 0.3f),
                row => (row.m_SkillType, row.m_HPMaster, row.m_AttackRange, row.m_SubSkillType, row.m_SkillReactionTime)
                    = (attack, 1000000, 4, SubSkillType.EF_SUBATTACK_SPEEDDOWN, 0.5f));
        }

        var lockstep = Start(battle);
        Run(lockstep, 1000);
        var hitPoints = battle.Back.m_BattleUnitList.Sum(unit => unit.m_HpNow);

        // Lists may still grow occasionally; without a leak there is eventually a run without allocations.
        Assert.True(StopsAllocating(() => Run(lockstep, 300)));
        Assert.True(battle.Back.m_BattleUnitList.Sum(unit => unit.m_HpNow) < hitPoints);
    }

    /// <summary>On a busy machine the compiler may allocate meanwhile, so the work is repeated a few times.</summary>
    private static bool StopsAllocating(Action work) => Enumerable.Range(0, 10).Any(_ => Allocated(work) == 0);

    private static long Allocated(Action work)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        work();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }

    private static SimpleSyncManager Start(TestBattle battle)
    {
        var manager = new SimpleSyncManager(battle.Context);
        manager.SyncStart();
        return manager;
    }

    private static void Run(SimpleSyncManager lockstep, int steps)
    {
        for (var i = 0; i < steps; i++)
        {
            lockstep.FixedUpdate();
        }
    }
}
