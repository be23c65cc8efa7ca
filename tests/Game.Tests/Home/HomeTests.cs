using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>The home with a sample player and no server.</summary>
public sealed class HomeTests : IDisposable
{
    private readonly string _home = Directory.CreateTempSubdirectory("quillmoor-").FullName;
    private readonly List<string> _errors = [];
    private readonly OfflineGame _game;

    public HomeTests()
    {
        Log.Written += Note;
        Folders.Home = _home;
        Scene_MenuCube.ClrBootMenu();
        _game = new OfflineGame();
        _game.Start(eLanguage.EN);
    }

    private static Scene_MenuCube Home => Scene_MenuCube.Instance;

    public void Dispose()
    {
        _game.World.Close();
        Log.Written -= Note;
        Directory.Delete(_home, recursive: true);
        Assert.Empty(_errors);
    }

    [Theory]
    [InlineData(Scene_MenuCube.eMenu.TEAM, Scene_MenuCube.eMenu.SHOP, 0.3)]
    [InlineData(Scene_MenuCube.eMenu.TEAM, Scene_MenuCube.eMenu.GACHA, 0.5)]
    [InlineData(Scene_MenuCube.eMenu.BATTLE, Scene_MenuCube.eMenu.GACHA, 0.5)]
    [InlineData(Scene_MenuCube.eMenu.SHOP, Scene_MenuCube.eMenu.TEAM, 0.3)]
    public void The_cube_turns_the_shorter_way(Scene_MenuCube.eMenu from, Scene_MenuCube.eMenu to, double seconds)
    {
        Scene_MenuCube.SetBootMenu(from);
        Open();
        Home.ChangeMenuTab((int)to);
        Run(seconds - 0.1);
        Assert.Equal(Scene_MenuCube.eMenu.NUM, Home.GetCurrentMenu());
        Run(0.2);
        Assert.Equal(to, Home.GetCurrentMenu());
    }

    [Fact]
    public void Jumps_run_one_after_the_other()
    {
        Open();
        Home.Queue_GoJump("Tab:TEAM/Pop:Nowhere/Sing:Song/Pop/Pop:Information/Tab:SHOP");
        Run(1);
        Assert.Equal(Scene_MenuCube.eMenu.TEAM, Home.GetCurrentMenu());
        var news = Assert.Single(Home.GetPopupNode().Children);

        // The window holds up what comes after it.
        Run(1);
        Assert.Equal(Scene_MenuCube.eMenu.TEAM, Home.GetCurrentMenu());
        news.Destroy();
        Run(1);
        Assert.Equal(Scene_MenuCube.eMenu.SHOP, Home.GetCurrentMenu());
    }

    [Fact]
    public void The_next_home_opens_where_the_player_left_it()
    {
        Scene_MenuCube.SetBootMenu(Scene_MenuCube.eMenu.STORY);
        Open();
        Home.PushBootMenu("Tab:SHOP");
        Open();
        Run(1);
        Assert.Equal(Scene_MenuCube.eMenu.SHOP, Home.GetCurrentMenu());
        Open();
        Assert.Equal(Scene_MenuCube.eMenu.BATTLE, Home.GetCurrentMenu());
    }

    [Fact]
    public void Units_change_places_in_the_deck()
    {
        Open();
        var deck = AppManager.UserData.GetDeckSelect();
        var before = deck.m_UnitID.ToArray();
        var cards = Home.GetMenuTeam().m_Deck_Units.Children.Select(n => n.Get<Menu_Team_Unit>()).ToArray();
        Home.DeckSwapUnit(cards[0], cards[5]);
        Assert.Equal([before[5], before[0]], [deck.m_UnitID[0], deck.m_UnitID[5]]);

        var spare = Home.GetMenuTeam().m_UnitRoot.AllBelow<Menu_Team_Unit>()
            .First(card => card.Node.Active && card.DispType == Menu_Team_Unit.eDispType.LIST);
        var unit = spare.m_UnitInfo.ID;
        Home.DeckSwapUnit(cards[2], spare);
        Assert.Equal(unit, deck.m_UnitID[2]);
        Assert.False(spare.Node.Active);
        Assert.Equal(before.Order(), deck.m_UnitID.Except([unit]).Append(before[2]).Order());
    }

    [Fact]
    public void Notices_wait_until_the_player_is_home_and_come_one_after_the_other()
    {
        foreach (var (text, end) in new[] { ("first", "2099-01-01 00:00:00"), ("undated", ""), ("second", "2099-01-01 00:00:00") })
        {
            AppPlayerPrefs.AddToastData(new Menu_ToastData { m_Message = text, m_Datetime = end });
        }

        Scene_MenuCube.SetBootQueue_Push("Pop:Information");
        Open();
        Assert.Equal("", Notice());
        Home.GetPopupNode().DestroyChildren();
        Run(0.5);
        Assert.Equal("first", Notice());
        Run(5);
        Assert.Equal("second", Notice());
        Run(5.5);
        Assert.Equal("", Notice());
        Assert.Equal(0, AppPlayerPrefs.GetToastNum());
    }

    [Fact]
    public void Options_take_effect_at_once()
    {
        Open();
        Home.PopOptionWindow();
        Run(1);
        var options = Home.GetPopupNode().GetBelow<Menu_OptionWindow>();
        options.ClickBtn_Option(1);
        Assert.True(AppManager.Audio.IsMute(eVolGroup.VOL_BGM) && AppManager.Audio.IsMute(eVolGroup.VOL_JINGLE));

        options.ClickBtn_Option(99);
        AppManager.GetPopupNode.GetBelow<Menu_MessagePopup>().ClickOk();
        Assert.All(_game.World.FindAll<Bloom>(), bloom => Assert.True(bloom.Enabled));

        AppPlayerPrefs.LoadData();
        Assert.True(AppPlayerPrefs.Data.m_Option_MuteBGM && AppPlayerPrefs.Data.m_Option_PostEffect);
    }

    [Fact]
    public void A_deck_with_an_empty_place_can_be_filled()
    {
        Open();
        var team = Home.GetMenuTeam();
        var deck = AppManager.UserData.GetDeckSlot(1);
        deck.m_UnitID[3] = 0;
        team.DeckSelectedChanged(1);
        Run(1);
        var place = team.m_Deck_Units.Children[3].Get<Menu_Team_Unit>();
        Assert.True(place.m_EventObject.Get<Picture>().TakesTaps);

        Home.DeckSwapUnit(team.m_Deck_Units.Children[0].Get<Menu_Team_Unit>(), place);
        Assert.NotEqual(0, deck.m_UnitID[3]);
        Assert.Equal(0, deck.m_UnitID[0]);
    }

    private static string Notice() =>
        AppManager.GetPopupNode.GetBelow<Menu_ToastContent>() is { } notice ? notice.m_Text_Message.Text : "";

    private void Open()
    {
        _game.Open(nameof(AppManager.eScene.MenuCube));
        Run(0.5);
    }

    private void Run(double seconds) => _game.Frames((int)Math.Round(seconds / OfflineGame.FrameTime));

    private void Note(LogLevel level, string text)
    {
        if (level == LogLevel.Error)
        {
            _errors.Add(text);
        }
    }
}
