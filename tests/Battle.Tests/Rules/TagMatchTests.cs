using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

/// <summary>Two players fight a boss together.</summary>
public sealed class TagMatchTests
{
    private const int TwoMinutes = 120 * 30;

    private readonly BattleContext _context = new(new BattleSettings { PlayersPerTeam = 2, TagMatch = new M_TAG_MATCH_DATA() })
    {
        LocalPlayerNo = 0
    };

    private readonly Battle_StageUnit _boss;

    public TagMatchTests()
    {
        for (var i = 0; i < 4; i++)
        {
            _context.AddPlayer(i < 2 ? eGameMode.HUMAN : eGameMode.CPU);
        }

        foreach (var player in _context.FrontTeam.m_PlayerList)
        {
            player.AddEntryUnits([TestBattle.Card(1)]);
            player.PutMainUnits([eJobTitle.KING], 0);
        }

        var bosses = _context.BackTeam.GetTeamLeader();
        bosses.PutBoss(0, new BossInfo { ID = 20000048, Y = 3.6f });
        bosses.m_AIStop = true;
        _boss = bosses.GetKing();
        _context.BattleStart();
    }

    [Theory]
    [InlineData(0)]
    [InlineData(TwoMinutes + 30)]
    public void A_boss_attacks_nearby_units_until_the_end(int ticksBefore)
    {
        Tick(ticksBefore);
        var visitor = TestBattle.Put(_context.Players[1], _boss.m_Pos - new Vec2(0, 0.8f), row => row.m_MoveSpeed = 0);
        _context.LocalPlayerNo = 1;
        Tick(150);

        Assert.True(visitor.m_HpNow < visitor.m_HpMax);
    }

    [Fact]
    public void Only_the_first_remaining_human_can_kill_the_boss()
    {
        var (first, second) = (_context.Players[0], _context.Players[1]);
        var kill = new SyncCommand { m_Command = eSyncCommand.UNIT_DEL, m_Flg = true, m_Data = [_boss.m_UniqNo, true] };

        second.RunCommands([kill]);
        Assert.False(_boss.IsFalling);
        first.m_PlayerType = eGameMode.CPU;
        first.RunCommands([kill]);
        Assert.False(_boss.IsFalling);
        second.RunCommands([kill]);
        Tick(2);
        Assert.Equal(eFieldSide.FRONT, _context.m_WinnerPlayerSide);
    }

    [Fact]
    public void Units_walk_to_the_next_boss_when_one_has_fallen()
    {
        var bosses = _context.BackTeam.GetTeamLeader();
        bosses.PutBoss(1, new BossInfo { ID = 10000035, Y = 3.6f });
        var next = bosses.m_BattleUnitList[^1];
        var unit = TestBattle.Put(_context.Players[0], Vec2.Zero);
        _boss.Kill();
        Tick(60);

        Assert.Equal(next, unit.GetTargetUnit());
    }

    private void Tick(int count)
    {
        for (var i = 0; i < count; i++)
        {
            List<SyncCommand>[] inputs = [.. _context.Players.Select(player => player.m_SyncPlayer.m_CommandList.ToList())];
            _context.Players.ForEach(player => player.m_SyncPlayer.m_CommandList.Clear());
            _context.Tick(inputs);
        }
    }
}
