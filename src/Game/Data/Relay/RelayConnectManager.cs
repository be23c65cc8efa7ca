using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;
using static Quillmoor.Records.RoomProperties;

namespace Quillmoor.Game;

/// <summary>
/// Finds other players for a battle: enters the relay's lobby, finds a suitable room or creates one, and keeps the connection for the
/// battle. Each search uses a new connection.
/// </summary>
public sealed partial class RelayConnectManager : Component
{
    /// <summary>Opens the connection in this process instead of over the network, for developers and tests.</summary>
    public static Func<RelayClient, IRelay>? Line { get; set; }

    /// <summary>The connection to the relay; null while the player neither searches nor fights with others.</summary>
    public RelayClient? Client { get; private set; }

    /// <summary>
    /// The battle's players when the room closed for it, the same on every client; null before. From then on messages wait for the battle.
    /// </summary>
    public RelayMember[]? Participants { get; private set; }

    /// <summary>Whether the players for the battle to which a friend has called are complete without this one.</summary>
    public bool IsTooLate { get; private set; }

    public bool IsConnect => Client is not null;

    public bool IsJoinedRoom => Client?.Room is not null;

    public bool isMaster => Client?.IsMaster == true;

    private static ChosenBattle Battle => AppManager.GameData.Battle;

    /// <summary>The player on this client, as others see them.</summary>
    public static RelayMember LocalMember() => new()
    {
        UserID = GameData.UserID,
        Name = AppManager.GameData.PlayerName,
        EmblemID = AppManager.UserData.m_T_USER_PROFILE.m_Emblem,
        PictureURL = AppManager.UserData.m_T_USER_PROFILE.m_TwitterProfileImageURL,
        TacNameID = AppManager.UserData.m_T_ARENA_RANK.m_TacNameID,
        KingID = AppManager.UserData.GetMainUnitID(eMainUnit.King),
        ArenaPoint = AppManager.UserData.GetHaveItemNum(ITEM_ID.ARENA_POINT),
    };

    public static string AcceptanceText(eAcceptance acceptance) => ACCEPTANCE_TYPE[(int)acceptance];

    public void Connect()
    {
        IsTooLate = false;
        Client = new RelayClient(Line ?? OpenNetwork);
        Client.RoomListUpdated += OnReceivedRoomListUpdate;
        Client.RoomChanged += OnRoomChanged;
    }

    public void Disconnect()
    {
        Client?.Disconnect();
        Client = null;
        Participants = null;
    }

    /// <summary>0 while searching for opponents; otherwise why the player gets an easy computer player.</summary>
    public static int GetServingBattleFlag() => Battle.m_SinglePlay ? 0 : Battle.ServingBattleMode;

    /// <summary>Null outside a room.</summary>
    public eAcceptance? GetRoomState() =>
        Client?.Room is { } room && Array.IndexOf(ACCEPTANCE_TYPE, room.Properties.GetValueOrDefault(ACCEPTANCE)) is >= 0 and var index
            ? (eAcceptance)index
            : null;

    public void SetAcceptanceMode(eAcceptance acceptance)
    {
        if (Client?.Room is not null)
        {
            Client.SetProperty(ACCEPTANCE, AcceptanceText(acceptance));
        }
    }

    /// <summary>Whether all players that the battle needs are there.</summary>
    public bool IsRoomUserMax() => Client?.Room is { } room
        && (Battle.m_WatchingMode
            || Battle.m_SinglePlay
            || $"{room.Members.Length}" == room.Properties.GetValueOrDefault(MAX_PLAYER_NUM));

    /// <summary>Room names consist of the creation time and the owner.</summary>
    public static string MakeRoomName() =>
        string.Create(CultureInfo.InvariantCulture, $"{AppDateTime.GetNow():yyyyMMddHHmmss}_{GameData.UserID:D8}");

    protected override void OnCreate() => World.BeforeFixedStep += HandOutMessages;

    protected override void OnDestroy()
    {
        World.BeforeFixedStep -= HandOutMessages;
        Disconnect();
    }

    private static NetworkLine OpenNetwork(RelayClient client) =>
        NetworkLine.Open(Deployment.Current.ApiHost, GameData.UserID, AppManager.UserData.m_SSID, client, client.LineLost);

    private void HandOutMessages() => Client?.Poll();

    private void OnRoomChanged()
    {
        if (Participants is null && Client?.Room is { } room && GetRoomState() == eAcceptance.BATTLE_INIT)
        {
            Participants = room.Members;
            Client.IsHeld = true;
        }
    }

    private void OnReceivedRoomListUpdate(RelayRoomInfo[] rooms)
    {
        if (!Battle.m_FriendBattleSearch || Client is not { } client)
        {
            return;
        }

        var own = Battle.Room;
        if (Battle.m_WatchingMode)
        {
            VisitRoom(client, Array.Find(rooms, room => room.Name == own.m_RoomName));
            return;
        }

        var isFriendBattle = own.m_BattleType.IsFriendBattle();
        if (Battle.m_SinglePlay || Battle.IsHost)
        {
            CreateCustomRoom(client, own);
            return;
        }

        if (own.m_BattleType == eBattleType.ARENA && DecideServingBattle(AppManager.UserData.GetBattleData(eBattleType.ARENA)))
        {
            return;
        }

        var search = new RoomSearch(own, Describe(own), AppManager.UserData.m_T_MATCHING);
        var found = isFriendBattle ? rooms : rooms.Where(room => !IsAbsentee(RoomSearch.Number(room, OWNER_ID)));
        if (search.Find(found) is { } room)
        {
            own.m_GameStage = RoomSearch.Number(room, GAME_STAGE);
            own.m_Seed = RoomSearch.Number(room, SEED);
            client.JoinRoom(room.Name, RoomSearch.Number(room, MAX_PLAYER_NUM));
        }
        else if (isFriendBattle)
        {
            // After a failed start, the friend or others may still be in the old room.
            IsTooLate = !Battle.IsAccepted && search.IsFull(rooms);
        }
        else
        {
            CreateCustomRoom(client, own);
        }
    }

    /// <summary>Joins as a spectator as soon as the battle has begun; gives up when it is over, or about to end.</summary>
    private void VisitRoom(RelayClient client, RelayRoomInfo? room)
    {
        var acceptance = room?.Properties.GetValueOrDefault(ACCEPTANCE);
        if (room is not null && acceptance == AcceptanceText(eAcceptance.START))
        {
            client.JoinRoom(room.Name, below: 0);
        }
        else if (room is null || acceptance == AcceptanceText(eAcceptance.CLOSE))
        {
            Battle.m_FriendBattleSearch = false;
        }
    }

    /// <summary>Beginners, and players who have lost too often in a row, get an easy battle against the computer.</summary>
    private bool DecideServingBattle(T_BATTLE battles)
    {
        var settings = M_SYSTEM.Setting;
        var fought = battles.m_Win + (settings.BEGINNER_SERVING_MODE == 0 ? battles.m_Lose + battles.m_Draw : 0);
        Battle.ServingBattleMode = settings.BEGINNER_SERVING_COUNT >= 1 && fought < settings.BEGINNER_SERVING_COUNT ? 1
            : settings.SERVING_BATTLE_COUNT != -1 && battles.m_LossingStreak >= settings.SERVING_BATTLE_COUNT ? 2
            : 0;
        return Battle.ServingBattleMode > 0;
    }

    private void CreateCustomRoom(RelayClient client, BattleRoom own)
    {
        // Without a common seed every client would draw different random numbers.
        own.m_Seed = RecordContext.Chance.Next(1, int.MaxValue);
        client.CreateRoom(MakeRoomName(), Describe(own));
        own.m_RetryCount++;
    }

    private static Dictionary<string, string> Describe(BattleRoom own) => new()
    {
        [ROOM_LEVEL] = Text(GetRoomLevel(own)),
        [BATTLE_VERSION] = Text(VersionManager.Battle),
        [MAX_PLAYER_NUM] = Text(own.GetRule().m_PlayerNum_Human),
        [BATTLE_TYPE] = Text((int)own.m_BattleType),
        [BATTLE_RULE_ID] = Text(own.m_BattleRuleID),
        [GENERAL_ID] = Text(own.m_GeneralID),
        [ARENA_RANK] = Text(own.m_ArenaRank),
        [ARENA_POINT] = Text(own.m_ArenaPoint),
        [RETRY_COUNT] = Text(own.m_RetryCount),
        [GAME_STAGE] = Text(own.m_GameStage),
        [SEED] = Text(own.m_Seed),
        [SINGLE_PLAY] = Battle.m_SinglePlay ? "1" : "0",

        // Another server's relay may not add it.
        [OWNER_ID] = Text(GameData.UserID),
        [ACCEPTANCE] = OPEN,
    };

    /// <summary>Other versions, other servers and special users are matched among themselves.</summary>
    private static int GetRoomLevel(BattleRoom room) => room.m_RoomVersion
        + (AppManager.UserData.IsStatusFlag(AppConfig.STATUS_FLAG_SP_USER) ? BattleRoom.ROOM_VERSION_user : 0)
        + AppConfig.cRoomVersionOfs
        + BattleRoom.ROOM_VERSION_server;

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
