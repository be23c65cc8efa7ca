using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>
/// The complete state of one battle. It has no dependency on a window, a clock or a network, and several can run in parallel. Everything is
/// computed in field coordinates: the first team stands at negative y on every client, and views for the other side rotate the image.
/// </summary>
public sealed partial class BattleContext
{
    public BattleContext(BattleSettings settings, IBattleShow? show = null)
    {
        Settings = settings;
        Show = show ?? new NoShow();
        Random.rand_init(settings.Seed);
        Obstacles = new Obstacles(settings.Obstacles);
        Routes = new RouteGraph(settings.RoutePoints, Obstacles);
        FrontTeam = new Battle_PlayerTeam(this, eFieldSide.FRONT);
        BackTeam = new Battle_PlayerTeam(this, eFieldSide.BACK);
        BuildWalls();
        GimmickList = [.. settings.Gimmicks.Select(info => GimmickData.Create(this, info))];
        Info.m_BattleType = settings.BattleType;
    }

    public BattleSettings Settings { get; }

    public BattleTuning Tuning { get; } = new();

    public IBattleShow Show { get; }

    public ssRandom Random { get; } = new();

    /// <summary>The units, stepped by the lockstep.</summary>
    public SimpleSyncWorld World { get; } = new();

    public Battle_PlayerTeam FrontTeam { get; }

    public Battle_PlayerTeam BackTeam { get; }

    /// <summary>All participants, indexed by player number.</summary>
    public List<Battle_Player> Players { get; } = [];

    public List<GimmickData> GimmickList { get; }

    /// <summary>Null unless people play against each other.</summary>
    public BattleReferee? Referee { get; set; }

    public BattleInfoStage Info { get; } = new();

    public eBattleType BattleType => Settings.BattleType;

    public bool m_TagMatchBattle => Settings.TagMatch != null;

    public bool isUnitDebugMode => Settings.UnitDebugMode;

    public bool IsTutorial => BattleType == eBattleType.TUTORIAL;

    public bool IsMultiBattle => BattleType.IsMulti();

    /// <summary>Whether two players fight side by side, against two others or against bosses.</summary>
    public bool HasPartners => IsMultiBattle || m_TagMatchBattle;

    /// <summary>Whether bosses count: a side with a boss left isn't beaten yet.</summary>
    public bool IsBossBattle => BattleType is eBattleType.STORY or eBattleType.EVENT_DURN;

    /// <summary>Whether the side in front loses when time runs out before the other is beaten, whoever has more units left.</summary>
    public bool HasToWinInTime => IsBossBattle || m_TagMatchBattle;

    /// <summary>Adds the next participant to its team.</summary>
    public Battle_Player AddPlayer(eGameMode type)
    {
        var player = new Battle_Player(this, Players.Count) { m_PlayerType = type };
        Players.Add(player);
        TeamOf(player.m_PlayerNo < Settings.PlayersPerTeam ? eFieldSide.FRONT : eFieldSide.BACK).AddPlayer(player);
        return player;
    }

    public Battle_PlayerTeam TeamOf(eFieldSide side) => side == eFieldSide.FRONT ? FrontTeam : BackTeam;

    /// <summary>Null for an unknown number.</summary>
    public Battle_Player? GetFindPlayer(int playerNo) => playerNo >= 0 && playerNo < Players.Count ? Players[playerNo] : null;

    /// <summary>Clears the cached lists when units have appeared, gone or changed sides.</summary>
    internal void ForgetUnitLists()
    {
        FrontTeam.ForgetUnitLists();
        BackTeam.ForgetUnitLists();
    }
}
