using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

/// <summary>The computer's decisions.</summary>
public sealed class ComputerPlayerTests
{
    private readonly TestBattle _battle = new();

    [Theory]
    [InlineData(0.95f, 3, 4.2f)]
    [InlineData(0.5f, 4.4f, 7.2f)]
    [InlineData(0.1f, 5.6f, 11.2f)]
    public void A_strong_one_plays_its_first_card_sooner(float level, float from, float to)
    {
        GiveDeck(FeatureType.SHORT_RANGE);
        _battle.Front.AIInit(new(level));
        _battle.Front.m_ActionPower = 10;
        while (_battle.Front.m_BattleUnitList.Count == 1)
        {
            _battle.Tick();
        }

        Assert.InRange(_battle.Context.Ticks * Measure.FixedDeltaTime, from, to);
    }

    [Fact]
    public void It_counters_an_intruder_with_the_best_matching_card()
    {
        var intruder = TestBattle.Put(_battle.Back, new Vec2(0, -2), row => (row.m_Feature, row.m_MoveSpeed) = (FeatureType.FLOATING, 0));
        var features = Enum.GetValues<FeatureType>().Where(feature => feature is > FeatureType.NONE and < FeatureType.ITEM).ToArray();
        var best = features.MaxBy(feature =>
            M_COMPATIBILITY_DICT.Instance.GetTapFeatureCompatibilityRate((int)feature, (int)intruder.m_CurrentUnitParam.m_Feature));
        GiveDeck([.. features.Where(feature => feature != best).Take(4), best, .. features]);
        _battle.Front.AIInit(new(0.95f));

        while (_battle.Front.m_BattleUnitList.Count == 1)
        {
            _battle.Tick();
        }

        Assert.Equal(best, _battle.Front.m_BattleUnitList[1].m_CurrentUnitParam.m_Feature);
    }

    [Theory]
    [InlineData(2, 1.5f)]
    [InlineData(5, 3.5f)]
    public void Its_king_comes_forward_against_few_and_stays_back_from_many(int opponents, float depth)
    {
        GiveDeck(FeatureType.SHORT_RANGE);
        _battle.Front.AIInit(new(1));
        _battle.Front.m_AILevel = 0.95f;
        for (var i = 1; i < opponents; i++)
        {
            TestBattle.Put(_battle.Back, new Vec2(i * 0.5f - 1.5f, 4), row => (row.m_MoveSpeed, row.m_AttackSearchRange) = (0, 0));
        }

        while (!_battle.FrontKing.m_MoveControlExecFlag)
        {
            _battle.Tick();
        }

        Assert.Equal(-depth, _battle.FrontKing.m_TargetPos.Y, 0.05f);
    }

    [Fact]
    public void It_waits_during_story_lines_and_while_stopped()
    {
        GiveDeck(FeatureType.SHORT_RANGE);
        _battle.Front.AIInit(new(1));
        _battle.Context.IsSerifExec = true;
        _battle.Tick(30 * 6);
        _battle.Context.IsSerifExec = false;
        _battle.Front.m_AIStop = true;
        _battle.Tick(30 * 6);
        Assert.Single(_battle.Front.m_BattleUnitList);

        _battle.Front.m_AIStop = false;
        _battle.Tick(30 * 6);
        Assert.NotEmpty(_battle.Front.m_BattleUnitList.Skip(1));
    }

    [Fact]
    public void A_story_can_make_it_play_a_card_at_a_position()
    {
        GiveDeck(FeatureType.SHORT_RANGE, FeatureType.LONG_RANGE);
        var pos = _battle.FrontKing.m_Pos + new Vec2(1, 1);

        _battle.Front.AIStoryPutRequest(_battle.Front.m_BattleDeck[1].ID, pos);
        _battle.CarryOut(3);

        Assert.Equal(pos, _battle.Front.m_BattleUnitList[1].m_PutPos);
    }

    /// <summary>Spectators see it, too.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void It_chats_but_not_in_the_name_of_a_player_who_has_left(bool hasLeft, bool isWatched)
    {
        var talk = new Talk();
        var battle = new TestBattle(new BattleSettings { BattleType = eBattleType.ARENA }, talk);
        (battle.Context.HasChatStamps, battle.Context.IsWatching) = (true, isWatched);
        battle.Front.AIInit(new(1));
        if (hasLeft)
        {
            battle.Front.HandToComputer();
        }

        battle.Front.SetAIRecvMessage(1);
        battle.Tick(30 * 120);
        Assert.Equal(!hasLeft, talk.Speakers.Contains(battle.Front));
    }

    /// <summary>Other clients reject a unit that appears far from its king, and would see another battle from then on.</summary>
    [Fact]
    public void It_places_a_unit_near_the_king_after_the_player_cast_its_chosen_spell()
    {
        GiveDeck(FeatureType.ITEM, FeatureType.ITEM, FeatureType.ITEM, FeatureType.ITEM, FeatureType.ITEM, FeatureType.SHORT_RANGE);
        var player = _battle.Front;
        player.AIInit(new(1));
        player.m_AILevel = 1;
        while (player.AISelectedCard is null)
        {
            _battle.Tick();
        }

        player.SetStageUnit(player.AISelectedCard, Vec2.Zero);
        _battle.CarryOut(3);

        var unit = Assert.Single(player.m_BattleUnitList, unit => !unit.IsKing && !unit.IsSkillUnit);
        Assert.Equal(player.GetKingPutLimitPos(unit.m_PutPos, _battle.FrontKing.m_Pos), unit.m_PutPos);
    }

    /// <summary>The cards would appear among the opponents' kings, where nobody can play them by hand.</summary>
    [Fact]
    public void Without_a_king_it_places_units_near_its_partners()
    {
        var battle = new BattleContext(new BattleSettings { BattleType = eBattleType.FREE_MULTI, PlayersPerTeam = 2 });
        var (player, partner) = (battle.AddPlayer(eGameMode.CPU), battle.AddPlayer(eGameMode.CPU));
        TestBattle.Put(player, new Vec2(-1, -1));
        var king = TestBattle.Put(partner, new Vec2(1, -4), row => row.m_KingUnit = 1);

        Assert.Equal(king.m_Pos, player.GetKingOrPost());
    }

    private void GiveDeck(params FeatureType[] features)
    {
        var cards = Enumerable.Range(0, 8).Select(i => TestBattle.Card(row =>
        {
            (row.m_UnitID, row.m_Feature, row.m_Cost, row.m_MoveSpeed) = (900000 + i, features[i % features.Length], 3, 0);
            row.m_UnitType = row.m_Feature == FeatureType.ITEM ? UnitType.SKILL : row.m_UnitType;
        }));
        _battle.Front.m_EntryUnitList.AddRange([TestBattle.Card(1), TestBattle.Card(3), TestBattle.Card(5), .. cards]);
        _battle.Front.SetupDeck();
    }

    private sealed class Talk : IBattleShow
    {
        public List<Battle_Player> Speakers { get; } = [];

        void IBattleShow.PushChatStamp(Battle_Player player, int stampNo) => Speakers.Add(player);
    }
}
