using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;
using Quillmoor.Workbench;

namespace Quillmoor.Game.Tests;

/// <summary>Figures show the state of their units.</summary>
public sealed class FigureTests : OfflineGameTests
{
    private readonly Battle_StageUnit _walker;
    private readonly StageUnitView _figure;

    public FigureTests()
    {
        AppManager.GameData.Battle = new ChosenBattle(PracticeBattle.Make());
        _game.Open(nameof(AppManager.eScene.Battle));
        Until(() => Scene.m_State == Scene_Battle.eState.MAIN);
        _walker = Scene.m_MyPlayer.CmdAddStageUnit(AppManager.GameData.MakeUnitInfo(10), new Vec2(0, -3));
        _figure = Scene.m_UnitViews.Find(_walker);
        Until(() => _walker.m_State == Battle_StageUnit.eState.MOVE);
    }

    public static TheoryData<Action<Battle_StageUnit>> StatusesThatHoldUp => new(
        unit => unit.SetStoneTime(5), unit => unit.SetSleepTime(5), unit => unit.SetParalysisTime(5), unit => unit.SetStunTime(5));

    private static Scene_Battle Scene => Scene_Battle.Instance;

    [Theory]
    [InlineData(false, 1, 5, 16)]
    [InlineData(false, 4, 18, 30)]
    [InlineData(true, 1, 0, 0)]
    public void Animations_follow_the_battles_speed(bool isPaused, float speed, int leastSteps, int mostSteps)
    {
        Scene.m_SimpleSyncManager.SetGameSpeed(speed);
        if (isPaused)
        {
            Scene.m_SimpleSyncManager.PauseSync();
        }

        _game.Frames(5);
        Assert.InRange(CountSteps(), leastSteps, mostSteps);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(0.4f)]
    [InlineData(0.2f)]
    public void A_petrified_leader_is_grey_however_hurt(float health)
    {
        var healer = Scene.m_MyPlayer.m_BattleUnitList.Find(unit => unit.IsHealer);
        healer.m_HpNow = (int)(healer.m_HpMax * health);
        Run(0.5);
        healer.SetStoneTime(5);
        Run(0.5);
        Assert.True(Scene.m_UnitViews.Find(healer).m_SprChara.Grey > 0.5f);
    }

    [Theory]
    [InlineData(ColorAnim.DAMAGE)]
    [InlineData(ColorAnim.DAMAGE_KING)]
    public void A_figure_answers_a_tap_at_once_while_hits_rain_on_it(ColorAnim hit)
    {
        _figure.SetColorAnim(hit);
        _game.Frames(3);
        _figure.SetColorAnim(ColorAnim.TAP_START);
        _figure.SetColorAnim(hit);
        _game.Frames(1);

        Assert.Equal("tapped", _figure.m_Animator.State().Name);
    }

    [Theory]
    [MemberData(nameof(StatusesThatHoldUp))]
    public void A_unit_that_a_status_holds_up_stands_still(Action<Battle_StageUnit> holdUp)
    {
        _game.Frames(30);
        holdUp(_walker);
        _game.Frames(1);
        Assert.Equal(0, CountSteps());
    }

    /// <summary>It also is a draw when both kings fall at once, but then everybody sees them fall.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_draw_by_time_freezes_everybody(bool isTimeUp)
    {
        if (isTimeUp)
        {
            Scene.Context.JudgeTimeUp();
        }
        else
        {
            Scene.Context.SetResultWinner(eFieldSide.FRONT);
            Scene.Context.SetResultWinner(eFieldSide.BACK);
        }

        _game.Frames(2);
        Assert.Equal(eFieldSide.NUM, Scene.Context.m_WinnerPlayerSide);
        Assert.Equal(isTimeUp, CountSteps() == 0);
    }

    [Fact]
    public void Lasting_sounds_of_the_field_are_silent_in_a_pause()
    {
        Scene.m_Sounds.StartLoop(_walker, default, nameof(eBTSEID.SE_BT_skill_2));
        var sound = Scene.m_Sounds.Node.AllBelow<SoundPlayer>().Last();
        foreach (var (isPaused, volume) in new[] { (true, 0f), (false, 1) })
        {
            if (isPaused)
            {
                Scene.m_SimpleSyncManager.PauseSync();
            }
            else
            {
                Scene.m_SimpleSyncManager.RunSync();
            }

            _game.Frames(10);
            Assert.Equal((true, volume), (sound.IsPlaying, sound.Volume));
        }
    }

    [Fact]
    public void A_vanishing_unit_is_hidden_quickly()
    {
        _walker.Vanish();
        _game.Frames(7);

        Assert.True(_walker.IsAlive());
        Assert.False(_figure.Node.Active);
    }

    /// <summary>A knock-back can throw it out. The hole then begins anew with it.</summary>
    [Fact]
    public void A_unit_in_a_black_hole_only_shrinks_until_it_is_gone()
    {
        (_walker.m_StartPos, _walker.m_TargetPos) = (_walker.m_Pos, _walker.m_Pos);
        _walker.SetState(Battle_StageUnit.eState.BLACKHOLE);
        Until(() => _figure.Node.LocalScale.X < 0.5f);
        _walker.SetState(Battle_StageUnit.eState.MOVE);
        _walker.SetState(Battle_StageUnit.eState.BLACKHOLE);
        _game.Frames(2);
        Assert.InRange(_figure.Node.LocalScale.X, 0.9f, 1);

        for (var size = 1f; _figure.Node.Active; size = _figure.Node.LocalScale.X)
        {
            _game.Frames(1);
            Assert.InRange(_figure.Node.LocalScale.X, 0, size);
        }
    }

    [Fact]
    public void A_unit_without_a_figure_stands_as_its_icon_on_the_ground()
    {
        var card = AppManager.GameData.MakeUnitInfo(10);
        card.ParamCalc.m_UnitID = 9999;
        var picture = Scene.m_UnitViews.Find(Scene.m_MyPlayer.CmdAddStageUnit(card, new Vec2(1, -3))).m_SprChara;
        _game.Frames(2);

        Assert.Equal(0.45f * SheetFrames.HeightOf(picture.Sprite), picture.Node.LocalPosition.Y, 0.01f);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void A_unit_without_frames_for_walking_keeps_its_height(float height)
    {
        var card = AppManager.GameData.MakeUnitInfo(10);
        card.ParamCalc.m_UnitID = 9999;
        var unit = Scene.m_MyPlayer.CmdAddStageUnit(card, new Vec2(1, -3));
        var row = unit.m_StageUnitAnimI.m_UnitAnim;
        (row.m_Walk, row.m_WalkOffset, row.m_FloatingHeight) = ([], [], height);
        _game.Frames(2);

        Assert.Equal(height, Scene.m_UnitViews.Find(unit).m_SprCharaSize.LocalPosition.Y);
    }

    [Fact]
    public void A_targeted_unit_keeps_the_ring_of_its_side()
    {
        _walker.SetColorAnim(ColorAnim.HEAL_TARGET_ON);
        _game.Frames(10);
        _walker.SetColorAnim(ColorAnim.HEAL_TARGET_OFF);
        _game.Frames(10);

        Assert.Equal(_figure.m_OwnRing, _figure.m_SideRing.Tint);
    }

    [Fact]
    public void A_unit_flinches_with_the_blow_and_loses_hit_points_later()
    {
        _walker.SetDamage(1, HitFlags.Ordinary, _walker, 0);
        _game.Frames(1);

        Assert.True(_figure.m_SprChara.Flash.A > 0.3f);
        Assert.Equal(_walker.m_HpMax, _walker.m_HpNow);
        Until(() => _walker.m_HpNow < _walker.m_HpMax);
    }

    [Fact]
    public void A_hit_on_the_players_own_king_has_a_sound_of_its_own()
    {
        foreach (var player in Scene.Context.Players.OrderBy(player => player == Scene.m_MyPlayer))
        {
            var king = player.GetKing();
            king.SetDamage(1, HitFlags.Ordinary, king, 0);
            Assert.Equal(
                player == Scene.m_MyPlayer, Scene.m_Sounds.Node.Children.Any(sound => sound.Name.StartsWith("SE_BT_king_hurt")));
        }
    }

    /// <summary>Otherwise it would stand there again until it is removed.</summary>
    [Fact]
    public void A_unit_that_is_hit_as_it_falls_crumbles_all_the_same()
    {
        _walker.SetColorAnim(ColorAnim.DAMAGE);
        _walker.SetColorAnim(ColorAnim.DEAD);
        _game.Frames(5);
        _walker.SetColorAnim(ColorAnim.DAMAGE);
        _game.Frames(18);

        Assert.InRange(_figure.m_SprChara.Dissolve, 0.3f, 1);
    }

    [Fact]
    public void Healers_and_guards_stand_on_pedestals_that_say_what_the_opposing_ones_are()
    {
        foreach (var unit in Scene.Context.Players.SelectMany(player => player.m_BattleUnitList))
        {
            var figure = Scene.m_UnitViews.Find(unit);
            var sign = figure.m_GaugeEnemy;
            Assert.Equal(unit.IsHealer || unit.IsGuard, figure.m_Pedestal.Node.Active);
            Assert.Equal(figure.m_Pedestal.Node.Active && !figure.IsOwnSide, sign.Node.ActiveInTree);
            Assert.Equal(sign.m_sprite[unit.IsHealer ? 2 : 1], sign.Node.Get<Picture>().Sprite);
        }
    }

    [Fact]
    public void A_unit_in_a_black_hole_shrinks()
    {
        (_walker.m_StartPos, _walker.m_TargetPos) = (_walker.m_Pos, _walker.m_Pos);
        _walker.SetState(Battle_StageUnit.eState.BLACKHOLE);
        Until(() => _walker.m_AnimScale < 1);

        Assert.InRange(_figure.Node.LocalScale.X, 0.2f, 0.35f);
    }

    /// <summary>Of the figure, within a second.</summary>
    private int CountSteps()
    {
        var steps = 0;
        for (var frame = 0; frame < 30; frame++)
        {
            var shown = _figure.m_SprChara.Sprite;
            _game.Frames(1);
            steps += shown == _figure.m_SprChara.Sprite ? 0 : 1;
        }

        return steps;
    }
}
