using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>
/// Lets the computer play against itself, without a window, a network or a clock. Either one client runs both players, or each player has a
/// client on "Auto" and a third client watches.
/// </summary>
public sealed class ComputerBattle
{
    private const int Watcher = -1;

    private readonly BattleContext[] _clients;
    private readonly InputDelay _delay;

    /// <param name="units">Each player's units: king, healer and guard, then the deck.</param>
    /// <param name="show">Receives the events of the first client.</param>
    /// <param name="bosses">The bosses on the back side.</param>
    public ComputerBattle(
        BattleSettings settings,
        float aiLevel,
        T_UNIT_DATA[][] units,
        bool atThreeClients = false,
        IBattleShow? show = null,
        BossInfo[]? bosses = null)
    {
        _clients = atThreeClients
            ? [Client(eGameMode.HUMAN, 0, show), Client(eGameMode.HUMAN, 1), Client(eGameMode.HUMAN, Watcher)]
            : [Client(eGameMode.CPU, Watcher, show)];
        _delay = new InputDelay(units.Length);

        BattleContext Client(eGameMode players, int localPlayerNo, IBattleShow? show = null) =>
            MakeClient(settings, aiLevel, units, players, localPlayerNo, show, bosses);
    }

    /// <summary>Taps every unit that can be tapped, whether or not the computer would.</summary>
    public bool TapsEverybody { get; init; }

    public BattleContext Context => _clients[0];

    /// <summary>Creates the battle for one client, with all units at their posts.</summary>
    public static BattleContext MakeClient(
        BattleSettings settings,
        float aiLevel,
        T_UNIT_DATA[][] units,
        eGameMode players,
        int localPlayerNo,
        IBattleShow? show = null,
        BossInfo[]? bosses = null)
    {
        var client = new BattleContext(settings, show) { LocalPlayerNo = localPlayerNo, IsAutoBattle = true };
        for (var i = 0; i < units.Length; i++)
        {
            // The bosses of a tag match replace their side's leaders.
            var isBoss = settings.TagMatch != null && i >= settings.PlayersPerTeam;
            var player = client.AddPlayer(isBoss ? eGameMode.CPU : players);
            player.AddEntryUnits(units[i].Select(MakeCard));
            if (!isBoss)
            {
                player.PutMainUnits();
            }
        }

        client.FrontTeam.PlayerBattleInit(new ComputerTraits(aiLevel));
        client.BackTeam.PlayerBattleInit(new ComputerTraits(aiLevel));
        for (var i = 0; i < bosses?.Length; i++)
        {
            client.BackTeam.m_PlayerList[0].PutBoss(i, bosses[i]);
        }

        client.BattleStart();
        return client;
    }

    /// <summary>Turns a side into one of the game's computer players: with weaker cards, and as skilled as they are.</summary>
    public void MakeComputer(Battle_PlayerTeam side, float skill)
    {
        foreach (var player in side.m_PlayerList)
        {
            player.m_AILevel = skill;
            player.m_BattleDeck.ForEach(static card => card.UnitAIParamCalc());
        }
    }

    public void Tick()
    {
        for (var i = 0; i < Context.Players.Count; i++)
        {
            var player = _clients.First(client => client.DecidesFor(client.Players[i])).Players[i];
            if (TapsEverybody)
            {
                player.m_BattleUnitList.ForEach(static unit => TapIfPossible(unit));
            }

            _delay.Send(player);
        }

        var inputs = _delay.Receive();
        foreach (var client in _clients)
        {
            client.Tick(inputs);
        }
    }

    /// <summary>Plays until the battle is decided.</summary>
    public void PlayToEnd()
    {
        while (!Context.EndOfTheMatch)
        {
            Tick();
        }
    }

    /// <summary>The same, but stops when the clients' battles differ, and returns the difference.</summary>
    public string? FindDifference()
    {
        string? difference = null;
        while (difference == null && !Context.EndOfTheMatch)
        {
            Tick();
            for (var i = 1; i < _clients.Length; i++)
            {
                difference ??= BattleDifference.Find(Context, _clients[i]);
            }
        }

        return difference;
    }

    private static void TapIfPossible(Battle_StageUnit unit)
    {
        if (unit.IsExecTap())
        {
            unit.TapExec();
        }
    }

    private static UNIT_INFO MakeCard(T_UNIT_DATA unit)
    {
        var card = new UNIT_INFO();
        card.SetDataParam(unit);
        return card;
    }
}
