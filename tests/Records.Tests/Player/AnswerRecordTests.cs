namespace Quillmoor.Records.Tests;

[Collection(SharedTables.Name)]
public sealed class AnswerRecordTests : IDisposable
{
    private readonly Func<DateTime> _clock = RecordContext.Now;

    public AnswerRecordTests()
    {
        RecordContext.Now = () => new DateTime(2020, 1, 31, 12, 0, 0);
    }

    public void Dispose()
    {
        RecordContext.Now = _clock;
        RecordContext.FindUnit = _ => null;
        M_UNIT_PARAM_DICT.Instance.InitList([]);
    }

    [Theory]
    [InlineData("""{"m_ApplyType":20,"m_ApplyID":7}""", 2)]
    [InlineData("""{"m_ApplyType":10,"m_ApplyID":500,"m_Clone":{"m_ApplyType":20,"m_ApplyID":7}}""", 3)]
    public void A_reward_finds_the_records_that_the_server_leaves_out(string json, int unitClass)
    {
        M_UNIT_PARAM_DICT.Instance.InitList([new M_UNIT_PARAM { m_UnitID = 7, m_ClassID = 2 }]);
        RecordContext.FindUnit = id => new T_UNIT_DATA { m_UnitID = id, m_ClassID = 3 };
        var reward = JsonOverlay.Read<M_REWARD_APPLY>(json);
        Assert.Equal((7, unitClass), (reward.GetUnitParam()?.m_UnitID, reward.GetUnitData()?.m_ClassID));
    }

    [Theory]
    [InlineData("2020-01-31 11:58:01", eBattleType.ARENA, true, true)]
    [InlineData("2020-01-31 11:58:00", eBattleType.ARENA, false, false)]
    [InlineData("2020-01-31 11:59:00", eBattleType.STORY, true, false)]
    public void A_friends_battle_can_be_joined_at_its_start(string begun, eBattleType type, bool battle, bool watch)
    {
        var friend = new FRIEND_DATA { m_GameState = 1, m_BattleRoom = "room", m_BattleDatetime = begun, m_BattleType = type };
        Assert.Equal((battle, watch), (friend.IsBattle, friend.IsWatch));
    }

    [Theory]
    [InlineData("2020-01-01 12:00:00", 7, true)]
    [InlineData("2020-01-01 12:00:00", 6, false)]
    [InlineData("2020-01-01 13:00:00", 7, false)]
    [InlineData("2020-01-01 12:00:00", null, true)]
    [InlineData("2020-01-01 13:00:00", null, false)]
    [InlineData("", null, false)]
    public void Friends_who_played_for_a_week_and_are_away_for_30_days_can_be_invited(string lastGame, int? days, bool isMissed)
    {
        var friend = new FRIEND_DATA { m_GameDatetime = lastGame };

        // Not every server counts the days.
        friend.m_LoginDayNum = days ?? friend.m_LoginDayNum;
        Assert.Equal(isMissed, friend.IsComebackTime);
    }

    [Theory]
    [InlineData("[5]", 0, 5, 99, true)]
    [InlineData("[5]", 10, 12, 0, false)]
    [InlineData("[5]", 15, 10, 5, false)]
    [InlineData("[5]", 20, 10, 10, true)]
    [InlineData("", 20, 10, 10, false)]
    public void A_lottery_is_shown_while_its_first_button_has_a_price_and_draws_left(string prices, int limit, int drawn, int remain, bool shown)
    {
        var lottery = new GACHA_DETAIL
        {
            m_GachaData = new GACHA_DATA
            {
                m_M_GACHA = new M_GACHA
                {
                    m_GachaID = 4,
                    m_BlockNum = limit,
                    m_BlockType = eBlockType.PERIOD_DAY,
                    m_ConsumeNumJson = prices,
                    m_ApplyTypeJson = "[10]",
                    m_ApplyNumJson = "[10]"
                },
                m_T_BLOCK = new T_BLOCK { m_Value = drawn, m_UpdateDatetime = AppDateTime.GetNowToString() }
            }
        };
        lottery.JsonToArray();
        var player = new T_USER_DATA();

        Assert.Equal((remain, shown, true), (lottery.GetRemainCount(player), lottery.IsDisp(player), lottery.IsNew));
        lottery.offNew();
        Assert.Equal((false, 4), (lottery.IsNew, lottery.m_GachaData.m_T_BLOCK!.m_BlockID));
    }

    [Fact]
    public void Full_stamp_cards_outlast_the_limit_of_draws()
    {
        var lottery = new GACHA_DATA
        {
            m_M_GACHA = new M_GACHA { m_BlockNum = 1, m_BlockType = eBlockType.PERIOD_DAY },
            m_T_BLOCK = new T_BLOCK { m_Value = 1, m_Step = 2, m_UpdateDatetime = "2020-01-30 12:00:00" },
        };
        Assert.Equal((1, 2), (lottery.GetBlockRemainCount(), lottery.m_T_BLOCK.m_Step));
    }

    [Theory]
    [InlineData("{0}さんから {1}", "ミオさんから 3", "77さんから 3")]
    [InlineData("おめでとう {1}", "おめでとう {1}", "おめでとう {1}")]
    public void The_reason_of_a_present_names_its_sender(string text, string fromPlayer, string fromGame)
    {
        var present = new PRESENT_DATA
        {
            m_REASON_TITLE = new M_MESSAGE_MULTI { m_Text_JP = text },
            m_T_PRESENT = new T_PRESENT { m_ReferenceId = 77, m_ReasonVariation = 3 }
        };
        Assert.Equal(fromGame, present.GetReasonTitle_Text());
        present.m_T_USER_PROFILE = new T_USER_PROFILE { m_UserID = 10001, m_DisplayName = "ミオ" };
        Assert.Equal(fromPlayer, present.GetReasonTitle_Text());
        Assert.Equal("", present.GetReasonComment_Text());
    }
}
