using Quillmoor.Records;
using Quillmoor.Server;

namespace Quillmoor.Play.Tests;

/// <summary>Two games on two screens, which know each other only by the server.</summary>
public sealed class TogetherTests : IDisposable
{
    private const int CardsByHand = 3;

    private static readonly TimeSpan LongestBattle = TimeSpan.FromMinutes(6);

    private readonly VirtualScreen _screen = new();
    private readonly Machine _first = new();
    private readonly Machine _second;

    public TogetherTests() => _second = new Machine(_first) { Screen = _screen };

    public void Dispose()
    {
        _second.Dispose();
        _first.Dispose();
        _screen.Dispose();
    }

    [PlayFact]
    public async Task Two_players_find_each_other_in_the_arena_and_see_the_same_battle_end()
    {
        var names = new[] { "Rita", "Hugo" };
        await Both((game, player) => game.GoHome(names[player]));
        Promote();
        var results = new string[2];
        using var ready = new Barrier(2);
        await Both((game, player) =>
        {
            game.ComeHome();
            game.GoAtSpeed(1);
            Assert.True(ready.SignalAndWait(TimeSpan.FromMinutes(2)));
            game.Tap("Btn_Arena");
            game.WaitForScene("Battle");
            game.Read(names[1 - player]);
            game.See("Btn_Auto");
            for (var card = 0; card < CardsByHand; card++)
            {
                game.Drag("Deck_Unit", "Guides");
            }

            game.Tap("Btn_Auto");
            game.WaitUntil(() => game.Texts.Split(" | ").Contains("OK"), "the result", LongestBattle);
            game.WaitUntil(() => (results[player] = ResultOn(game)) != "", "who has won");
            game.WaitUntil(() => LeavesTheResult(game), "the way home");
        });
        Assert.Contains((results[0], results[1]), new[] { ("win", "lose"), ("lose", "win"), ("draw", "draw") });
    }

    private Task Both(Action<RunningGame, int> play) => Task.WhenAll(
        Task.Run(() => _first.Play(game => play(game, 0), "together-1")), Task.Run(() => _second.Play(game => play(game, 1), "together-2")));

    /// <summary>Beginners would meet the computer.</summary>
    private void Promote()
    {
        _first.StopServer();
        using (var database = new Database(Path.Combine(_first.ServerData, "players.db")))
        {
            var players = new PlayerStore(database);
            for (var id = PlayerStore.FirstID; players.Find(id) is { } player; id++)
            {
                player.Profile.m_TutorialFlag = (int)eTutorial.END;
                player.Arena.m_RankID = 2;
                player.Battles(eBattleType.ARENA).m_Win = 3;
                players.Save(player);
            }
        }

        _first.StartServer();
    }

    private static string ResultOn(RunningGame game)
    {
        var texts = game.Texts;
        return texts.Contains("勝利") ? "win" : texts.Contains("敗北") ? "lose" : texts.Contains("引き分け") ? "draw" : "";
    }

    private static bool LeavesTheResult(RunningGame game)
    {
        game.TapIfThere("ScreenTap");
        game.TapIfThere("Battle_ResultRewardWindow/Back/Ok");
        game.TapIfThere("Battle_ResultFollowWindow/Page/Btn_OK");
        return game.Scene == "MenuCube";
    }
}
