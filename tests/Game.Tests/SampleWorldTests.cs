using Newtonsoft.Json.Linq;

namespace Quillmoor.Game.Tests;

/// <summary>Previews, and the test of all texts, only see rows that exist in the sample world.</summary>
public sealed class SampleWorldTests : OfflineGameTests
{
    [Fact]
    public void Every_list_of_the_server_has_rows()
    {
        var me = AppManager.UserData.m_UserID;
        (string Call, string Parameters, string List)[] lists =
        [
            ("Friend/List", "", "m_FriendList"),
            ("Friend/List", "", "m_ApplyingList"),
            ("Friend/List", "", "m_PendingList"),
            ("Friend/TimeLine", "id=0 tp=0", "m_TimeLineList"),
            ("Present/List", "tp=0 pg=0", "m_PresentList"),
            ("Present/List", "tp=1 pg=0", "m_PresentList"),
            ("Quest/List", "", "m_QuestList"),
            ("LoginBonus/TimeList", "", "m_TimeBonusList"),
            ("Gacha/List", "", "m_GachaDetailList"),
            ("Shop/List", "", "m_ShopList_SPECIAL"),
            ("Competitions/GetRecommendCompeDataList", "id=0", "m_CompetitionsList"),
            ("Competitions/UserParticipation", $"id={me}", "m_CompeParticipantData"),
            ("UserRanking/Top", "tp=0", "m_RankingList"),
            ("UserRanking/Top", "tp=1", "m_RankingList"),
            ("Battle/History", "id=10", "m_History"),
            ("Battle/History", "id=12", "m_History"),
            ("EventBanner", "", "m_M_EVENT_BANNER_LIST"),
            ("EventBattle/GetStartUpData", "", "m_RewardList"),
            ("WorldBattle", "", "m_RecordList"),
        ];
        Assert.DoesNotContain(lists, list => Rows(list.Call, list.Parameters, list.List) == 0);
    }

    [Fact]
    public void A_day_later_stamps_and_prizes_wait()
    {
        var own = _game.Ask("Competitions/UserParticipation", [KeyValuePair.Create("id", $"{AppManager.UserData.m_UserID}")]);
        var competition = $"id={JObject.Parse(own.Data).SelectToken("m_CompetitionsData.m_Competitions.m_CompetitionsID")}";
        Assert.Equal((0, 0), (Rows("Competitions/GetReward", competition, "m_RewardList"), Rows("LoginBonus/LoginList", "", "m_LoginBonusList")));
        _game.ComeBackLater(24);
        Assert.Equal(1, Rows("LoginBonus/LoginList", "", "m_LoginBonusList"));
        Assert.NotEqual(0, Rows("Competitions/GetReward", competition, "m_RewardList"));
    }

    private int Rows(string call, string parameters, string list)
    {
        var given = parameters.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(one => one.Split('='));
        var answer = _game.Ask(call, given.Select(one => KeyValuePair.Create(one[0], one[1])));
        return answer.Data == "" ? 0 : JObject.Parse(answer.Data)[list]?.Count() ?? 0;
    }
}
