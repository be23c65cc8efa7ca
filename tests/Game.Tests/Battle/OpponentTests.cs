using Quillmoor.Battle;
using Quillmoor.Records;
using Quillmoor.Workbench;

namespace Quillmoor.Game.Tests;

/// <summary>The player's opponents, and what the player is told about them.</summary>
public sealed class OpponentTests : OfflineGameTests
{
    private const int Wings = 30;
    private const int Tower = 22;
    private const int King = 1;

    [Fact]
    public void Partners_start_with_only_their_kings_side_by_side()
    {
        var plan = Plan("FREE_MULTI");
        var context = BattleBuilder.Build(plan, new StageLayout([], []), show: null);
        BattleBuilder.PutFirstUnits(context, plan);

        Assert.All(context.Players, player => Assert.True(Assert.Single(player.m_BattleUnitList).IsKing));
        Assert.Equal([-1.8f, 1.8f, 1.8f, -1.8f], context.Players.Select(player => player.m_BattleUnitList[0].m_Pos.X));
    }

    /// <summary>Guards of a longer first chapter would stand in the wall.</summary>
    [Theory]
    [InlineData(4, -1, 1)]
    [InlineData(5, -1, 0)]
    [InlineData(6, 0, 0)]
    public void Kings_stand_aside_only_in_the_first_episodes(int episode, float own, float other)
    {
        var plan = Plan("PRACTICE") with { StoryChapter = 1, StoryEpisode = episode };
        var context = BattleBuilder.Build(plan, new StageLayout([], []), show: null);
        BattleBuilder.PutFirstUnits(context, plan);

        Assert.Equal([own, other], context.Players.Select(player => player.GetKing()!.m_Pos.X));
    }

    /// <summary>Archers beat flyers and lose to fighters; see M_COMPATIBILITY_FEATURE.</summary>
    [Theory]
    [InlineData(FeatureType.LONG_RANGE, AttackType.ALL, Wings, eAdvantage.DISADVANT_1)]
    [InlineData(FeatureType.SHORT_RANGE, AttackType.ALL, Wings, eAdvantage.NONE)]
    [InlineData(FeatureType.SHORT_RANGE, AttackType.GROUND, Wings, eAdvantage.UNABLE)]
    [InlineData(FeatureType.SHORT_RANGE, AttackType.GROUND, Tower, eAdvantage.ADVANT_1)]
    [InlineData(FeatureType.SHORT_RANGE, AttackType.KING, Tower, eAdvantage.ADVANT_1)]
    [InlineData(FeatureType.LONG_RANGE, AttackType.KING, Wings, eAdvantage.UNABLE)]
    [InlineData(FeatureType.LONG_RANGE, AttackType.KING, King, eAdvantage.NONE)]
    public void A_chosen_card_is_judged_against_each_opposing_unit(FeatureType feature, AttackType reach, int opponent, eAdvantage expected)
    {
        var context = BattleBuilder.Build(Plan("PRACTICE"), new StageLayout([], []), show: null);
        var info = new UNIT_INFO();
        info.SetDataParam(new T_UNIT_DATA { m_UnitID = opponent });
        var unit = context.Players[1].CmdPartyAddStageUnit(new AddUnitData(info, Vec2.Zero));

        Assert.Equal(expected, DeckUnitJudgement.Judge(new M_UNIT_PARAM { m_Feature = feature, m_AttackType = reach }, unit));
    }

    [Fact]
    public void A_story_shows_required_and_fallen_leaders()
    {
        AppManager.GameData.Battle = new ChosenBattle(PracticeBattle.Make("story=1-1"));
        _game.Open(nameof(AppManager.eScene.Battle));
        var opponent = Scene_Battle.Instance.Plan.Seats[1];
        var foes = Scene_Battle.Instance.m_Node_Info.Node.GetBelow<StoryCounter>().m_Foes;
        Scene_Battle.Instance.Context.Players[1].m_LastAttackUnitID[(int)eJobTitle.KING] = -1;
        _game.Frames(2);

        Assert.Equal(opponent.Posts.Order(), Enum.GetValues<eJobTitle>().Where(title => foes[(int)title].Node.Active));
        Assert.Equal([eJobTitle.KING], Enum.GetValues<eJobTitle>().Where(title => foes[(int)title].GetBool("fallen")));
    }

    [Fact]
    public void Partners_have_their_names_over_their_kings()
    {
        AppManager.GameData.Battle = new ChosenBattle(Plan("FREE_MULTI"));
        _game.Open(nameof(AppManager.eScene.Battle));
        _game.Frames(2);

        var kings = Scene_Battle.Instance.Context.Players.Take(2).Select(player => player.GetKing());
        Assert.Equal(["Marigold", "Clover"], kings.Select(king => Scene_Battle.Instance.m_UnitViews.Find(king).m_LevelName.Text));
    }

    private static BattlePlan Plan(string type) => PracticeBattle.Make($"type={type}");
}
