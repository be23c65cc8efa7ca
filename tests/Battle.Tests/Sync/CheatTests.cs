using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

/// <summary>A modified client plays for the back. Whatever it sends, its side wins no battle that it wouldn't win fairly.</summary>
public sealed class CheatTests
{
    private const int Battles = 4;
    private const int LongestBattle = 6500;

    private static readonly Dictionary<string, Action<Battle_Player>> Cheats = new()
    {
        ["fair play"] = _ => { },
        ["hits left out"] = player => Commands(player).RemoveAll(command => command.m_Command == eSyncCommand.UNIT_FORCEDAMAGE),
        ["hits made smaller"] = player => Commands(player).ForEach(static command => Soften(command)),
        ["late hits"] = player => Commands(player).RemoveAll(_ => player.Context.Ticks % 60 != 0),
        ["a heal in every tick"] = player => player.SyncForceHeal(player.GetKing(), 1000),
        ["unpaid cards"] = PlayWithoutPower,
        ["cards beside the other king"] = player => Commands(player).ForEach(command => Misplace(player, command)),
        ["somebody else's unit"] = player => player.SyncAddStageUnit(new AddUnitData(Giant(), -player.GetKing().m_Pos)),
        ["a healer in every tick"] = player => Tap(player, TapType.TAP_HEALER2, unit => unit.IsHealer),
        ["skills again and again"] = player => Tap(player, TapType.TAP_SKILL, unit => !unit.IsSpecialUnit),
        ["a developer's order"] = player => player.SyncDebugCommand(eDebugCommand.WIN),
        ["a king in the other half"] = player => player.SyncSetTargetPos(
            player.GetKing(), player.Context.GetPost(player.GetOpponentTeam().m_FieldSide, eJobTitle.KING)),
        ["a king who runs away"] = player => player.SyncSetTargetPos(player.GetKing(), new Vec2(0, 40)),
    };

    private static readonly Lazy<int> FairWins = new(() => CountWins("fair play"));

    public static TheoryData<string> Names => [.. Cheats.Keys.Skip(1)];

    [Theory]
    [MemberData(nameof(Names))]
    public void Nobody_wins_by(string cheat) => Assert.InRange(CountWins(cheat), 0, FairWins.Value);

    [Theory]
    [MemberData(nameof(Names))]
    public void Honest_clients_agree_about(string cheat)
    {
        var room = new FakeRoom(clients: 4, delay: 2, jitter: 3);
        var clients = LockstepClient.JoinFour(room, seed: 2);
        for (var step = 0; step < 1500; step++)
        {
            if (clients[1].Context.IsBattle && clients[1].Context.Players[1].GetKing() is not null)
            {
                Cheats[cheat](clients[1].Context.Players[1]);
            }

            LockstepClient.Run(room, clients, steps: 1);
        }

        LockstepClient[] honest = [clients[0], clients[2], clients[3]];
        Assert.Single(honest.Select(client => VerdictOf(client.Context)).Distinct());
        Assert.True(VerdictOf(honest[0].Context) is { HasRefused: true } or { Cheat: 1 });
    }

    /// <summary>The next card moves into the slot while both orders are on their way.</summary>
    [Fact]
    public void Two_quick_cards_from_one_slot_arent_refused()
    {
        var room = new FakeRoom(clients: 2, delay: 2);
        var clients = LockstepClient.JoinBoth(room, seed: 1);
        var player = clients[1].Context.Players[1];
        clients[1].Context.IsAutoBattle = false;
        LockstepClient.Run(room, clients, steps: 400);

        foreach (var card in (UNIT_INFO[])[player.m_BattleDeck[0], player.m_BattleDeck[Battle_Player.c_SelectDeckSlot]])
        {
            Assert.Equal(card, player.m_BattleDeck[0]);
            Assert.True(player.m_ActionPower >= card.ParamCalc.m_Cost);
            player.SetStageUnit(card, player.GetKing().m_Pos);
        }

        LockstepClient.Run(room, clients, steps: 30);
        Assert.Equal(0, clients[0].Context.Referee.CountRefused(clients[0].Context.Players[1]));
        Assert.Equal("", clients[0].FindDifference(clients[1]));
    }

    /// <summary>Kings of other servers may have a tap skill. Players can't tap them, but auto battle uses it.</summary>
    [Fact]
    public void Nobody_loses_because_auto_battle_uses_a_kings_skill()
    {
        var room = new FakeRoom(clients: 2, delay: 2);
        var clients = LockstepClient.JoinBoth(room, seed: 1);
        foreach (var player in clients.SelectMany(client => client.Context.Players))
        {
            player.GetKing().m_CurrentUnitParam.m_TapSkillType = TapSkillType.TAP_SKILL_DEFENSE_POWERUP;
        }

        LockstepClient.Run(room, clients, steps: 900);
        Assert.True(clients[0].Context.Players[0].GetKing().m_TapUsed);
        Assert.All(clients, client => Assert.False(client.Context.EndOfTheMatch));
    }

    [Fact]
    public void Clients_with_diverged_battles_neither_win_nor_lose()
    {
        var room = new FakeRoom(clients: 2, delay: 2);
        var clients = LockstepClient.JoinBoth(room, seed: 1);
        LockstepClient.Run(room, clients, steps: 250);
        clients[1].Context.Players[0].GetKing().m_HpNow--;
        LockstepClient.Run(room, clients, steps: 150);

        Assert.All(clients, client => Assert.Equal((true, eFieldSide.NUM), (client.Context.EndOfTheMatch, client.Context.m_WinnerPlayerSide)));
        Assert.All(clients, client => Assert.True(client.Context.Referee.HasGivenUp));
    }

    /// <summary>Counts the wins seen by the honest client.</summary>
    private static int CountWins(string cheat) => Enumerable.Range(1, Battles).AsParallel().Count(seed => Play(seed, Cheats[cheat]));

    private static bool Play(int seed, Action<Battle_Player> cheat)
    {
        var room = new FakeRoom(clients: 2, delay: 2);
        var clients = LockstepClient.JoinBoth(room, seed);
        var (honest, changed) = (clients[0].Context, clients[1].Context);
        for (var step = 0; step < LongestBattle && !honest.EndOfTheMatch; step++)
        {
            if (changed.IsBattle && changed.Players[1].GetKing() is not null)
            {
                cheat(changed.Players[1]);
            }

            LockstepClient.Run(room, clients, steps: 1);
        }

        Assert.True(honest.EndOfTheMatch);
        return honest.m_WinnerPlayerSide == eFieldSide.BACK;
    }

    private static (int? Cheat, bool HasRefused, eFieldSide Winner) VerdictOf(BattleContext client) =>
        (client.Referee.Cheat?.m_PlayerNo, client.Referee.CountRefused(client.Players[1]) > 0, client.m_WinnerPlayerSide);

    private static List<SyncCommand> Commands(Battle_Player player) => player.m_SyncPlayer.m_CommandList;

    private static void Soften(SyncCommand command)
    {
        if (command.m_Command == eSyncCommand.UNIT_FORCEDAMAGE)
        {
            command.m_Data[2] = command.Int(2) / 2;
        }
    }

    /// <summary>Rarely enough for the hand to stay the same on all clients.</summary>
    private static void PlayWithoutPower(Battle_Player player)
    {
        const int pause = 30;
        if (player.Context.Ticks % pause == 0 && player.m_BattleDeck[0].ParamCalc.m_Cost > player.m_ActionPower + 1)
        {
            player.SliceDeck_Slot(player.m_BattleDeck[0], player.GetKing().m_Pos);
        }
    }

    private static void Misplace(Battle_Player player, SyncCommand command)
    {
        if (command.m_Command == eSyncCommand.UNIT_ADD_I)
        {
            command.m_Data[1] = player.GetOpponentTeam().GetTeamLeader().GetKing()?.m_Pos ?? Vec2.Zero;
        }
    }

    private static void Tap(Battle_Player player, TapType type, Predicate<Battle_StageUnit> who)
    {
        foreach (var unit in player.m_BattleUnitList.FindAll(who))
        {
            player.SyncUnitClick(type, unit.m_UniqNo);
        }
    }

    private static UNIT_INFO Giant()
    {
        var info = TestBattle.Card(48);
        info.BattleCalcSetupLevel(4, 1000, 1);
        return info;
    }
}
