using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

/// <summary>Sends the requests of the client's own classes, and lets them read the answers.</summary>
public sealed class CatalogueTests(ServerFixture fixture) : IClassFixture<ServerFixture>, IDisposable
{
    /// <summary>They need a battle, a capsule or a cleared episode first, or are sent by the player's state.</summary>
    private static readonly Type[] SentByOtherTests =
    [
        typeof(SERVER_TASK_BATTLE_START), typeof(SERVER_TASK_BATTLE_RESULT), typeof(SERVER_TASK_BATTLE_REPLAY_SAVE),
        typeof(SERVER_TASK_CAPSULE), typeof(SERVER_TASK_QUICK), typeof(SERVER_TASK_RESET), typeof(T_USER_DATA_TASK),
        typeof(TUTORIAL_REWARD_TASK)
    ];

    private readonly List<AppServerTask> _queue = [];
    private readonly Func<AppServerTask, bool> _sendTask = RecordContext.SendTask;

    public void Dispose() => RecordContext.SendTask = _sendTask;

    [Fact]
    public async Task Every_call_of_the_client_gets_an_answer_that_it_can_read()
    {
        using var client = await fixture.NewPlayer();
        RecordContext.SendTask = task =>
        {
            _queue.Add(task);
            return true;
        };
        QueueAll();
        var calls = typeof(AppServerTask).Assembly.GetTypes().Where(type =>
            type.IsSubclassOf(typeof(AppServerTask)) && !type.IsSubclassOf(typeof(DB_TASK_TEMPLATE)) && !type.IsAbstract);
        Assert.Empty(calls.Except(_queue.Select(task => task.GetType())).Except(SentByOtherTests));

        var player = new T_USER_DATA();
        foreach (var task in _queue)
        {
            var answer = await client.Send(client.Body(task.m_api, [.. task.GetParam().Select(pair => (pair.Key, (object)pair.Value))]));
            Assert.True(
                answer.Status.statusCode == 0,
                $"{task.m_api} {string.Join('&', task.GetParam())} was refused: {answer.Status.statusCode}");
            task.Response(answer.Status, answer.Data, player);
        }
    }

    private void QueueAll()
    {
        new SERVER_TASK_BOOT().Request();
        new M_MASTER_BOOT().Request();
        new M_SETTING_JSON_TASK().Request();
        new M_UNIT_BOOT_LIST().Request();
        new APP_NET_CHECK_TASK().Request();
        new INTRODUCER_TASK("NOBODY").Request();
        new SERVER_TASK_PROFILE(1).Request();
        new SERVER_TASK_TRANSFORM().Request();
        new SERVER_TASK_SNS(SERVER_TASK_SNS.Mode.Get, null, -1).Request();
        new SERVER_TASK_SNS(SERVER_TASK_SNS.Mode.SetYoutube, "channel", 1).Request();

        new SERVER_TASK_AI_USER(2, false).Request();
        new SERVER_TASK_BATTLE_MATCHING(eBattleType.PRACTICE, "20260520120000_00010001_ABC", 0, serving: true).Request();
        new SERVER_TASK_BATTLE_WATCH(10001, eBattleType.ARENA, "20260520120000_00010001", 1).Request();
        new SERVER_TASK_BATTLE_LOG("{}").Request();
        new SERVER_TASK_BATTLE_CALL_OFF(10001, eBattleType.ARENA, "20260520120000_00010001").Request();
        new SERVER_TASK_BATTLE_RECORD().Request_HistoryBattle(eBattleType.ARENA);
        new SERVER_TASK_WORLD_BATTLE().RequestData();
        new SERVER_TASK_BATTLE_REPLAY().Request(12345678901);

        new SERVER_TASK_FRIEND_LIST().Request();
        new SERVER_TASK_FRIEND_FIND().RequestFind("NOBODY");
        new SERVER_TASK_FRIEND_TWITTER().Request();
        new SERVER_TASK_FRIEND_PROFILE().RequestProflie([1, 2]);
        new SERVER_TASK_FRIEND_PROFILE().RequestProflie([]);
        new SERVER_TASK_FRIEND_CTRL().RequestPush(1, null);
        new SERVER_TASK_FRIEND_CTRL().RequestFavorite(1, true);
        new SERVER_TASK_FRIEND_CHAT().RequestChat(1, 3);
        new SERVER_TASK_FRIEND_TOUCH().Request();
        new SERVER_TASK_FRIEND_GIFT().RequestGift(1);
        new SERVER_TASK_FRIEND_REQUEST_ITEM().RequestItem(10011);
        new SERVER_TASK_FRIEND_REQUEST_ITEM().RequestDonation(1);
        new SERVER_TASK_FRIEND_REQUEST_ITEM().ReceiveItem(1);
        new SERVER_TASK_FRIEND_REQUEST_BATTLE().RequestBattle(true, 0);
        new SERVER_TASK_FRIEND_REQUEST_BATTLE().ReceiveBattle(1);
        new SERVER_TASK_FRIEND_REQUEST_BATTLE().CancelBattle(1);
        new SERVER_TASK_FRIEND_COMEBACK().RequestRequest(1);
        new SERVER_TASK_FRIEND_COMEBACK().RequestReceive(1);
        new SERVER_TASK_FRIEND_TIME_LINE().RequestTimeLine(0, 0);
        new SERVER_TASK_FRIEND_CTRL().RequestPop(1, null);

        new SERVER_TASK_GACHA_LIST().RequestGacha();
        new SERVER_TASK_GACHA_DETAIL().RequestID(1);
        new SERVER_TASK_GACHA().RequestBuy(1, 0);
        new SERVER_TASK_LOST_REWARDS("").Request();
        new SERVER_TASK_SHOP_DICT().Request();
        new SERVER_TASK_SHOP(1, 1).Request();
        new SERVER_TASK_SHOP_BLOCK().Request(1);
        new SERVER_TASK_PRESENT_LIST().RequestList(0, 0);
        new SERVER_TASK_PRESENT_DATA().RequestReceive(0, 0, -1);
        new SERVER_TASK_LOGIN().Request();
        new SERVER_TASK_MENU().RequestTimeBonusList();
        new SERVER_TASK_MENU().RequestTimeBonusGet();
        _ = new SERVER_TASK_MISSION_LIST();
        new SERVER_TASK_MISSION_STEPUP().RequestQuestList([]);
        new SERVER_TASK_MISSION_STEPUP().RequestQuestID(1);
        new SERVER_TASK_UNIT_PROFILE(101).Request();

        new SERVER_TASK_T_STORY_BATTLE().RequestChapter(1);
        new SERVER_TASK_EPISODE(1, 1).Request();
        new SERVER_TASK_SCENARIO().ChapterEpsiode(0, 1, 1);
        new SERVER_TASK_EPISODENX5_TITLE().Request();
        new SERVER_TASK_EPISODENX5_TITLE(1).Request();
        new SERVER_TASK_EVENT_BANNER().RequestData();
        new SERVER_TASK_MENU_BATTLE_EVENT_BANNER().RequestCheck();
        new SERVER_TASK_EVENT_BATTLE().Request();
        new SERVER_TASK_SEASON_TEXT().RequestData();
        new SERVER_TASK_RANK_LIST().RequestDataTop(-1, 0);
        new SERVER_TASK_RANK_LIST().RequestDataUser(3, 1);
        new SERVER_TASK_RANK_REWARD_LIST().RequestData(3);
        new SERVER_TASK_PROMOTION_REWARD_LIST().RequestData(1);
        new SERVER_TASK_RANK_RESULT_LIST().RequestData();

        new SERVER_TASK_COMPETITIONS_UI().Request();
        Queue(competition => competition.SetupCreate(0, 1, 8, 2, 0, powerLimit: true, password: true));
        Queue(competition => competition.SetupGetParticipation(10001, true));
        Queue(competition => competition.SetupGetCompetitions(1));
        Queue(competition => competition.SetupGetRecommendCompetitionsList(uint.MaxValue));
        Queue(competition => competition.SetupParticipation(1, 0));
        Queue(competition => competition.SetupLastRanking(1));
        Queue(competition => competition.SetupGetReward(1));
        Queue(competition => competition.SetupSecession());
    }

    private static void Queue(Action<SERVER_TASK_COMPETITIONS> setUp)
    {
        var task = new SERVER_TASK_COMPETITIONS();
        setUp(task);
        task.Request();
    }
}
