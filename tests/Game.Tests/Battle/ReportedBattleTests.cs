using System.Numerics;
using Newtonsoft.Json.Linq;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>Battles started from the home and reported to the server's own rules. Any refusal fails the test.</summary>
public sealed class ReportedBattleTests : OfflineGameTests
{
    private static Scene_Battle Scene => Scene_Battle.Instance;

    [Theory]
    [InlineData(eBattleType.ARENA)]
    [InlineData(eBattleType.FREE_MULTI)]
    [InlineData(eBattleType.STORY)]
    [InlineData(eBattleType.PRACTICE)]
    public void The_server_accepts_a_victory_and_the_computers_report(eBattleType type)
    {
        const double longerThanTheShortest = 25;
        var wins = AppManager.UserData.GetBattleData(type).m_Win;
        AppManager.GameData.Battle = new ChosenBattle(type) { s_StoryChapter = 1, s_StoryEpisode = 1 };
        _game.Open(nameof(AppManager.eScene.Battle));
        Until(() => Scene.m_State == Scene_Battle.eState.MAIN);
        Until(() => Heard() && Scene.Context.SyncGetTimer() > longerThanTheShortest);
        Scene.Context.SetResultWinner(eFieldSide.FRONT);
        Until(() => Scene.m_State == Scene_Battle.eState.RESULT_WAIT);
        Until(AppManager.Server.IsTaskEnd);

        AppManager.UserData.LoadUserData();
        Until(AppManager.Server.IsTaskEnd);
        Assert.Equal(wins + 1, AppManager.UserData.GetBattleData(type).m_Win);
    }

    [Theory]
    [InlineData(true, "800")]
    [InlineData(false, "0")]
    public void A_chance_battle_shows_the_reward_that_the_server_pays(bool isPaid, string shown)
    {
        var rules = AppManager.Server.Rules;
        AppManager.Server.Rules = call => WithChance(rules(call), isPaid);
        AppManager.GameData.Battle = new ChosenBattle(eBattleType.ARENA);
        _game.Open(nameof(AppManager.eScene.Battle));
        Until(() => Scene.m_State == Scene_Battle.eState.MAIN);
        Scene.Context.SetResultWinner(eFieldSide.FRONT);
        Until(() => Scene.m_State == Scene_Battle.eState.RESULT_WAIT);
        _game.Tap("ScreenTap");
        Until(() => Scene.m_State == Scene_Battle.eState.CHANCE_WINDOW);
        Assert.Equal(shown, Scene.m_Node_Chat.GetBelow<Event_Chance_Bounus>().m_Prize.m_Text_Reward.Text);
    }

    /// <summary>Some servers always send the same number of computer players, and leave out of a result what the player already has.</summary>
    [Theory]
    [InlineData(eBattleType.ARENA, true)]
    [InlineData(eBattleType.FREE_MULTI, false)]
    public void The_answers_of_other_servers_lead_to_a_complete_result(eBattleType type, bool hasPoints)
    {
        var rules = AppManager.Server.Rules;
        AppManager.Server.Rules = call =>
        {
            var answer = rules(call);
            return call["api"] == "NPC" ? answer with { Data = WithMoreComputers(answer.Data) }
                : call.GetValueOrDefault("mod") == "Result" ? answer with { Data = """{"m_BattlePoint":0}""" }
                : answer;
        };
        AppManager.GameData.Battle = new ChosenBattle(type);
        _game.Open(nameof(AppManager.eScene.Battle));
        Until(() => Scene.m_State == Scene_Battle.eState.MAIN);
        Scene.Context.SetResultWinner(eFieldSide.FRONT);
        Until(() => Scene.m_State == Scene_Battle.eState.RESULT_WAIT);

        var points = Scene.m_Node_UI.FindDeep("player1_winpoint").Get<Label>().Text;
        Assert.Equal(hasPoints ? $"{AppManager.UserData.GetHaveItemNum(ITEM_ID.ARENA_POINT)}" : "", points);
    }

    private static string WithMoreComputers(string answer)
    {
        var data = JObject.Parse(answer);
        var computers = (JArray)data["m_NPCData"]!;
        computers.Add(computers[0].DeepClone());
        return data.ToString();
    }

    private static ServerAnswer WithChance(ServerAnswer answer, bool isPaid)
    {
        var data = answer.Data == "" ? [] : JObject.Parse(answer.Data);
        if (data[nameof(SERVER_TASK_BATTLE_START.m_CHANCE_DATA)] is { } chance)
        {
            chance["m_M_CHANCE_SYSTEM"] = JObject.FromObject(new
            {
                m_ChanceID = 1, m_ChanceType = 1, m_WinTypeJson = $"[{(int)eApplyType.ITEM}]", m_WinIDJson = $"[{ITEM_ID.COIN}]", m_WinNumJson = "[800]"
            });
        }

        if (data.ContainsKey(nameof(SERVER_TASK_BATTLE_RESULT.m_FRIEND_INFO)) && isPaid)
        {
            data[nameof(SERVER_TASK_BATTLE_RESULT.m_chanceRewardData)] = new JArray(
                JObject.FromObject(new { m_ApplyType = (int)eApplyType.ITEM, m_ApplyID = ITEM_ID.COIN, m_ApplyNum = 800 }));
        }

        return answer with { Data = data.Count == 0 ? "" : data.ToString() };
    }

    /// <summary>In a story the battle waits for a tap while a character speaks.</summary>
    private bool Heard()
    {
        if (Scene.m_Fukidashi.Node.Active)
        {
            Drag(OnScreen(Vector2.Zero));
        }

        return !Scene.m_Fukidashi.Node.Active;
    }
}
