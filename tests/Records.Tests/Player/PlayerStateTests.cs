namespace Quillmoor.Records.Tests;

[Collection(SharedTables.Name)]
public sealed class PlayerStateTests : IDisposable
{
    private readonly Func<AppServerTask, bool> _send = RecordContext.SendTask;
    private readonly List<AppServerTask> _sent = [];
    private readonly T_USER_DATA _user = new();

    public PlayerStateTests()
    {
        RecordContext.SendTask = task =>
        {
            _sent.Add(task);
            return true;
        };
    }

    public void Dispose() => RecordContext.SendTask = _send;

    private string LastSent => $"{_sent[^1].m_api}: {string.Join('&', _sent[^1].GetParam().Select(pair => $"{pair.Key}={pair.Value}"))}";

    [Fact]
    public void An_answer_refreshes_only_what_it_carries()
    {
        _user.ResponseJson("""
            {"m_T_ITEM":[{"m_ItemID":30,"m_Num":5},{"m_ItemID":40,"m_Num":1}],
             "m_T_USER_PROFILE":{"m_DisplayName":"アオイ","m_MainUnitIDJson":"[1,3,5]"},
             "m_T_DECK":[{"m_DeckID":0,"m_UnitIDJson":"[7,8]"},{"m_DeckID":1,"m_UnitIDJson":""}],
             "m_T_STORY_BATTLE":{"m_EpisodeStateJson":"[2,2,1,0,0]"}}
            """);
        _user.ResponseJson("""{"m_T_ITEM":[{"m_ItemID":30,"m_Num":9}],"m_T_USER_PROFILE":{"m_MainUnitIDJson":""},"m_LastTask":{}}""");

        Assert.Equal((9, false), (_user.GetCoin(), _user.IsHaveItemID(40)));
        Assert.Equal("アオイ", _user.m_T_USER_PROFILE.m_DisplayName);
        Assert.Equal(3, _user.GetMainUnitID(eMainUnit.Healer));
        Assert.Equal(8, _user.GetDeckSlotUnitID(0, 1));
        Assert.Empty(_user.GetDeckSlot(1).m_UnitID);
        Assert.Equal((2, 3, false), (_user.m_T_STORY_BATTLE.CheckProgressEpisode(), _user.m_T_STORY_BATTLE.GetProgressEpisode(),
            _user.m_T_STORY_BATTLE.IsClear));

        _user.ResponseJson("""{"m_T_ITEM":[]}""");
        Assert.Empty(_user.m_T_ITEM);
        Assert.True(_user.IsLoad);
    }

    [Fact]
    public void Energy_is_the_sum_of_two_stocks()
    {
        _user.SwapHaveItem(new T_ITEM { m_ItemID = 111, m_Num = 4 });
        _user.SwapHaveItem(new T_ITEM { m_ItemID = 120, m_Num = 7 });
        _user.SwapHaveItem(new T_ITEM { m_ItemID = 111, m_Num = 5 });

        Assert.Equal((5, 7, 12), (_user.GetHaveItemNum(110), _user.GetEnergyFree(), _user.GetHaveItemNum(100)));
        Assert.Null(_user.FindHaveItemID(110));
        Assert.Equal([111, 120], _user.m_T_ITEM.Select(item => item.m_ItemID));
    }

    [Theory]
    [InlineData(0, 9, true, "[9,7,5]")]
    [InlineData(1, 4, true, "[5,4,9]")]
    [InlineData(1, 7, false, "")]
    public void A_unit_is_never_twice_in_a_deck(int position, int unitID, bool sent, string deck)
    {
        _user.m_T_DECK = [new T_DECK { m_UnitID = [5, 7, 9] }];

        Assert.Equal(sent, _user.SendSelectedDeckUnitID(position, unitID));

        Assert.Equal(sent ? [$"UserDeck: mod=Change&bdeck=0&id={deck}"] : [], _sent.Select(_ => LastSent));
    }

    [Fact]
    public void Changes_apply_at_once_and_only_real_ones_are_sent()
    {
        Assert.True(_user.SendDisplayName("ミオ"));
        Assert.Equal("UserProfile: mod=m_DisplayName&id=44Of44Kq", LastSent);
        Assert.Equal("ミオ", _user.m_T_USER_PROFILE.m_DisplayName);
        Assert.False(_user.SendDisplayName("ミオ"));

        Assert.True(_user.SendNewsFlag(3, true));
        Assert.False(_user.SendNewsFlag(3, true));
        Assert.True(_user.SendNewsFlag(3, false));
        Assert.Equal("UserProfile: mod=m_NewsFlag&id=3&tp=0", LastSent);

        Assert.True(_user.SendOneshotTutorialFlag(5) && _user.SendOneshotTutorialFlag(5));
        Assert.False(_user.SendUnitNewsFlag_Off(12));

        _user.m_DynamicLink = "link";
        Assert.False(_user.UpdateDynamicLink());
        Assert.Equal(5, _sent.Count);
    }

    [Fact]
    public void Registering_sends_a_name_only_when_there_is_one()
    {
        _user.Regist("");
        Assert.Equal("Signup: mod=Regist&cid=&tp=0&os=1&build=1", LastSent);
        _user.Regist("A&B");
        Assert.EndsWith("&build=1&id=A&B", LastSent);
    }

    [Fact]
    public void The_last_requests_state_is_known()
    {
        Assert.False(_user.IsLastTask_End);
        _user.LoadUserData();
        Assert.False(_user.IsLastTask_End);

        _sent[0].Response(new RESPONSE_STATUS(), """{"m_UserCode":"QX7","m_T_DECK":[{}]}""", _user);

        Assert.Equal((true, "QX7"), (_user.IsLastTask_End, _user.m_UserCode));
        _user.LastTask_Reset();
        Assert.False(_user.IsLastTask_StateOK);
    }

    [Fact]
    public void Opponents_are_indexed_from_the_latest_battle()
    {
        var matching = new T_MATCHING { m_ProtectJson = "[4]", m_PublicJson = "[12,10,11,12]" };
        matching.JsonToArray();
        Assert.Equal([0, 2, -1], new[] { 12, 10, 4 }.Select(matching.IndexOf_Public));
    }

    [Theory]
    [InlineData(501, 40)]
    [InlineData(400, 36)]
    [InlineData(100, 1)]
    [InlineData(302, 2)]
    [InlineData(10, 0)]
    [InlineData(777, 0)]
    public void Timeline_entries_belong_to_their_tabs(int action, int categories) =>
        Assert.Equal(categories, new T_TIME_LINE { m_Action = (T_TIME_LINE.eAction)action }.GetCategoryBitFlag());

    [Theory]
    [InlineData(eRankingRewardFlag.GaveReward, 3, 2, 3)]
    [InlineData(eRankingRewardFlag.Immediate, 2, 0, 1)]
    [InlineData(eRankingRewardFlag.Promoted, 5, 4, 4)]
    [InlineData(eRankingRewardFlag.NoChange, 3, 0, 3)]
    public void A_new_rank_shows_only_after_its_announcement(eRankingRewardFlag flag, int rank, int lastSeason, int shown) =>
        Assert.Equal(
            shown, new T_ARENA_RANK { m_RankingRewardFlag = flag, m_RankID = rank, m_LastSeasonRank = lastSeason }.GetKnownRankID());
}
