using System.Runtime.CompilerServices;
using Quillmoor.Records;
using Quillmoor.Server;

namespace Quillmoor.Play.Tests;

/// <summary>Games on separate screens that are only connected by the server.</summary>
public sealed class TogetherTests : IDisposable
{
    private const int CardsByHand = 3;

    /// <summary>
    /// Cards so much stronger than the kings end a battle within a minute, but not before the server accepts a victory. Tests with
    /// spectators need longer battles.
    /// </summary>
    private const int LevelOfCards = 100;

    /// <summary>Beginners are matched with the computer.</summary>
    private const int WonBefore = 3;

    /// <summary>Enough to lose some, and too few for the next rank.</summary>
    private const int PointsBefore = 50;

    private static readonly string[] Names = ["Rita", "Hugo", "Olga", "Timo"];
    private static readonly TimeSpan LongestBattle = TimeSpan.FromMinutes(6);

    private readonly List<VirtualScreen> _screens = [];
    private readonly List<Machine> _machines = [new Machine()];

    public void Dispose()
    {
        _machines.Reverse();
        _machines.ForEach(machine => machine.Dispose());
        _screens.ForEach(screen => screen.Dispose());
    }

    [PlayFact]
    public async Task Two_players_find_each_other_in_the_arena_and_see_the_same_battle_end()
    {
        var results = await Fight(people: 2, "Btn_Arena");
        Assert.Contains((results[0], results[1]), new[] { ("win", "lose"), ("lose", "win"), ("draw", "draw") });
    }

    [PlayFact]
    public async Task Four_players_fight_two_against_two()
    {
        var results = await Fight(people: 4, "Btn_Multi");
        Assert.Contains(string.Join(' ', results.Order()), new[] { "lose lose win win", "draw draw draw draw" });
    }

    [PlayFact]
    public async Task Friends_accept_an_invitation_to_two_on_two()
    {
        const int people = 4;
        await ComeTogether(people);
        var results = new string[people];
        using var ready = new Barrier(people);
        await All((game, player) =>
        {
            game.ComeHome();
            game.Tap("Btn_Friend");
            game.See("Btn_Battle");
            Meet(ready);
            if (player == 0)
            {
                game.Tap("Btn_Battle");
                game.Tap("Btn_Multi");
                game.SlowDownToMeet();
            }
            else
            {
                game.Read("チームバトルをしませんか？");
                game.SlowDownToMeet();
                game.Tap("Btn_R");
            }

            game.MeetInBattle();
            results[player] = SeeTheEnd(game);
        });
        Assert.Contains(string.Join(' ', results.Order()), new[] { "lose lose win win", "draw draw draw draw" });
    }

    [PlayFact]
    public Task Opponents_in_a_chance_duel_become_friends() => FightByChance(duel: true, "lose win");

    [PlayFact]
    public Task Chance_partners_fight_a_boss_together() => FightByChance(duel: false, "win win", "lose lose");

    [PlayFact]
    public async Task After_the_opponent_leaves_a_player_beats_the_computer()
    {
        await ComeTogether(people: 2, levelOfCards: 40, levelOfOthers: 1);
        var line = _machines[1].UseLossyLine();
        using var both = new Barrier(2);
        await All((game, player) =>
        {
            Search(game, player, both, "Btn_Arena");
            LeaveToComputer(game);
            Meet(both);
            if (player == 1)
            {
                line.Cut();
                game.Read("バトルを終了します");
                return;
            }

            game.WaitUntilShown("コンピューターが戦います");
            game.WaitUntil(() => ResultOn(game) != "", "the result", LongestBattle);
            Assert.Equal("win", ResultOn(game));
            game.WaitUntil(() => game.Sees("Battle_ResultRewardWindow/Back/Ok") || LeavesTheResult(game), "the reward");
            Assert.Equal("Battle", game.Scene);
        });
    }

    /// <summary>
    /// The player with the stronger cards leaves, and the computer wins with them. QUILLMOOR_DUELS=10 plays ten duels, three of them like that
    /// and the others to the end; they take half an hour.
    /// </summary>
    [PlayFact]
    public async Task Duels_on_bad_lines_end_alike_for_both_and_cost_nothing_to_those_who_stay()
    {
        const int others = 4;
        var duels = int.TryParse(Environment.GetEnvironmentVariable("QUILLMOOR_DUELS"), out var wanted) ? wanted : 1;
        await ComeTogether(people: 2);
        _machines.ForEach(machine => machine.UseLossyLine().Worsen());
        for (var duel = 0; duel < duels; duel++)
        {
            var leaver = duel % others == 0 ? duel / others % 2 : -1;
            BeginAnew(strongest: leaver);
            var results = new string[2];
            using var both = new Barrier(2);
            await All((game, player) =>
            {
                Search(game, player, both, "Btn_Arena");
                LeaveToComputer(game);
                results[player] = player == leaver ? "left" : SeeResult(game);
            });

            if (leaver >= 0)
            {
                _machines[leaver].Play(ReadThatItIsLost, $"together-{leaver + 1}");
            }

            var standings = ReadStandings();
            Console.WriteLine($"Duel {duel + 1}: {string.Join(", ", results.Zip(standings))}");
            Assert.Contains(string.Join(' ', results.Order()), new[] { "lose win", "draw draw", "left lose", "left win", "draw left" });
            foreach (var (result, (points, defeats)) in results.Zip(standings))
            {
                var isDefeat = result == "left" || (leaver < 0 && result == "lose");
                Assert.Equal((isDefeat, isDefeat), (points < PointsBefore, defeats > 0));
            }
        }
    }

    /// <summary>The player with the stronger cards, so that the computer wins with them.</summary>
    [PlayFact]
    public async Task A_game_that_stands_still_again_and_again_has_lost_and_the_other_hasnt()
    {
        const int seconds = 11;
        await ComeTogether(people: 2);
        BeginAnew(strongest: 1);
        using var both = new Barrier(2);
        await All((game, player) =>
        {
            Search(game, player, both, "Btn_Arena");
            LeaveToComputer(game);
            Meet(both);
            if (player == 0)
            {
                SeeResult(game);
                return;
            }

            for (var stop = 0; stop < 10 && !game.HasShown("バトルを終了します"); stop++)
            {
                game.Sleep(() => Thread.Sleep(TimeSpan.FromSeconds(seconds)));
                Thread.Sleep(TimeSpan.FromSeconds(1));
            }

            game.Read("バトルを終了します");
        });

        _machines[1].Play(ReadThatItIsLost, "together-2");
        var standings = ReadStandings();
        Assert.Equal((false, 0), (standings[0].Points < PointsBefore, standings[0].Defeats));
        Assert.Equal((true, 1), (standings[1].Points < PointsBefore, standings[1].Defeats));
    }

    /// <summary>The loser's computer goes to sleep just before it can report the battle's end.</summary>
    [PlayFact]
    public async Task A_winner_continues_though_the_opponent_is_silent()
    {
        await ComeTogether(people: 2, levelOfCards: 40, levelOfOthers: 1);
        var line = _machines[1].UseLossyLine();
        using var both = new Barrier(2);
        var winner = Task.Run(() =>
        {
            _machines[0].Play(
                game =>
                {
                    Search(game, 0, both, "Btn_Arena");
                    Assert.Equal("win", SeeTheEnd(game));

                    // If this game was slow, the other has been silent for so long that the victory counted immediately.
                    if (game.HasShown("相手の結果を待っています"))
                    {
                        game.WaitUntilShown("待っていたバトルの結果が出ました");
                    }
                },
                "silence-1");
            _machines[0].Play(game => game.ComeHome(), "silence-1");
        });
        await Task.WhenAll(winner, Task.Run(() => _machines[1].Play(
            game =>
            {
                Search(game, 1, both, "Btn_Arena");
                LeaveToComputer(game);
                line.CutBeforeReport();
                game.WaitUntil(() => line.IsCut, "the report", LongestBattle);
                game.Sleep(() =>
                {
                    line.Mend();
                    Task.WaitAny(winner);
                });
                Assert.Equal("lose", SeeResult(game));
            },
            "silence-2")));

        using var database = _machines[0].StopAndRead();
        var players = new PlayerStore(database);
        foreach (var player in new[] { PlayerStore.FirstID, PlayerStore.FirstID + 1 }.Select(id => players.Find(id)!))
        {
            var battles = player.Battles(eBattleType.ARENA);
            Assert.Equal(player.Profile.m_DisplayName == Names[0] ? (WonBefore + 1, 0) : (WonBefore, 1), (battles.m_Win, battles.m_Lose));
        }
    }

    [PlayFact]
    public async Task A_player_can_watch_a_friend_fight()
    {
        await ComeTogether(people: 2, levelOfCards: 10);
        using var both = new Barrier(2);
        await All((game, player) =>
        {
            game.ComeHome();
            game.SetSpeed(1);
            if (player == 0)
            {
                game.Tap("Btn_Arena");
                game.See("Btn_Auto");
                Meet(both);
                game.WaitUntil(() => game.TextOf("Watchers/Count/Number") == "1", "a spectator");
                Meet(both);
                return;
            }

            Meet(both);
            game.Tap("Btn_Friend");
            game.Tap("Tabs/Tab_1");
            game.Tap("Btn_Menu");
            game.Tap("Entries/WATCH");
            game.Tap("Btn_OK");
            game.See("Btn_Front");
            game.Read(Names[0]);
            Meet(both);

            // The friend's game has ended, and with it the battle to watch.
            game.Tap("Btn_OK_Page");
            game.WaitForScene("MenuCube");
        });
    }

    /// <summary>A battle of strangers, after which one of them sends the other a friend request.</summary>
    private async Task FightByChance(bool duel, params string[] ends)
    {
        var results = await Fight(people: 2, "Btn_Arena", chance: duel ? 1 : 2);
        Assert.Contains(string.Join(' ', results.Order()), ends.Append("draw draw"));
        using var database = _machines[0].StopAndRead();
        Assert.Contains(PlayerStore.FirstID + 1, new FriendStore(database).FriendIDs(PlayerStore.FirstID));
    }

    /// <summary>All players search at once, and leave the battle to the computer after some cards.</summary>
    /// <param name="chance">The row of the chance battle to trigger; 0 for an ordinary one.</param>
    private async Task<string[]> Fight(int people, string search, int chance = 0)
    {
        await ComeTogether(people, chance);
        var results = new string[people];
        using var ready = new Barrier(people);
        await All((game, player) =>
        {
            Search(game, player, ready, search);
            results[player] = SeeTheEnd(game);
        });
        return results;
    }

    /// <summary>From the first card to the return home.</summary>
    private static string SeeTheEnd(RunningGame game)
    {
        LeaveToComputer(game);
        return SeeResult(game);
    }

    private static string SeeResult(RunningGame game)
    {
        game.WaitUntil(() => game.Texts.Split(" | ").Contains("OK"), "the result", LongestBattle);
        var result = "";
        game.WaitUntil(() => (result = ResultOn(game)) != "", "the winner");
        game.WaitUntil(() => LeavesTheResult(game), "the way home");
        return result;
    }

    /// <summary>From the start to the battle against all other players.</summary>
    private void Search(RunningGame game, int player, Barrier ready, string search)
    {
        game.ComeHome();
        game.SlowDownToMeet();
        Meet(ready);
        game.Tap(search);

        // A computer may be later than the others' searches last. So games nearly stand still until all players are there, and run slowly
        // until they see each other.
        game.WaitForScene("Matching");
        game.SetSpeed(0.01);
        Meet(ready);
        game.SetSpeed(0.05);
        foreach (var other in Names.Take(_machines.Count).Where(name => name != Names[player]))
        {
            game.Read(other);
        }

        game.SlowDownToMeet();
        game.MeetInBattle();
    }

    /// <summary>Turns on automatic play after some cards.</summary>
    private static void LeaveToComputer(RunningGame game)
    {
        for (var card = 0; card < CardsByHand; card++)
        {
            game.Drag("Deck_Unit", "Guides");
        }

        game.Tap("Btn_Auto");
    }

    /// <summary>Limits the wait for a player whose game has failed.</summary>
    private static void Meet(Barrier players) => Assert.True(players.SignalAndWait(TimeSpan.FromMinutes(5)), "A player didn't arrive in time.");

    /// <param name="levelOfOthers">The level of all players but the first; the same if omitted.</param>
    private async Task ComeTogether(int people, int chance = 0, int levelOfCards = LevelOfCards, int? levelOfOthers = null)
    {
        while (_machines.Count < people)
        {
            _screens.Add(new VirtualScreen());
            _machines.Add(new Machine(_machines[0]) { Screen = _screens[^1] });
        }

        await All((game, player) => game.GoHome(Names[player]));
        Promote(chance, levelOfCards, levelOfOthers ?? levelOfCards);
    }

    private Task All(Action<RunningGame, int> play) => Task.WhenAll(
        _machines.Select((machine, player) => Task.Run(() => machine.Play(game => play(game, player), $"together-{player + 1}"))));

    /// <summary>
    /// Beginners would be matched with the computer, and chance battles end differently, so they only come on request. Otherwise all are
    /// friends.
    /// </summary>
    private void Promote(int chance, int levelOfCards, int levelOfOthers) => _machines[0].ChangeData(database =>
    {
        const int chancesOfDay = 3;
        const int certain = 1000;
        var players = new PlayerStore(database);
        for (var id = PlayerStore.FirstID; players.Find(id) is { } player; id++)
        {
            player.Arena.m_RankID = 2;
            player.Battles(eBattleType.ARENA).m_Win = WonBefore;
            player.Counter(eCounter.CHANCE_BATTLE, 0).m_Value = chance == 0 ? chancesOfDay : 0;
            player.Counter(eCounter.CHANCE_BATTLE, 0).m_UpdateDatetime = AppDateTime.GetNowToString();
            player.Data.m_T_MATCHING.m_ChancePoint = certain;

            // Friends waiting to be greeted would cover the home.
            player.LastGreeting = AppDateTime.GetNowToString();
            SetCards(player, player.Profile.m_DisplayName == Names[0] ? levelOfCards : levelOfOthers);
            players.Save(player);
        }

        if (chance == 0)
        {
            var friends = new FriendStore(database);
            for (var id = PlayerStore.FirstID; players.Find(id) is not null; id++)
            {
                for (var other = PlayerStore.FirstID; other < id; other++)
                {
                    friends.Link(other, id, T_FRIEND.eStatus.FRIEND, T_FRIEND.eStatus.FRIEND);
                }
            }
        }
        else
        {
            database.Execute(FormattableStringFactory.Create(
                $"CREATE TRIGGER kind AFTER INSERT ON chances BEGIN UPDATE chances SET chance = {chance}; END"));
        }
    });

    private static void ReadThatItIsLost(RunningGame game)
    {
        game.Read("このバトルは負けになります");
        game.Tap("Btn_OK_Page");
        game.See("Tap");
    }

    /// <param name="strongest">The player with the best cards; -1 if all have the same.</param>
    private void BeginAnew(int strongest) => ChangePlayers((player, no) =>
    {
        // After some defeats in a row a player would meet the computer.
        var battles = player.Battles(eBattleType.ARENA);
        (battles.m_Lose, battles.m_LossingStreak) = (0, 0);
        player.Arena.m_Point = Holdings.Record(player, ITEM_ID.ARENA_POINT).m_Num = PointsBefore;
        SetCards(player, strongest < 0 || no == strongest ? LevelOfCards : 1);
    });

    private (int Points, int Defeats)[] ReadStandings()
    {
        var standings = new (int, int)[_machines.Count];
        ChangePlayers((player, no) => standings[no] = (player.Arena.m_Point, player.Battles(eBattleType.ARENA).m_Lose));
        return standings;
    }

    /// <param name="change">Gets each player with the number of their machine.</param>
    private void ChangePlayers(Action<Player, int> change) => _machines[0].ChangeData(database =>
    {
        var players = new PlayerStore(database);
        for (var id = PlayerStore.FirstID; players.Find(id) is { } player; id++)
        {
            change(player, Array.IndexOf(Names, player.Profile.m_DisplayName));
            players.Save(player);
        }
    });

    private static void SetCards(Player player, int level)
    {
        foreach (var card in player.Data.m_T_UNIT.ExceptBy(player.Profile.m_MainUnitID, unit => unit.m_UnitID))
        {
            card.m_Level = level;
        }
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
        game.TapIfThere("Btn_OK_Page");
        game.TapIfThere("UI_event_chance01a/TapScreen");
        game.TapIfThere("Tray/Row/Ask");
        if (game.SpotOf("Tray/Row/Paw") is not null)
        {
            game.TapIfThere("Battle_ResultFollowWindow/Page/Btn_OK");
        }

        return game.Scene == "MenuCube";
    }
}
