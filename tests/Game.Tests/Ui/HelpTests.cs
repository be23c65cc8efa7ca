using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

public sealed class HelpTests : IDisposable
{
    private readonly GameWorld _game = new();

    public HelpTests()
    {
        _game.StartOpen();
        M_ARENA_BATTLE_LIST.Instance.InitList([new M_ARENA_BATTLE { m_RankID = 2, m_Name_JP = "Two", m_PromotedPer = 20 }]);
    }

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("", "", "")]
    [InlineData("btnCom_Ok", "OK", "OK")]
    [InlineData("@ITEM@30", "{name} ({owned}7)", "{info}")]
    [InlineData("@ITEM@987654", "", "")]
    [InlineData("@STATUS@7", "登場数", "カード1枚で登場する数です。")]
    [InlineData("@DIRECT@Clover", "Clover", "Clover")]
    [InlineData("@RANK@2@6", "Two", "昇格：上位20%\n降格：なし")]
    [InlineData("@RANK@2@2", "Two", "昇格：上位20%")]
    [InlineData("@OTHER@2", "@OTHER@2", "@OTHER@2")]
    [InlineData("@", "@", "@")]
    public void Labels_are_resolved_as_the_balloon_opens(string label, string title, string info)
    {
        var coin = M_ITEM_DICT.Instance.Find(30);
        AppManager.UserData.m_T_ITEM = [new T_ITEM { m_ItemID = 30, m_Num = 7 }];
        title = title.Replace("{name}", coin.GetName()).Replace("{owned}", M_MESSAGE_MULTI_DICT.GetText("mesShop_NumHave"));
        Assert.Equal((title, info.Replace("{info}", coin.GetInfo())), (HelpLabel.Title(label), HelpLabel.Info(label)));
        _game.TakeErrors();
    }

    [Fact]
    public void Values_are_explained_on_a_server_that_has_no_texts_for_them()
    {
        M_MESSAGE_MULTI_DICT.UI.InitList([]);
        Assert.Equal("カード1枚で登場する数です。", HelpLabel.Info(HelpLabel.Status(7)));
    }

    [Theory]
    [InlineData(0, 0, true)]
    [InlineData(3.6f, 5, true)]
    [InlineData(0, -5, false)]
    public void The_balloon_stays_on_screen_beside_its_subject(float x, float y, bool isBelow)
    {
        var thing = new Node("thing") { Size = Vector2.One, LocalPosition = new Vector3(x, y, 0) };
        var help = AppManager.GetHelpWindow.Get<HelpWindow>();
        help.OpenWindow(thing, HelpLabel.Direct("Clover"), HelpLabel.Direct("Small, brave and always hungry."), 0.2f);
        var (place, half) = (help.Node.Position, help.Node.Size / 200);

        Assert.True(place.X + half.X < 3.85f);
        Assert.Equal(isBelow, place.Y < y);
        Assert.True(isBelow ? place.Y + half.Y <= y - 0.29f : place.Y - half.Y >= y + 0.5f);
    }

    [Theory]
    [InlineData(2)]
    [InlineData(-2)]
    public void A_long_list_stays_on_screen(float y)
    {
        var thing = new Node("thing") { Size = Vector2.One, LocalPosition = new Vector3(0, y, 0) };
        var help = AppManager.GetHelpWindow.Get<HelpWindow>();
        help.OpenWindow(thing, HelpLabel.Direct("Given by"), HelpLabel.Direct(string.Join('\n', Enumerable.Repeat("Clover", 32))), 0.2f);
        Assert.True(Math.Abs(help.Node.Position.Y) + (help.Node.Size.Y / 200) < 6.81f);
    }

    [Fact]
    public void The_back_key_closes_an_explanation_before_its_window()
    {
        var window = new Node("window");
        _game.Manager.SetAndroidBackEnable(true);
        _game.Manager.PushAndroidBackFunc(new AndroidBackFunc(window, () =>
        {
            window.Destroy();
            return true;
        }));
        AppManager.GetHelpWindow.Get<HelpWindow>().OpenWindow(window, "", "", 0);
        _game.PressBack();
        Assert.Equal((true, false), (window.IsAlive(), AppManager.GetHelpWindow.Active));
        _game.PressBack();
        Assert.False(window.IsAlive());
    }

    [Fact]
    public void Disabled_help_passes_taps_to_its_parents()
    {
        var taps = 0;
        var plate = new Node("plate");
        plate.Add<Taps>().On(PointerEventKind.Click, _ => taps++);
        var emblem = new Node("emblem") { Size = Vector2.One };
        emblem.SetParent(plate);
        emblem.Add<TapArea>();
        var help = emblem.Add<PresetHelpWindow>();
        help.SetDirectMessage("Clover", "Small, brave and always hungry.");
        _game.Frames(2);
        _game.Tap(emblem);
        Assert.Equal((0, true), (taps, AppManager.GetHelpWindow.Active));

        help.Enabled = false;
        _game.Tap(emblem);
        Assert.Equal(1, taps);
    }
}
