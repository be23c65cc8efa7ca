using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

public sealed class StorySpeechTests
{
    private readonly TestBattle _battle = new();

    [Fact]
    public void The_first_line_waits_three_seconds_and_has_pages()
    {
        var speech = Make(new Serif { TYPE_NAME = "START", UnitID = 1, STRING = ["Halt!", "Please."] });
        _battle.Tick(89);
        Assert.False(speech.Listen());
        _battle.Tick();
        Assert.True(speech.Listen());
        Assert.Equal((_battle.FrontKing, "Halt!"), (speech.Speaker, speech.Page));
        Assert.True(speech.TurnPage());
        Assert.Equal("Please.", speech.Page);
        Assert.False(speech.TurnPage());
        Assert.False(speech.Listen());
    }

    [Fact]
    public void Lines_can_follow_others_and_simultaneous_ones_are_all_said()
    {
        var speech = Make(
            new Serif { TYPE_NAME = "TIME_COUNT", TIME = 1, LABEL = "a", STRING = [] },
            new Serif { TYPE_NAME = "LABEL_END", TARGET_LABEL = "a", STRING = ["first"] },
            new Serif { TYPE_NAME = "LABEL_END", TARGET_LABEL = "a", STRING = ["second"] });
        Assert.False(speech.Listen());
        _battle.Tick(30);
        Assert.Equal(["second", "first"], Hear(speech));
    }

    [Fact]
    public void A_unit_with_last_words_dies_after_them()
    {
        var foe = TestBattle.Put(_battle.Back, new Vec2(0, 2));
        var line = new Serif { TYPE_NAME = "TARGET_DEAD", SIDE_NAME = "BACK", UnitID = 900001, TARGET_SIDE_NAME = "BACK", TargetUnitID = 900001 };
        var speech = Make(line);
        foe.SetForceDamage(10000, HitFlags.Ordinary, force: true);
        _battle.Tick(100);
        Assert.Equal(Battle_StageUnit.eState.DEATH_ANIM_SERIF, foe.m_State);

        Assert.True(speech.Listen());
        Assert.Equal(foe, speech.Speaker);
        speech.TurnPage();
        _battle.Tick(100);
        Assert.DoesNotContain(foe, _battle.Back.m_BattleUnitList);
    }

    /// <summary>Several bosses may match a line. Units that aren't bosses have number 0, too, and more of them may come.</summary>
    [Theory]
    [InlineData(0, "TARGET_DEAD")]
    [InlineData(-1, "BOSS_DEAD")]
    [InlineData(-1, "TARGET_DEAD", "BOSS_DEAD")]
    public void Every_boss_can_die_whoever_has_the_last_words(int bossNo, params string[] triggers)
    {
        for (var i = 0; i < 3; i++)
        {
            _battle.Back.PutBoss(i, new BossInfo { ID = GameTables.CalledUnit, Y = 2 + i });
        }

        var bosses = _battle.Back.m_BattleUnitList.FindAll(unit => unit.IsBoss);
        var speech = Make([.. triggers.Select(trigger => new Serif
        {
            TYPE_NAME = trigger, TARGET_SIDE_NAME = "BACK", TargetBossNo = bossNo, TargetUnitID = bossNo == 0 ? -1 : GameTables.CalledUnit
        })]);
        TestBattle.Put(_battle.Back, new Vec2(2, 4));
        var said = 0;
        foreach (var boss in bosses)
        {
            boss.Kill();
            _battle.Tick(100);
            said += Hear(speech).Count;
            _battle.Tick(100);
            Assert.DoesNotContain(boss, _battle.Back.m_BattleUnitList);
        }

        Assert.Equal(triggers.Length, said);
    }

    [Theory]
    [InlineData(0.5f, false)]
    [InlineData(0.2f, true)]
    public void A_line_is_said_at_low_health(float left, bool isSaid)
    {
        var speech = Make(new Serif { TYPE_NAME = "TARGET_HP", TARGET_SIDE_NAME = "BACK", TargetUnitID = 1, PER = 0.5f });
        _battle.BackKing.m_HpNow = (int)(_battle.BackKing.m_HpMax * left);
        Assert.Equal(isSaid, speech.Listen());
    }

    [Fact]
    public void Each_battle_says_its_lines_again()
    {
        var line = new Serif { TYPE_NAME = "TIME" };
        Assert.Single(Hear(Make(line)));
        Assert.Single(Hear(Make(line)));
    }

    private static List<string> Hear(StorySpeech speech)
    {
        var heard = new List<string>();
        while (speech.Listen())
        {
            heard.Add(speech.Page);
            speech.TurnPage();
        }

        return heard;
    }

    private StorySpeech Make(params Serif[] lines)
    {
        Array.ForEach(lines, line => line.Setup());
        return new(_battle.Context, lines);
    }
}
