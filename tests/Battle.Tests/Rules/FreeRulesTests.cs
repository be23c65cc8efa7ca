using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

/// <summary>Rules that no battle of the game uses so far.</summary>
public sealed class FreeRulesTests
{
    private readonly TestBattle _battle = new(new BattleSettings { BattleType = eBattleType.ARENA });

    [Fact]
    public void A_leader_can_clear_its_half_of_opponents()
    {
        var units = new[] { 1f, -1 }.Select(y => TestBattle.Put(_battle.Back, new Vec2(0, y), row => row.m_MoveSpeed = 0)).ToArray();
        _battle.Tick(5);
        _battle.FrontKing.StageUnitDeath();
        _battle.CarryOut(2);
        Assert.Equal([false, true], units.Select(unit => unit.IsFalling));
    }

    [Fact]
    public void Action_power_can_come_back_twice_as_fast_for_a_time()
    {
        var usual = Gain();
        _battle.Front.m_BoostTimer = 5 * Measure.FixedDeltaTime;
        Assert.Equal(usual * 1.5f, Gain(), 0.001f);

        float Gain()
        {
            _battle.Front.m_ActionPower = 0;
            _battle.Tick(10);
            return _battle.Front.m_ActionPower;
        }
    }

    [Fact]
    public void A_revived_boss_no_longer_counts_as_fallen()
    {
        foreach (var title in (eJobTitle[])[eJobTitle.KING, eJobTitle.BOSS1, eJobTitle.BOSS2])
        {
            _battle.Back.SetLastAttackUnit(title, _battle.BackKing, null, 0);
        }

        var fallen = new List<int>();
        for (var i = 0; i < 4; i++)
        {
            fallen.Add(_battle.Back.m_LastAttackUnitID.Count(unitID => unitID != 0));
            _battle.Back.UpdateStoryCountBossRevival();
        }

        Assert.Equal([3, 2, 1, 1], fallen);
    }

    /// <summary>The front's king has lost hit points.</summary>
    [Theory]
    [InlineData(eFieldSide.NUM, 0, "2 3")]
    [InlineData(eFieldSide.BACK, 0, "2 3 5")]
    [InlineData(eFieldSide.BACK, 1, "2 3 4")]
    public void The_computers_last_stamp_depends_on_the_battle(eFieldSide winner, int player, string expected)
    {
        var talk = new Talk();
        var battle = new TestBattle(new BattleSettings { BattleType = eBattleType.ARENA }, talk);
        battle.Context.HasChatStamps = true;
        battle.Context.Players[player].AIInit(new(1));
        battle.FrontKing.m_HpNow = 1;
        for (var i = 0; i < 1000; i++)
        {
            battle.Context.Players[player].AIExecEndMessage(winner);
        }

        Assert.Equal(expected, string.Join(' ', talk.Stamps));
    }

    private sealed class Talk : IBattleShow
    {
        public SortedSet<int> Stamps { get; } = [];

        void IBattleShow.PushChatStamp(Battle_Player player, int stampNo) => Stamps.Add(stampNo);
    }
}
