using Quillmoor.Records;
using static Quillmoor.Records.NewsFlag;

namespace Quillmoor.Game.Tests;

public sealed class MissionTests : OfflineGameTests
{
    [Fact]
    public void The_board_sorts_open_missions()
    {
        var board = new MissionBoard(
        [
            Mission(7, goals: "[5,10]", value: 4),
            Mission(9, goals: "[5,10]", value: 7),
            Mission(8, goals: "[5,10]", value: 7, step: 1),
            Mission(3, goals: "[5]", value: 9, step: 1),
            Mission(1, goals: "[5]", period: eBlockType.PERIOD_DAY, end: "2099-01-01 00:00:00"),
            Mission(2, goals: "[5]", period: eBlockType.PERIOD_WEEK, end: "2099-01-01 00:00:00"),
            Mission(4, goals: "[5]", start: "2020-01-01 00:00:00", end: "2099-01-01 00:00:00"),
        ]);
        Assert.Equal("1 | 9 2 7 8 | 4", string.Join(" | ", board.Tabs.Select(tab => string.Join(' ', tab.Select(m => m.m_M_QUEST.m_QuestID)))));
        Assert.Equal([9], board.Ready(MissionBoard.Regular));
    }

    [Fact]
    public void A_mission_pays_once_even_if_tapped_twice()
    {
        var window = OpenWindow<Menu_MissionListWindow>(home => home.PopMissionListWindow());
        var coins = AppManager.UserData.GetHaveItemNum(ITEM_ID.COIN);
        var first = window.m_Lists[0].Node.AllBelow<Menu_MissionContent>().First(row => row.m_Node_Get.ActiveInTree);
        var reward = int.Parse(first.m_Prize.m_Count.Text.TrimStart('x'));
        first.ClickSetup();
        first.ClickSetup();
        Run(2);
        Assert.Equal(coins + reward, AppManager.UserData.GetHaveItemNum(ITEM_ID.COIN));
    }

    [Fact]
    public void Collecting_a_mission_of_the_day_before_says_where_its_reward_is()
    {
        var window = OpenWindow<Menu_MissionListWindow>(home => home.PopMissionListWindow());
        var now = RecordContext.Now;
        RecordContext.Now = () => now().AddDays(1);
        AppManager.UserData.SetNewsFlag(NEWS_FLAG_PRESENT, false);
        window.m_Lists[0].Node.AllBelow<Menu_MissionContent>().First(row => row.m_Node_Get.ActiveInTree).ClickSetup();
        Run(1);
        Assert.Equal(M_MESSAGE_MULTI_DICT.GetText("mesMission_Over"), Home.GetPopupNode().GetBelow<Menu_MessagePopup>().m_Message.Text);
        Assert.True(AppManager.UserData.IsNewsFlag(NEWS_FLAG_PRESENT));
    }

    /// <summary>Other servers may take a list only for several missions, and send rows that lack rewards.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_mission_is_collected_by_its_number_unless_its_row_is_damaged(bool isDamaged)
    {
        OpenHome();
        ChangeAnswers("List", list => isDamaged ? list.Replace("m_ApplyNumJson", "m_Other", StringComparison.Ordinal) : list);
        Home.PopMissionListWindow();
        Run(1);
        var window = Home.GetPopupNode().GetBelow<Menu_MissionListWindow>();
        var (rules, asked) = (AppManager.Server.Rules, new List<string>());
        AppManager.Server.Rules = call =>
        {
            asked.Add(call[AppConfigParam.ID]);
            return rules(call);
        };
        window.m_Lists[0].Node.AllBelow<Menu_MissionContent>().First(row => row.Node.Active).ClickSetup();
        Run(1);
        Assert.Equal(isDamaged ? 0 : 1, asked.Count);
        Assert.All(asked, id => Assert.True(int.TryParse(id, out _), id));
    }

    [Fact]
    public void A_mission_counts_on_beyond_its_goal()
    {
        var window = OpenWindow<Menu_MissionListWindow>(home => home.PopMissionListWindow());
        var ready = window.m_Lists[MissionBoard.Daily].Node.AllBelow<Menu_MissionContent>().Where(row => row.m_Node_Get.ActiveInTree).ToList();
        Assert.Contains(ready, row => row.m_Text_Progress.Text.Split('/') is [var done, var goal] && int.Parse(done) > int.Parse(goal));
    }

    private static QUEST_DATA Mission(
        int id, string goals, int value = 0, int step = 0, eBlockType period = eBlockType.NONE, string start = "", string end = "") => new()
    {
        m_M_QUEST = new M_QUEST { m_QuestID = id, m_TypeNumJson = goals, m_BlockType = period, m_StartDatetime = start, m_EndDatetime = end },
        m_T_BLOCK = new T_BLOCK { m_Value = value, m_Step = step },
    };
}
