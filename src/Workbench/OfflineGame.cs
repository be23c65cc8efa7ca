using System.Diagnostics;
using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Game;
using Quillmoor.Records;
using Quillmoor.Server;

namespace Quillmoor.Workbench;

/// <summary>
/// The game without network, boot and title, for developers: tables and bundles come from the project's own folders, the server's rules run
/// in this process with a <see cref="SampleWorld"/>, its player is logged in, and any scene can be opened directly.
/// </summary>
public sealed class OfflineGame : IDisposable
{
    public const double FrameTime = 1 / 30.0;

    private const int StepsToSettle = 3;

    /// <summary>The offline game always starts on the same day, during events, campaigns and offers.</summary>
    private static readonly DateTime Today = new(2026, 12, 30, 12, 0, 0);

    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(1);

    private readonly GameHost _host = new(BuiltBundle);
    private readonly OfflineScenes _scenes;
    private OfflineServer _server = null!;
    private TimeSpan _later;
    private eTutorial? _beginner;
    private Action<Player, Database>? _change;

    static OfflineGame() => AssetReader.KeepsAll = true;

    public OfflineGame()
    {
        World.Clock.HasOnlyFrames = true;
        _scenes = new OfflineScenes(_host.World.SceneSource!);
        _host.World.SceneSource = _scenes;
    }

    public World World => _host.World;

    /// <summary>Creates the manager and everything else that scenes rely on.</summary>
    public void Start(eLanguage language)
    {
        RecordContext.Language = language;
        _host.Start();
        Frames(StepsToSettle);
        RecordContext.Now = () => Today + _later + TimeSpan.FromSeconds(World.Clock.Now);
        AppConfig.OverwriteServerHost = OfflineServer.RulesHost;
        AppConfig.OverwriteResource = OfflineServer.Host;
        AppConfig.OverwriteReplay = OfflineServer.ReplayHost;
        Web.Files = OfflineServer.FileAt;
        Deployment.Current.SocialService = Deployment.Current.VideoService = new OutsideService
        {
            ClientId = "workbench", SignInHost = OfflineServer.Host, ApiHost = OfflineServer.Host, PageHost = OfflineServer.Host,
            PictureHost = OfflineServer.Host
        };
        UseBuiltBundles();
        BeginWorld();
        World.BeforeFixedStep += () => _server.Step();
        AppManager.Instance.Language = language;
        AppManager.Instance.SetAndroidBackEnable(true);
        AppManager.Instance.FadeSet(AppManager.eFade.IN, 0);
        Frames(StepsToSettle);
    }

    public void Dispose()
    {
        World.Close();
        Web.Files = null;
        _server?.Dispose();
    }

    /// <summary>Opens a real scene, and waits until it is loaded and its curtain open, or until it shows why it can't start.</summary>
    public void Open(string scene)
    {
        _scenes.ShowReal = true;
        if (scene is nameof(AppManager.eScene.Boot) or nameof(AppManager.eScene.LoginTitle))
        {
            // With responses they would continue straight to the home.
            RecordContext.SendTask = _ => true;
        }

        AppManager.Instance.ClearAndroidBackFunc();
        World.LoadScene(scene);
        Frames(StepsToSettle);
        Until(() => IsSceneReady() || AppManager.Instance.IsPopupMessage(), scene);
    }

    /// <summary>Runs the game until a condition is true, yielding to other threads.</summary>
    /// <param name="what">Named in the exception if that never happens.</param>
    public void Until(Func<bool> condition, string what)
    {
        // On a busy machine a minute has few frames, so both limits have to be exceeded.
        const int enoughFrames = 10000;
        var start = Stopwatch.GetTimestamp();
        for (var frame = 0; !condition(); frame++)
        {
            if (frame > enoughFrames && Stopwatch.GetElapsedTime(start) > Patience)
            {
                throw new TimeoutException($"Timed out waiting for {what}.");
            }

            Frames(1);
            Thread.Yield();
        }
    }

    /// <summary>The server's response to a call by the player, such as "Friend/List".</summary>
    public ServerAnswer Ask(string call, IEnumerable<KeyValuePair<string, string>> parameters)
    {
        var (api, mode) = call.Split('/') is [var first, var second] ? (first, second) : (call, "");
        return _server.Answer(ApiRequest.Parameters(api, parameters.Append(new(AppConfigParam.MODE, mode)), AppManager.UserData, id: null));
    }

    /// <summary>Adds another player to the lobby, whose client is polled as often as the player's.</summary>
    public RelayClient Bring(RelayMember who)
    {
        var client = new RelayClient(client => _server.OpenLine(who, client));
        World.BeforeFixedStep += client.Poll;
        return client;
    }

    /// <summary>Adds another player with the same units to the lobby.</summary>
    /// <param name="number">Must be different for each.</param>
    public RelayClient Bring(string name, int number) => Bring(new RelayMember
    {
        UserID = number, Name = name, EmblemID = number + 1, KingID = 1, ArenaPoint = 1120, Units = _server.PlayersUnits,
    });

    /// <summary>The same, and lets them join the battle that the player is looking for.</summary>
    public RelayClient BringOpponent(string name, int number)
    {
        Until(() => AppManager.GetConnectManager.IsJoinedRoom, "a room to join");
        var opponent = Bring(name, number);
        var room = AppManager.GetConnectManager.Client!.Room!;
        opponent.RoomListUpdated += _ => opponent.JoinRoom(
            room.Name,
            int.Parse(room.Properties[RoomProperties.MAX_PLAYER_NUM], CultureInfo.InvariantCulture));
        return opponent;
    }

    /// <summary>Gives the player many friends with many timeline entries.</summary>
    public void BringFriends(int friends, int deeds) => _server.BringFriends(friends, deeds);

    /// <summary>Fills the ranking of the player's rank.</summary>
    public void BringRivals(int count) => _server.BringRivals(count);

    /// <summary>Logs the player in again after some hours: a competition ends, stars return, the next day brings its bonus.</summary>
    public void ComeBackLater(double hours)
    {
        _later += TimeSpan.FromHours(hours);
        LogIn();
    }

    /// <summary>Continues as a new player who is at a stage of the tutorial.</summary>
    public void ComeAsBeginner(eTutorial stage)
    {
        _beginner = stage;
        _server.Dispose();
        BeginWorld();
    }

    /// <summary>Continues as another player.</summary>
    /// <param name="beginner">The stage of the tutorial; null for an advanced player.</param>
    /// <param name="change">Changes to the sample player.</param>
    public void ComeAs(eTutorial? beginner, double hoursLater, Action<Player, Database>? change)
    {
        (_beginner, _change, _later) = (beginner, change, TimeSpan.FromHours(hoursLater));
        _server.Dispose();
        BeginWorld();
    }

    /// <summary>Simulates that the computer sleeps for some hours while the game is open.</summary>
    public void Sleep(double hours)
    {
        _later += TimeSpan.FromHours(hours);
        World.Pause(true);
        World.Pause(false);
    }

    /// <summary>The player's state on the server.</summary>
    internal Player AtServer => _server.Find(AppManager.UserData.m_UserID);

    /// <summary>Taps a node as a player does.</summary>
    /// <param name="name">The node's name, or the end of its path.</param>
    public void Tap(string name)
    {
        var pointer = Devices.Pointer;
        pointer.Position = ShownNodes.Named(World, name).Select(node => ShownNodes.TapPlace(World, node)).FirstOrDefault(place => place is not null)
            ?? throw new ArgumentException($"{name} can't be tapped now.");
        (pointer.IsDown, pointer.WasPressed) = (true, true);
        Frames(1);
        pointer.WasPressed = false;
        (pointer.IsDown, pointer.WasReleased) = (false, true);
        Frames(1);
        pointer.WasReleased = false;
    }

    /// <summary>Removes everything but the manager, ready for the next scene or window.</summary>
    public void Clear()
    {
        Devices.Pointer.IsDown = false;
        AppManager.CoroutineManager.StopAllCoroutine();
        _scenes.ShowReal = false;
        AppManager.GetPopupNode.DestroyChildren();
        World.LoadScene(nameof(AppManager.eScene.Boot));
        Frames(StepsToSettle);
        AppManager.GetConnectManager.Disconnect();

        if (AppPlayerPrefs.Data.m_UnseenDraw.Length > 0 || AppPlayerPrefs.Data.m_UnseenRank.Length > 0)
        {
            // Results that a picture left unseen must not be shown at the next home, or by the next game.
            UnseenRewards.Forget();
            AppPlayerPrefs.SaveData();
        }

        // The boot scene and the title reset both.
        UseBuiltBundles();
        RecordContext.SendTask = AppManager.Server.TaskReq;
        if (_later != default || _beginner is not null || _change is not null)
        {
            (_later, _beginner, _change) = (default, null, null);
            _server.Dispose();
            BeginWorld();
        }
        else if (AppManager.UserData.m_UserID == 0 || !AppPlayerPrefs.IsValid)
        {
            LogIn();
        }
    }

    public void Frames(int count)
    {
        for (var i = 0; i < count; i++)
        {
            World.Frame(FrameTime);
            World.EndFrame();
            Background.Wait();
        }
    }

    private bool IsSceneReady() =>
        World.FindFirst<IScenePopups>() is { IsStepExec: true } && !AssetBundleSystem.IsBusy() && AppManager.Server.IsIdle;

    private void BeginWorld()
    {
        _server = new OfflineServer(RecordContext.Language, _beginner, _change);
        AppManager.Server.Rules = _server.Answer;
        RelayConnectManager.Line = _server.OpenLine;
        AppManager.UserData.m_SSID = _server.Player.Data.m_SSID;
        LogIn();
    }

    private void LogIn()
    {
        AppManager.Server.SetPopupOff(false);
        AppManager.Server.SetTaskLoadMark(true);

        // The title reloads the stored settings, which don't contain this player.
        AppPlayerPrefs.UserID = _server.Player.ID;
        AppPlayerPrefs.ConnectionID = _server.Player.Data.m_ConnectionID;
        AppPlayerPrefs.SaveData();
        AppManager.UserData.Login();
        Until(() => AppManager.UserData.IsLastTask_End, "the login");
        AppManager.GameData.Load_Start();
        Until(AppManager.GameData.Load_End, "the player's state");
    }

    private static void UseBuiltBundles() => AppManager.AssetBundleSystem.UseFolder(Path.Combine(Folders.Packaged, "..", "bundles"));

    /// <summary>The files of a newly built bundle, without a server or download.</summary>
    private static FolderFiles? BuiltBundle(string name)
    {
        var folder = Path.Combine(Folders.Packaged, name);
        return Directory.Exists(folder) ? new FolderFiles(folder) : null;
    }

    /// <summary>Replaces the boot scene by one with only the manager, so that no request is sent.</summary>
    private sealed class OfflineScenes(ISceneSource real) : ISceneSource
    {
        public bool ShowReal { get; set; }

        public bool Has(string name) => real.Has(name);

        public void Prepare(string name, Action<float> progress) => real.Prepare(name, progress);

        public void Create(string name, World world)
        {
            if (ShowReal)
            {
                real.Create(name, world);
                return;
            }

            BuiltInAssets.Current.Templates.Create(nameof(AppManager));
            new Node("Camera").Add<Camera>().Background = Rgba.Parse("#B9DB62");
        }
    }
}
