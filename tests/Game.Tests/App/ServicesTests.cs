using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game.Tests;

/// <summary>Small services for the application's lifecycle.</summary>
public sealed class ServicesTests : IDisposable
{
    private readonly GameWorld _game = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("quillmoor://app/?invite=AB12%2B&tournament=77", "AB12+", 77)]
    [InlineData("quillmoor://app/?invite=FIRST&invite=SECOND", "FIRST", 5)]
    [InlineData("quillmoor://app/?event=AB12", "AB12", 5)]
    [InlineData("quillmoor://app/?tournament=seven", "before", 5)]
    [InlineData("quillmoor://app/?tournament=99999999999", "before", 5)]
    [InlineData("quillmoor://app/", "before", 5)]
    [InlineData("no address", "before", 5)]
    public void Links_store_their_values_in_the_settings(string link, string invite, int tournament)
    {
        _game.Start();
        (AppPlayerPrefs.InviteId, AppPlayerPrefs.TournamentID) = ("before", 5);
        AppPlayerPrefs.SaveData();

        AppManager.OnDynamicLink(link);
        AppPlayerPrefs.LoadData();
        Assert.Equal((invite, tournament), (AppPlayerPrefs.InviteId, AppPlayerPrefs.TournamentID));
        Assert.Equal((null, null), AppGlobalParam.GetDynamicLinksParam("unknown"));
    }

    [Theory]
    [InlineData("rita", "https://video.example/channel/rita")]
    [InlineData("../login?next=x", "https://video.example/channel/..%2Flogin%3Fnext%3Dx")]
    public void The_name_of_an_account_leads_only_to_its_page(string account, string page) =>
        Assert.Equal(page, new OutsideService { PageHost = "video.example" }.PageOf("channel/", account));

    [Fact]
    public async Task A_second_start_passes_its_link_on_or_plays_once_the_first_ends()
    {
        var first = GameSeat.Take("");
        var later = Task.Run(() => GameSeat.Take("quillmoor://app/?invite=RITA"));
        string link = null;
        Assert.True(SpinWait.SpinUntil(() => (link = first.TakeLink()) is not null, TimeSpan.FromSeconds(60)));
        Assert.Equal("quillmoor://app/?invite=RITA", link);
        Assert.Null(await later);
        Assert.Null(first.TakeLink());

        later = Task.Run(() => GameSeat.Take("quillmoor://app/?invite=MIKA"));
        Assert.True(SpinWait.SpinUntil(() => File.Exists(Path.Combine(_game.Home, "link")), TimeSpan.FromSeconds(60)));
        first.Dispose();
        using var second = await later;
        Assert.Equal("quillmoor://app/?invite=MIKA", second.TakeLink());
    }

    [Fact]
    public void A_link_finds_a_running_game_on_another_server()
    {
        var own = Folders.Home;
        var guest = Directory.CreateDirectory(Path.Combine(Folders.Guests, "rita")).FullName;
        Folders.Home = guest;
        using (GameSeat.Take(""))
        {
            Folders.Home = own;
            Assert.Equal(guest, GameSeat.FindGuest());
        }

        Assert.Null(GameSeat.FindGuest());
    }

    [Fact]
    public void The_frame_rate_drops_without_input()
    {
        _game.StartOpen();
        var clock = _game.World.Clock;
        var throttle = new Node("Throttle").Add<FrameRateControlComponent>();
        foreach (var (seconds, rate) in new[] { (29, 30), (2, 15), (30, 10), (200, 10), (45, 5), (1000, 5) })
        {
            _game.Run(seconds);
            Assert.Equal(rate, clock.TargetFrameRate);
        }

        foreach (var usesWheel in new[] { true, false })
        {
            (Devices.Pointer.Wheel, Devices.BackReleased) = (usesWheel ? 1 : 0, !usesWheel);
            _game.Frames();
            Assert.Equal(30, clock.TargetFrameRate);
            (Devices.Pointer.Wheel, Devices.BackReleased) = (0, false);
            _game.Run(31);
            Assert.Equal(15, clock.TargetFrameRate);
        }

        throttle.Destroy();
        _game.Frames();
        Assert.Equal(30, clock.TargetFrameRate);
    }

    [Fact]
    public void A_low_battery_is_reported_once()
    {
        _game.StartOpen();
        new Node("Battery").Add<BatteryMonitoringComponent>();
        foreach (var (level, isTold) in new[] { ((float?)null, false), (0.31f, false), (0.3f, true), (0.1f, false) })
        {
            BatteryMonitoringComponent.DrainedBattery = () => level;
            _game.Run(61);
            Assert.Equal(isTold, _game.Manager.IsPopupMessage());
            AppManager.GetPopupNode.DestroyChildren();
            _game.Frames();
        }
    }

    [Fact]
    public void Push_messages_trigger_a_server_check_and_tokens_wait_for_the_player()
    {
        var service = new FakePushService();
        PushNotificationReceiver.Service = service;
        using var web = new LocalWeb();
        web.Deploy(_game.Home);
        _game.StartOpen();
        _game.Until(() => service.Topic == $"/topics/{AppConfig.cServerType}");
        service.GiveToken("token");
        _game.Frames(3);
        Assert.Equal("", AppManager.UserData.m_FirebaseTokenID);
        AppManager.UserData.m_UserID = 7;
        _game.Frames(2);
        Assert.Equal("token", AppManager.UserData.m_FirebaseTokenID);

        AppManager.Server.TaskClear();
        AppManager.Server.SetLoginFlag(true);
        AppManager.Server.NetwarkCheckTimeSpeed(hig: false);
        web.Asked.Clear();
        service.Send("deleted_messages");
        _game.Run(2);
        Assert.Empty(web.Asked);
        service.Send("");
        _game.Run(1.1);
        _game.Until(() => !web.Asked.IsEmpty);
    }

    private sealed class FakePushService : IPushService
    {
        public event Action<string> TokenReceived;

        public event Action<PushMessage> MessageReceived;

        public string Topic { get; private set; }

        public void GiveToken(string token) => TokenReceived(token);

        public void Send(string type) => MessageReceived(new PushMessage("server", type));

        public Task Subscribe(string topic)
        {
            Topic = topic;
            return Task.CompletedTask;
        }

        public Task Unsubscribe(string topic) => Task.CompletedTask;
    }
}
