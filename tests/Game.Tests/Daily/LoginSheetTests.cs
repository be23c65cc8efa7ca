using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;
using static Quillmoor.Records.NewsFlag;

namespace Quillmoor.Game.Tests;

public sealed class LoginSheetTests : OfflineGameTests
{
    [Theory]
    [InlineData(0, 1, "0-1: 1", "Day 1")]
    [InlineData(3, 5, "3-5: 4 5", "Day 4 - Day 5")]
    [InlineData(9, 10, "2-3: 3", "Day 3")]
    [InlineData(13, 16, "6-7: 7", "Day 7")]
    [InlineData(4, 4, "4-4: ", "Day 5")]
    public void New_stamps_follow_from_the_counters(int before, int now, string expected, string days)
    {
        var sheet = Assert.Single(LoginSheet.All(new SERVER_TASK_LOGIN { m_LoginBonusList = [Gift(before, now)] }));
        Assert.Equal(expected, $"{sheet.First}-{sheet.End}: {string.Join(' ', sheet.NewRewards().Select(reward => reward.m_ApplyNum))}");
        Assert.Equal(days, sheet.NewDays());
    }

    /// <summary>Sheets of one kind share the server's list, and may be longer than it.</summary>
    [Fact]
    public void Days_without_a_listed_reward_have_that_of_the_sheet()
    {
        var listed = new M_GIFT_REWARD_LIST { m_Gift_Reward = [new M_GIFT_REWARD { m_ApplyNum = 50 }] };
        var sheet = Assert.Single(LoginSheet.All(new SERVER_TASK_LOGIN { m_LoginBonusList = [Gift(0, 2)], m_LoginBonusReward = [listed] }));
        Assert.Equal([50, 2], sheet.NewRewards().Select(reward => reward.m_ApplyNum));
    }

    /// <summary>The third stamp comes on a Friday; the bits are the days before it on which the others came.</summary>
    [Theory]
    [InlineData(0b111, "Wed Thu Fri Sat Sun Mon Tue")]
    [InlineData(0b10011, "Mon Thu Fri Sat Sun Mon Tue")]
    [InlineData(0b100000001001, "Mon Tue Fri Sat Sun Mon Tue")]
    [InlineData(0, "Wed Thu Fri Sat Sun Mon Tue")]
    public void Weekly_stamps_are_named_after_the_days_they_were_given(int days, string expected)
    {
        var gift = Gift(2, 3);
        gift.m_M_GIFT.m_StartDatetime = "2026-06-03 00:00:00";
        gift.m_T_BLOCK.m_Step = days;
        var sheet = Assert.Single(LoginSheet.All(new SERVER_TASK_LOGIN { m_LoginBonusList = [gift] }));
        Assert.Equal(expected, string.Join(' ', Enumerable.Range(0, 7).Select(sheet.DayName)));
    }

    /// <summary>Other servers send a campaign that isn't running without a counter.</summary>
    [Theory]
    [InlineData(7, 1)]
    [InlineData(0, 0)]
    public void Sheets_of_the_first_days_and_of_campaigns_are_left_out_when_they_are_over(int before, int counter)
    {
        var campaign = Gift(before, before + 1);
        campaign.m_T_BLOCK.m_BlockID = counter;
        var answer = new SERVER_TASK_LOGIN
        {
            m_StartDashBonusList = [Gift(7, 8)], m_CampaignBonusList = [campaign], m_LoginBonusList = [Gift(7, 8)],
        };
        Assert.Equal([LoginSheet.eType.LOGIN], LoginSheet.All(answer).Select(sheet => sheet.Type));
    }

    [Fact]
    public void The_sheets_are_shown_in_turn_and_then_close()
    {
        OpenHome();
        _game.ComeBackLater(24);

        // As if one of the rewards were a new companion.
        AppManager.UserData.m_T_UNIT = AppManager.UserData.m_T_UNIT[..^1];
        Home.RefreshUnit(reload: true);
        Home.PopLoginBonusWindow();
        var seen = new HashSet<string>();
        _game.Until(
            () =>
            {
                if (Home.GetPopupNode().FindBelow<Menu_LoginBonusCommon>() is { } sheet)
                {
                    seen.Add(sheet.GetType().Name);
                    sheet.ClickTap();
                }

                return Home.GetPopupNode().Children.Count == 0;
            },
            "the end of the sheets");
        Assert.Equal([nameof(Menu_StartDashBonusWindow), nameof(Menu_CampaignBonusWindow), nameof(Menu_LoginBonusWindow)], seen);
        Assert.False(AppManager.UserData.IsNewsFlag(NEWS_FLAG_LOGIN_BONUS));
        Assert.StartsWith($"{AppManager.UserData.GetHaveUnitNum():D2}/", Home.GetMenuTeam().m_PossessionCount.Text, StringComparison.Ordinal);
    }

    [Fact]
    public void A_damaged_sheet_leaves_the_way_home_open()
    {
        OpenHome();
        ChangeAnswers("LoginList", _ => """{"m_LoginBonusList":[{"m_M_GIFT":{"m_GiftID":1,"m_ApplyIDJson":"[30]"},"m_T_BLOCK":{"m_Value":1}}]}""");
        Home.PopLoginBonusWindow();
        Until(() => TakeErrors().Length > 0);
        Run(0.1);
        Assert.Empty(Home.GetPopupNode().Children);
    }

    [Fact]
    public void A_sheet_for_more_than_a_week_shows_the_new_stamps_week()
    {
        OpenHome();
        ChangeAnswers("LoginList", _ => """
            {"m_LoginBonusList":[{"m_M_GIFT":{"m_GiftID":1,"m_StartDatetime":"2026-01-01 00:00:00","m_ApplyTypeJson":"[10,10,10,10,10,10,10,10,10]",
            "m_ApplyIDJson":"[30,30,30,30,30,30,30,30,30]","m_ApplyNumJson":"[1,2,3,4,5,6,7,8,9]"},"m_T_BLOCK":{"m_Reference":7,"m_Value":8}}]}
            """);
        var sheet = OpenSheet();
        Until(() => sheet.m_Animator.GetBool("shown"));
        Assert.Equal(["x8", "x9"], sheet.m_BonusNode.Where(day => day.Node.Active).Select(day => day.m_Num.Text));
        Assert.Equal([1, 3], sheet.m_BonusNode.Take(2).Select(day => day.m_Animator.GetInt("type")));
    }

    [Fact]
    public void A_random_reward_is_shown_as_its_capsule()
    {
        OpenHome();
        ChangeAnswers("LoginList", _ => """
            {"m_LoginBonusList":[{"m_M_GIFT":{"m_GiftID":1,"m_StartDatetime":"2026-01-01 00:00:00","m_ApplyTypeJson":"[200]",
            "m_ApplyIDJson":"[50000]","m_ApplyNumJson":"[1]"},"m_T_BLOCK":{"m_Value":1}}]}
            """);
        var sheet = OpenSheet();
        Until(() => sheet.m_Animator.GetBool("shown"));
        Assert.True(sheet.m_BonusNode[0].m_Icon.m_Node_Item.Active);
        Assert.Equal("Bonus capsule x1", sheet.Node.AllBelow<Menu_LoginBonusItemWindow>().First(place => place.Node.Active).m_ItemName.Text);
    }

    [Fact]
    public void The_rewards_close_an_earlier_explanation_and_cover_the_days()
    {
        OpenHome();
        _game.ComeBackLater(24);
        var sheet = OpenSheet();
        Until(() => sheet.m_Animator.GetBool("ready"));
        var day = OnScreen(sheet.m_BonusNode.Last(place => place.m_Icon.m_Node_Item.Active).m_Icon.Node.Position.AsVector2());
        Drag(day);
        Assert.True(AppManager.GetHelpWindow.Active);
        Until(() => sheet.m_Animator.GetBool("shown"));
        Assert.False(AppManager.GetHelpWindow.Active);
        Drag(day);
        Assert.False(AppManager.GetHelpWindow.Active);
        Until(() => !sheet.IsAlive());
    }

    private Menu_LoginBonusCommon OpenSheet()
    {
        Home.PopLoginBonusWindow();
        Until(() => Home.GetPopupNode().FindBelow<Menu_LoginBonusCommon>() is not null);
        return Home.GetPopupNode().FindBelow<Menu_LoginBonusCommon>();
    }

    private static GIFT_DATA Gift(int before, int now) => new()
    {
        m_M_GIFT = new M_GIFT
        {
            m_GiftID = 1, m_ApplyTypeJson = "[10,10,10,10,10,10,10]", m_ApplyIDJson = "[30,30,30,30,30,30,30]", m_ApplyNumJson = "[1,2,3,4,5,6,7]",
        },
        m_T_BLOCK = new T_BLOCK { m_Reference = before, m_Value = now },
    };
}
