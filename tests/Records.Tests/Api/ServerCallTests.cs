namespace Quillmoor.Records.Tests;

[Collection(SharedTables.Name)]
public sealed class ServerCallTests : IDisposable
{
    private readonly Func<AppServerTask, bool> _send = RecordContext.SendTask;
    private readonly T_USER_DATA _player = new() { m_UserID = 10001 };

    public ServerCallTests() => RecordContext.SendTask = _ => true;

    public void Dispose() => RecordContext.SendTask = _send;

    private static string Wire(AppServerTask task, Func<bool>? request = null)
    {
        request?.Invoke();
        return $"{task.m_api}: {string.Join('&', task.GetParam().Select(pair => $"{pair.Key}={pair.Value}"))}";
    }

    private static SERVER_TASK_BATTLE_RESULT Result(eBattleType type = eBattleType.ARENA) => new(7, type, "room", 1, 3, 110001, "", 55, "");

    [Fact]
    public void Parameters_are_sent_in_order()
    {
        var result = Result();
        var battle = $"Battle: mod=Result&uid=7&id=10&broom=room&bres=1&bstar=3&bmvp=110001&blog=&bscr=55&replay_ver={VersionManager.Battle}";
        Assert.Equal(battle + "&brank=4", Wire(result, () => result.Request_Arena(4, -1, "", null)));
        result = Result();
        Assert.Equal(battle + "&brank=4&beid=0&bflw=[]", Wire(result, () => result.Request_Arena(4, 0, "[]", null)));

        Assert.Equal("Battle: mod=Quick&tp=1&id=2&bchap=3&bepis=4", Wire(new SERVER_TASK_QUICK(3, 4, 1)));

        var profiles = new SERVER_TASK_FRIEND_PROFILE();
        Assert.Equal("Friend: mod=Profile&id=[1,2]", Wire(profiles, () => profiles.RequestProflie([1, 2])));
        Assert.Equal("Friend: mod=Profile&id=", Wire(profiles, () => profiles.RequestProflie([])));

        var ranking = new SERVER_TASK_RANK_LIST();
        Assert.Equal("UserRanking: mod=Top&id=3&tp=1", Wire(ranking, () => ranking.RequestDataTop(3, 1)));
        Assert.Equal("UserRanking: mod=User&tp=0", Wire(ranking, () => ranking.RequestDataUser(-1, 0)));

        var competitions = new SERVER_TASK_COMPETITIONS();
        competitions.SetupGetRecommendCompetitionsList(uint.MaxValue);
        Assert.Equal("Competitions: mod=GetRecommendCompeDataList&id=4294967295", Wire(competitions));
        competitions.SetupSecession();
        Assert.Equal("Competitions: mod=Secession&id=4294967295", Wire(competitions));
    }

    [Theory]
    [InlineData(0, "30,7")]
    [InlineData(10, "30,50100,7")]
    public void Battle_rewards_come_in_one_list(int capsule, string rewards)
    {
        var result = Result(eBattleType.STORY);
        Assert.True(result.m_ClearFlag_Episode);

        result.Response(new RESPONSE_STATUS(), $$"""
            {"m_mainRewardData":[{"m_ApplyType":10,"m_ApplyID":30}],"m_rewardCapsuleObj":{"m_ApplyType":{{capsule}},"m_ApplyID":50100},
             "m_chanceRewardData":[{"m_ApplyType":20,"m_ApplyID":7}],"m_ClearFlag_Episode":false}
            """, _player);

        Assert.Equal(rewards, string.Join(',', result.m_mainRewardData.Select(reward => reward.m_ApplyID)));
        Assert.False(result.m_ClearFlag_Episode);
    }

    [Fact]
    public void A_refused_friend_call_does_not_run_its_action()
    {
        var (done, refusals, show) = (0, new List<int>(), SERVER_TASK_FRIEND_CTRL.ShowRefusal);
        SERVER_TASK_FRIEND_CTRL.ShowRefusal = refusals.Add;
        var task = new SERVER_TASK_FRIEND_CTRL();

        task.RequestPush(5, () => done++);
        task.ResponseJson("""{"m_State":0,"m_FRIEND_DATA":{"m_ArenaRank":3}}""");
        Assert.NotNull(task.m_FRIEND_DATA);
        task.ResponseJson("""{"m_State":3}""");
        Assert.Null(task.m_FRIEND_DATA);
        task.RequestFavorite(5, true);
        task.ResponseJson("""{"m_State":4}""");

        Assert.Equal(1, done);
        Assert.Equal([3], refusals);
        SERVER_TASK_FRIEND_CTRL.ShowRefusal = show;
    }

    [Fact]
    public void Presents_and_comebacks_update_the_player_only_when_received()
    {
        const string coins = "\"m_T_ITEM\":[{\"m_ItemID\":30,\"m_Num\":9}]";
        var present = new SERVER_TASK_PRESENT_DATA();
        present.ResponseJson($$"""{"m_PresentCount":0,{{coins}}}""", _player);
        var comeback = new SERVER_TASK_FRIEND_COMEBACK();
        comeback.RequestRequest(3);
        comeback.ResponseJson($$"""{{{coins}}}""", _player);
        Assert.Equal(0, _player.GetCoin());

        present.ResponseJson($$"""{"m_PresentCount":1,{{coins}}}""", _player);
        Assert.Equal(9, _player.GetCoin());
    }

    [Fact]
    public void An_item_from_friends_is_added_to_the_player()
    {
        var task = new SERVER_TASK_FRIEND_REQUEST_ITEM();
        task.ReceiveItem(8);
        task.Response(new RESPONSE_STATUS(), """{"m_state":0,"m_RECEIVE_ITEM":{"m_ItemID":30,"m_Num":4}}""", _player);
        Assert.Equal((0, true, 4), (task.m_state, task.IsStateOK, _player.GetCoin()));

        var touch = new SERVER_TASK_FRIEND_TOUCH();
        touch.ResponseJson("""
            {"m_RewardBindList":[{"m_ApplyType":10,"m_ApplyID":30,"m_ApplyNum":2,"m_BindData":{"m_T_ITEM":{"m_ItemID":30,"m_Num":6}}},
                                 {"m_ApplyType":10,"m_ApplyID":40,"m_ApplyNum":5}]}
            """, _player);
        Assert.Equal((2, 6), (touch.m_HighTouchBonusNum, _player.GetCoin()));
    }

    [Fact]
    public void Other_players_greetings_are_left_out_of_the_timeline()
    {
        var task = new SERVER_TASK_FRIEND_TIME_LINE();
        task.ResponseJson("""
            {"m_TimeLineList":[{"m_AutoID":1,"m_Action":10,"m_UserID":10001},{"m_AutoID":2,"m_Action":10,"m_UserID":5},
                               {"m_AutoID":3,"m_Action":20,"m_UserID":5}]}
            """, _player);
        Assert.Equal([1, 3], task.m_TimeLineList.Select(entry => entry.m_AutoID));
    }

    [Fact]
    public void Shop_tabs_and_banners_are_sorted()
    {
        var task = new SERVER_TASK_SHOP_DICT();
        task.ResponseJson("""
            {"m_ShopList_COIN":[{"m_M_SHOP":{"m_ShopID":4,"m_ShopType":2,"m_Attr":110000}},
                                {"m_M_SHOP":{"m_ShopID":3,"m_ShopType":2,"m_Attr":200100}},
                                {"m_M_SHOP":{"m_ShopID":2,"m_ShopType":2}},{"m_M_SHOP":{"m_ShopID":1,"m_ShopType":2}}]}
            """);
        Assert.Equal([4, 1, 2, 3], task.GetShopDict()[eShopType.COIN].Select(product => product.m_M_SHOP.m_ShopID));
        Assert.Equal([3, 4], task.GetShopDict()[eShopType.NONE].Select(product => product.m_M_SHOP.m_ShopID));
    }

    [Fact]
    public void Missing_lists_are_null_and_missing_pages_get_a_stub()
    {
        var unit = new SERVER_TASK_UNIT_PROFILE(7);
        unit.ResponseJson("""{"m_T_ITEM_LIST":[]}""");
        Assert.NotNull(unit.m_T_ITEM_LIST);
        unit.ResponseJson("{}");
        Assert.Null(unit.m_T_ITEM_LIST);

        var story = new SERVER_TASK_EPISODENX5_TITLE();
        story.ResponseJson("""{"m_StoryScenario":[{"m_Chapter":3,"m_Text_JP":"三"}],"m_StoryData":{"m_Chapter":2}}""");
        Assert.Equal("三", story.ProgressStoryScenario().m_Text_JP);
        story.m_StoryData!.m_Chapter = 3;
        Assert.Equal("三", story.ProgressStoryScenario().m_Text_JP);
        Assert.Equal((9, "未指定(Page=0)"), (story.GetStoryScenario(9).m_Chapter, story.GetStoryScenario(9).m_Text_JP));
    }
}
