using System.Collections;
using System.Globalization;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Makes the plan for the battle that the player's room describes: asks the server for the others, brings all decks together, and tells it
/// that the battle starts. The computer plays for everybody who isn't at this client.
/// </summary>
internal sealed class BattlePreparation
{
    private readonly BattleRoom _room = AppManager.GameData.GetBattleRoom();
    private readonly M_BATTLE_RULE _rule = AppManager.GameData.GetBattleRule();
    private readonly BattleTerms _terms;
    private readonly List<T_NPC_DATA> _computers = [];
    private readonly List<BattleDeck> _decks = [];

    /// <summary>The server knows the battle by this name.</summary>
    private readonly string _roomName;

    public BattlePreparation()
    {
        _terms = new BattleTerms(_room.m_BattleType);
        var time = AppDateTime.GetNow().ToString("yyyyMMddHHmmss", CultureInfo.InvariantCulture);
        _roomName = _room.m_RoomName.Length > 0 ? _room.m_RoomName : $"{time}_{GameData.UserID:D8}_{AppManager.UserData.m_UserCode}";
    }

    /// <summary>There once <see cref="Run"/> is through.</summary>
    public BattlePlan Plan { get; private set; }

    private int DeckSlot => _room.m_BattleType == eBattleType.STORY ? Scene_Battle.s_StoryDeckSlot : AppManager.UserData.GetDeckSlotSelectID();

    public IEnumerator Run()
    {
        Tell("mesCom_StagePreparation");
        yield return FindOpponents();
        Tell("mesCom_OpponentInfo");
        _decks.Add(BattleDeck.Own(_terms, DeckSlot));
        _decks.AddRange(_computers.Select(computer => BattleDeck.Computer(_terms, computer)));

        var start = Report(GameData.UserID, _decks[0]);
        Send(start);
        if (_room.m_BattleType.HasStandIns())
        {
            for (var i = 0; i < _computers.Count; i++)
            {
                Report(_computers[i].m_T_USER_PROFILE.m_UserID, _decks[i + 1]).Request();
            }
        }

        yield return Wait.Until(() => start.IsStateOK);
        Tell("mesCom_WaitOpponentInfo");
        Plan = MakePlan(start);
    }

    /// <summary>Says on the loading screen how far it is. Who plays for themselves has nobody to wait for.</summary>
    private void Tell(string label)
    {
        if (!_room.m_BattleType.IsPlayedAlone())
        {
            AppManager.Instance.Load_Message(label, waitFont: false);
        }
    }

    private IEnumerator FindOpponents()
    {
        var matching = new SERVER_TASK_BATTLE_MATCHING(
            _room.m_BattleType, _roomName, opponentID: 0, serving: AppManager.Instance.ServingBattleMode != 0);
        matching.Request();
        yield return Wait.Until(() => matching.IsStateOK);
        _computers.Add(matching.m_NPCData);

        var missing = _rule.m_PlayerNum_Total - 2;
        if (missing > 0)
        {
            var others = new SERVER_TASK_AI_USER(missing, serving: AppManager.Instance.ServingBattleMode > 0);
            others.Request();
            yield return Wait.Until(() => others.IsStateOK);
            _computers.AddRange(others.m_NPCData);
        }
    }

    private SERVER_TASK_BATTLE_START Report(int userID, BattleDeck deck)
    {
        var ids = _computers.Select(computer => computer.m_T_USER_PROFILE.m_UserID).Prepend(GameData.UserID).ToList();
        var team = ids.IndexOf(userID) < _rule.m_PlayerNum_Team ? 0 : 1;
        var others = string.Join(", ", ids.Where(id => id != userID));
        return new SERVER_TASK_BATTLE_START(userID, _room.m_BattleType, _roomName, team, deck.Text, $"[{others}]", GameData.UserID);
    }

    private void Send(SERVER_TASK_BATTLE_START start) => _ = _room.m_BattleType switch
    {
        eBattleType.STORY => start.Request_Story(Scene_Battle.s_StoryChapter, Scene_Battle.s_StoryEpisode, DeckSlot),
        eBattleType.FRIEND_SINGLE or eBattleType.FRIEND_MULTI => start.Request_Friend(_room.m_GeneralID),
        eBattleType.TOURNAMENT => start.Request_Tournament(_room.m_GeneralID),
        eBattleType.LIMITED_EVENT => start.Request_LimitedEvent(_room.m_GeneralID),
        _ => start.Request(),
    };

    private BattlePlan MakePlan(SERVER_TASK_BATTLE_START start) => new()
    {
        BattleType = _room.m_BattleType,
        Seed = (uint)Random.Shared.Next(),
        StageID = _terms.Tutorial?.StageID ?? (_room.m_BattleType == eBattleType.EVENT_DURN ? _terms.Opponent.StageID : _room.m_GameStage),
        PlayersPerTeam = _rule.m_PlayerNum_Team,
        Story = _terms.Story,
        StoryChapter = _terms.Story is null ? 0 : Scene_Battle.s_StoryChapter,
        StoryEpisode = _terms.Story is null ? 0 : Scene_Battle.s_StoryEpisode,
        Bosses = _terms.Opponent?.BOSS ?? [],
        Seats = [OwnSeat(), .. _computers.Select((computer, i) => ComputerSeat(computer, _decks[i + 1]))],
        AILevel = _terms.AILevel,
        RoomName = _roomName,
        DeckSlot = DeckSlot,
        ComputerProfile = _computers[^1].m_T_USER_PROFILE,
        Start = start,
    };

    private BattleSeat OwnSeat()
    {
        var user = AppManager.UserData;
        return new BattleSeat
        {
            UserID = GameData.UserID,
            Name = AppManager.GameData.PlayerName,
            EmblemID = user.m_T_USER_PROFILE.m_Emblem,
            WinPoint = user.GetHaveItemNum(ITEM_ID.ARENA_POINT),
            Type = eGameMode.HUMAN,
            Units = [.. _decks[0].Leaders, .. _decks[0].Cards],
            Posts = _terms.PostsOf(isComputer: false),
        };
    }

    private BattleSeat ComputerSeat(T_NPC_DATA computer, BattleDeck deck) => new()
    {
        UserID = computer.m_T_USER_PROFILE.m_UserID,
        Name = computer.m_T_USER_PROFILE.m_DisplayName,
        EmblemID = computer.m_T_USER_PROFILE.m_Emblem,
        WinPoint = computer.m_ArenaPoint,
        Type = eGameMode.CPU,
        Units = [.. deck.Leaders, .. deck.Cards],
        Posts = _terms.PostsOf(isComputer: true),
    };
}
