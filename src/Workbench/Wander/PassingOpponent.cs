/*
 * Plays the second seat of a match through a relay client of its own. The constructor connects it
 * and subscribes Step, which the world then calls before its fixed steps. Step does one thing per
 * call: it opens the exchange once both seats are taken, later sends the setup, and disconnects
 * when the time is over.
 */
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Game;
using Quillmoor.Records;

namespace Quillmoor.Workbench;

/// <summary>Another player who joins the search, brings their units to the battle, says nothing there, and leaves at any moment.</summary>
internal sealed class PassingOpponent
{
    private const int Seats = 2;

    private readonly World _world;
    private readonly RelayClient _client;
    private readonly double _end;

    private BattleExchange? _exchange;
    private bool _isReady;

    /// <param name="stay">In seconds.</param>
    public PassingOpponent(OfflineGame game, double stay)
    {
        _world = game.World;
        _end = _world.Clock.Real + stay;
        _client = game.BringOpponent("Hugo", 1);
        _world.BeforeFixedStep += Step;
    }

    /// <summary>Whether somebody can join the player's search now.</summary>
    public static bool CanCome => Scene_Matching.IsInstance && AppManager.GetConnectManager is { IsJoinedRoom: true, Client.Room.Members.Length: 1 }
        && !AppManager.GameData.Battle.Room.m_BattleType.IsMulti();

    private void Step()
    {
        // Comes before the other stages, so that the opponent can leave during any of them.
        // Unsubscribing makes this the last call.
        if (_world.Clock.Real > _end)
        {
            _client.Disconnect();
            _world.BeforeFixedStep -= Step;
        }
        else if (_exchange is null && _client.Room is not null && AppManager.GetConnectManager.Participants is { Length: Seats } participants)
        {
            // Created only once, since the branch requires that no exchange exists yet; the setup
            // has to wait for it.
            _exchange = new BattleExchange(_client, participants, Seats, new BattleTerms(AppManager.GameData.Battle));
            _client.Tell(SceneEvent.ENTERED_SCENE);
        }
        else if (!_isReady && _exchange?.Setups[0] is { } setup)
        {
            // Keeps the setup from being sent again at the next step. The units are those of the
            // setup at index 0, sent on under ID 1, so both sides fight with the same ones.
            _isReady = true;
            _exchange.SendSetupUserData(new SetupUserData
            {
                m_ID = 1, m_main_Info_List = setup.m_main_Info_List, m_unit_Info_List = setup.m_unit_Info_List,
            });
            _client.Tell(SceneEvent.SETUP_FINISHED);
        }
    }
}
