using Quillmoor.Records;
using Quillmoor.Server;
using static Quillmoor.Records.NewsFlag;

namespace Quillmoor.Play.Tests;

/// <summary>The home in everyday use.</summary>
public sealed class HomeTests : IDisposable
{
    private readonly Machine _machine = new();

    public void Dispose() => _machine.Dispose();

    [PlayFact]
    public void The_cube_turns_by_tab_and_by_swipe() => _machine.Play(game =>
    {
        game.GoHome("Rita");
        game.Tap("Tab_0");
        game.See("Deck_Dropdown");
        game.Tap("Tab_1");
        game.See("Btn_Arena");
        game.Drag("Btn_Practice", "Btn_Multi");
        game.See("Deck_Dropdown");
    });

    [PlayFact]
    public void A_search_for_an_opponent_can_be_cancelled() => _machine.Play(game =>
    {
        game.GoHome("Rita");
        game.Tap("EmblemBack");
        game.Read("エンブレム");
        game.Tap("Close");
        game.SlowDownToMeet();
        game.Tap("Btn_Multi");
        game.WaitForScene("Matching");
        game.Tap("Btn_Cancel");
        game.WaitForScene("MenuCube");
        game.See("Btn_Arena");
    });

    [PlayFact]
    public void A_unit_is_dragged_into_the_deck_and_stays_there()
    {
        var cost = "";
        _machine.Play(game =>
        {
            game.GoHome("Rita");
            game.Tap("Tab_0");
            game.See("Deck_Dropdown");
            var before = game.TextOf("AverageCost/Number");
            game.Drag("ListCards/インクのしずく", "DeckCards/野うさぎの従者");
            game.See("ListCards/野うさぎの従者");
            cost = game.TextOf("AverageCost/Number");
            Assert.NotEqual(before, cost);
        });
        _machine.Play(game =>
        {
            game.ComeHome();
            game.Tap("Tab_0");
            game.See("ListCards/野うさぎの従者");
            Assert.Equal(cost, game.TextOf("AverageCost/Number"));
        });
    }

    [PlayFact]
    public void A_new_day_greets_the_player_before_the_home_can_be_used()
    {
        _machine.Play(game => game.GoHome("Rita"));
        _machine.ChangeData(database =>
        {
            var players = new PlayerStore(database);
            var player = players.Find(PlayerStore.FirstID)!;
            player.Data.m_T_USER_LOGIN.m_LastLoginDatetime = DateText.Write(RecordContext.Now().AddDays(-1));
            players.Save(player);
        });
        _machine.Play(game => game.ComeHome());

        using var database = _machine.StopAndRead();
        var data = new PlayerStore(database).Find(PlayerStore.FirstID)!.Data;
        Assert.Equal((2, false), (data.m_T_USER_LOGIN.m_LoginDayNum, data.IsNewsFlag(NEWS_FLAG_INFOMATION)));
    }

    [PlayFact]
    public void A_unit_levels_up_for_coins() => _machine.Play(game =>
    {
        game.GoHome("Rita");
        game.Tap("Tab_0");
        game.Tap("DeckCards/ファーン");
        game.Tap("Btn_Growth");
        game.Tap("Btn_LEVEL_UP");
        game.Tap("Btn_Ok");
        game.WaitUntil(() => game.TextOf("Btn_Ok/Label") == "次へ", "the end of the growth");
        game.Tap("Btn_Back");
        game.WaitUntil(() => game.TextOf("Menu_Profile_UnitWindow/Window/Frame/Body/Level/Number") == "2", "the second level");
    });
}
