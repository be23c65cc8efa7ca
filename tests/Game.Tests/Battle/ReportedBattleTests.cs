using System.Numerics;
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
