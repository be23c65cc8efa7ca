using System.Collections;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Creates the plan for the selected battle: it collects the decks of all players and reports the start to the server. The computer
/// replaces missing players; the room's leader requests them from the server.
/// </summary>
internal sealed class BattlePreparation
{
    private readonly ChosenBattle _battle;
    private readonly BattleRoom _room;
    private readonly M_BATTLE_RULE _rule;
    private readonly BattleTerms _terms;
    private readonly RelayClient? _client = AppManager.GetConnectManager.Client;
    private readonly RelayMember[] _people;
    private readonly int _ownNo;

    /// <summary>The battle's name on the server.</summary>
    private readonly string _roomName;

    private List<T_NPC_DATA> _computers = [];

    /// <summary>Null if players fight each other.</summary>
    private TagMatch? _tagMatch;

    public BattlePreparation(ChosenBattle battle)
    {
        _battle = battle;
        _room = battle.Room;
        _rule = _room.GetRule();
        _terms = new BattleTerms(battle);
        _people = AppManager.GetConnectManager.Participants ?? [RelayConnectManager.LocalMember()];
        _ownNo = _client is null ? 0 : Array.FindIndex(_people, person => person.Id == _client.PlayerId);
        _roomName = _client?.Room!.Name ?? $"{RelayConnectManager.MakeRoomName()}_{AppManager.UserData.m_UserCode}";
        Exchange = new BattleExchange(_client, _people, _rule.m_PlayerNum_Total, _terms);
    }

    public BattleExchange Exchange { get; }

    /// <summary>Set when <see cref="Run"/> has finished.</summary>
    public BattlePlan Plan { get; private set; }

    private int PlayersPerTeam => _tagMatch is null ? _rule.m_PlayerNum_Team : TagMatch.PlayersPerTeam;

    private bool IsLeader => _client is null || _client.IsMaster;

    private int DeckSlot => _room.m_BattleType == eBattleType.STORY ? _battle.s_StoryDeckSlot : AppManager.UserData.GetDeckSlotSelectID();

    public IEnumerator Run()
    {
        Tell("mesCom_StagePreparation");
        yield return Exchange.Reach(SceneEvent.ENTERED_SCENE);
        if (IsLeader)
        {
            yield return FindComputers();
        }

        Tell("mesCom_OpponentInfo");
        var deck = BattleDeck.Own(_terms, DeckSlot);
        SendSetup(_ownNo, BattleExchange.InfoOf(RelayConnectManager.LocalMember()), deck);
        var computerDecks = new List<BattleDeck>();
        SeatComputers(computerDecks, _rule.m_PlayerNum_Total);
        yield return Exchange.AllPlayerSetupEnd(_rule.m_PlayerNum_Total);
        if (Exchange.TagMatch is { } match)
        {
            _tagMatch = new TagMatch(match, Exchange.Setups.Take(TagMatch.PlayersPerTeam).SelectMany(setup => setup.Units));
            SeatComputers(computerDecks, Exchange.Setups.Count);
            yield return Exchange.AllPlayerSetupEnd(Exchange.Setups.Count);
        }

        var start = Report(_ownNo, deck);
        Send(start);
        if (_room.m_BattleType.HasStandIns())
        {
            for (var i = 0; i < _computers.Count; i++)
            {
                Report(_people.Length + i, computerDecks[i]).Request();
            }
        }

        yield return Wait.Until(() => start.IsStateOK);
        if (!IsLeader)
        {
            Exchange.CheckBattleMode(TagMatchOf(start.m_CHANCE_DATA));
        }

        yield return Wait.Until(() => !Exchange.HasFailed);
        Tell("mesCom_WaitOpponentInfo");
        Plan = MakePlan(start);
    }

    /// <summary>Only two opponents can fight together instead. Teams fight each other, even if a server offers them bosses.</summary>
    private M_TAG_MATCH_DATA? TagMatchOf(CHANCE_DATA chance) =>
        _rule.m_PlayerNum_Total == TagMatch.PlayersPerTeam && chance.m_M_CHANCE_SYSTEM is { IsTeam: true, m_ChanceValue: var match }
            ? M_TAG_MATCH_DATA_DICT.Instance.Find(match)
            : null;

    private PLAYER_INFO InfoOf(T_NPC_DATA computer)
    {
        var (profile, arena) = (computer.m_T_USER_PROFILE, computer.m_T_ARENA_RANK);
        return new PLAYER_INFO
        {
            m_UserID = profile.m_UserID,
            m_Name = _terms.OpponentName ?? profile.m_DisplayName,
            m_Name_EN = _terms.OpponentName ?? profile.m_DisplayName_EN,
            m_EmblemID = profile.m_Emblem,
            m_TwitterProfileImageURL = profile.m_TwitterProfileImageURL,
            m_TacNameID = M_TAC_NAME_LIST.ShownID(
                profile.m_UserID, arena.m_TacNameID, profile.m_DeveloperID, profile.m_StatusFlag, arena.m_RankID),
            m_WinPoint = computer.m_ArenaPoint,
        };
    }

    /// <summary>Shows the progress on the loading screen. Battles without other players only load.</summary>
    private void Tell(string label)
    {
        var isAlone = _room.m_BattleType.IsPlayedAlone();
        AppManager.Instance.Load_Message(isAlone ? "sys00000" : label, waitFont: isAlone);
    }

    private IEnumerator FindComputers()
    {
        var opponent = _people.Length > 1 ? _people[1].UserID : 0;
        var matching = new SERVER_TASK_BATTLE_MATCHING(_room.m_BattleType, _roomName, opponent, _terms.IsServed);
        matching.Request();
        yield return Wait.Until(() => matching.IsStateOK);
        if (opponent == 0)
        {
            _computers.Add(matching.m_NPCData);
        }

        Exchange.SendBattleMode(TagMatchOf(matching.m_CHANCE_DATA));
        var missing = Exchange.Setups.Count - _people.Length - _computers.Count;
        if (missing > 0)
        {
            var others = new SERVER_TASK_AI_USER(missing, _terms.IsServed);
            others.Request();
            yield return Wait.Until(() => others.IsStateOK);
            _computers.AddRange(others.m_NPCData.Take(missing));
        }

        if (_people.Length > 1)
        {
            // The other clients can't know that they come from the server, and refuse very strong ones.
            foreach (var card in _computers.SelectMany(computer => computer.m_Deck))
            {
                card.m_Level = Math.Min(card.m_Level, Exchange.HighestOfComputers);
            }
        }
    }

    /// <summary>Adds the next computer players, up to this seat.</summary>
    private void SeatComputers(List<BattleDeck> decks, int end)
    {
        while (decks.Count < _computers.Count && _people.Length + decks.Count < end)
        {
            var computer = _computers[decks.Count];
            decks.Add(_tagMatch is null ? BattleDeck.Computer(_terms, computer) : BattleDeck.Computer(_tagMatch));
            SendSetup(_people.Length + decks.Count - 1, InfoOf(computer), decks[^1]);
        }
    }

    private void SendSetup(int seat, PLAYER_INFO who, BattleDeck deck) => Exchange.SendSetupUserData(new SetupUserData
    {
        m_ID = seat,
        m_playerInfo = who,
        m_IsDeveloper = AppManager.Instance.isDebugMode,
        m_main_Info_List = deck.Leaders,
        m_unit_Info_List = deck.Cards,
    });

    /// <summary>Also lists the other players, starting with the local player's side.</summary>
    private SERVER_TASK_BATTLE_START Report(int seat, BattleDeck deck)
    {
        var ids = Exchange.Setups.Select(setup => setup.m_playerInfo.m_UserID).ToArray();
        var others = Enumerable.Range(0, ids.Length).Where(other => other != seat).OrderBy(other => TeamOf(other) != TeamOf(_ownNo));
        return new SERVER_TASK_BATTLE_START(
            ids[seat],
            _room.m_BattleType,
            _roomName,
            TeamOf(seat),
            deck.Text,
            $"[{string.Join(", ", others.Select(other => ids[other]))}]",
            _people[0].UserID);
    }

    private int TeamOf(int seat) => seat < PlayersPerTeam ? 0 : 1;

    private void Send(SERVER_TASK_BATTLE_START start) => _ = _room.m_BattleType switch
    {
        eBattleType.STORY => start.Request_Story(_battle.s_StoryChapter, _battle.s_StoryEpisode, DeckSlot),
        eBattleType.FRIEND_SINGLE or eBattleType.FRIEND_MULTI => start.Request_Friend(_room.m_GeneralID),
        eBattleType.TOURNAMENT => start.Request_Tournament(_room.m_GeneralID),
        eBattleType.LIMITED_EVENT => start.Request_LimitedEvent(_room.m_GeneralID),
        _ => start.Request(),
    };

    private BattlePlan MakePlan(SERVER_TASK_BATTLE_START start) => new()
    {
        Settings = new BattleSettings
        {
            BattleType = _room.m_BattleType,
            Seed = _client is null ? (uint)RecordContext.Chance.Next() : (uint)_room.m_Seed,
            PlayersPerTeam = PlayersPerTeam,
            Computer = _terms.ComputerOf(_tagMatch?.Row ?? _terms.Opponent),
            ReplayMode = _room.m_BattleType is eBattleType.ARENA or eBattleType.FRIEND_SINGLE or eBattleType.FRIEND_MULTI
                ? ReplayMode.RECORD_REPLAY : ReplayMode.NO_REPLAY,
        },
        StageID = _terms.Tutorial?.StageID
            ?? (_tagMatch is { Row.StageID: > 0 and var stage } ? stage
                : _room.m_BattleType == eBattleType.EVENT_DURN ? _terms.Opponent!.StageID
                : _room.m_GameStage),
        LocalPlayerNo = _ownNo,
        Story = _terms.Story,
        Tutorial = _terms.Tutorial,
        StoryChapter = _battle.s_StoryChapter,
        StoryEpisode = _battle.s_StoryEpisode,
        Helpers = _terms.AddedCards.Length,
        TagMatch = _tagMatch,
        Chance = start.m_CHANCE_DATA.m_M_CHANCE_SYSTEM,
        Bosses = _tagMatch?.Bosses ?? _terms.Opponent?.BOSS ?? [],
        Seats = [.. Exchange.Setups.Select(Seat)],
        RoomName = _roomName,
        ContestID = _room.m_GeneralID,
        MatchingStartTime = _battle.m_MatchingStartTime,
        KeepsMusic = !_battle.SceneBGMChange,
        Music = _battle.RegistSceneBGM,
        DeckSlot = DeckSlot,
        ComputerProfile = _computers.LastOrDefault()?.m_T_USER_PROFILE,
        Start = start,
    };

    private BattleSeat Seat(SetupUserData setup, int no)
    {
        var isComputer = no >= _people.Length;
        return BattleSeat.Of(setup, isComputer ? eGameMode.CPU : eGameMode.HUMAN, _tagMatch?.PostsOf(no) ?? _terms.PostsOf(isComputer));
    }
}
