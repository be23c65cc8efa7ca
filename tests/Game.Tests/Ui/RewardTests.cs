using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>Icons and the list of rewards, with a unit that needs 4 copies for its second class and 10 for each further one.</summary>
public sealed class RewardTests : IDisposable
{
    private const int Pattern = 7;

    private readonly GameWorld _game = new();
    private readonly M_UNIT_PARAM _row = new() { m_UnitID = 3, m_ClassID = 1, m_PTN_ID_Class = Pattern, m_Name_JP = "Clover" };
    private readonly List<string> _opened = [];

    public RewardTests()
    {
        M_CLASS_LIST.Instance.InitList([.. Enumerable.Range(1, 5).Select(i => new M_CLASS { m_ClassID = i })]);
        M_STEP_PTN_LIST.Instance.InitList(Enumerable.Range(1, 4).Select(i => new M_STEP_PTN
        {
            m_Ptn = Pattern,
            m_Step = i,
            m_Material_ItemIDJson = "[500]",
            m_Material_ItemNumJson = i == 1 ? "[4]" : "[10]",
        }));
        ScreenCalls.RevealUnit = null;
        ScreenCalls.ShowUnit = unit => _opened.Add($"unit {unit.m_UnitID}");
        ScreenCalls.SearchItem = item => _opened.Add($"item {item.m_ItemID}");
        _game.StartOpen();
    }

    private Battle_ResultRewardContent[] Entries => [.. _game.Manager.m_PopupNode.AllBelow<Battle_ResultRewardContent>()
        .Where(c => c.Node.ActiveInTree)];

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(2, 1, 3, 1, "1/4", 1)]
    [InlineData(1, 3, 2, 1, "1/4", 0)]
    [InlineData(1, 1, 3, 1, "0/4", 0)]
    [InlineData(3, 1, 11, 1, "2/4", 2)]
    public void A_repeated_unit_is_shown_as_it_was_before(
        int unitClass, int overlap, int added, int classBefore, string bar, int classes)
    {
        var icon = Icon();
        icon.Setup_M_REWARD_APPLY(Copies(unitClass, overlap, added), main_icon: true, param_icon: false);

        Assert.Equal((classBefore, bar, classes), (icon.m_UnitInfo.Data.m_ClassID, BarText(icon), icon.m_ClassUp_Num));
    }

    [Fact]
    public void A_class_is_reached_step_by_step()
    {
        var icon = Icon();
        icon.Setup_M_REWARD_APPLY(Copies(2, 1, 3), main_icon: true, param_icon: false);
        Assert.True(icon.Push_GACHA(root: true, gacha: false));
        Assert.Equal("4/4", BarText(icon));
        Assert.False(icon.IsEnd_GACHA());
        _game.Until(icon.IsEnd_GACHA);

        icon.StartClass_GACHA();
        Assert.False(icon.IsEnd_GACHA());
        _game.Until(icon.IsStartClass_GACHA);
        icon.ChangeClass_GACHA(gacha: false);
        Assert.Equal("1/10", BarText(icon));
        _game.Until(icon.IsEnd_GACHA);
        Assert.False(icon.IsStartClass_GACHA());
    }

    [Fact]
    public void A_tap_opens_a_help_text_or_the_units_window()
    {
        var icon = Icon();
        icon.Setup_M_ITEM(new M_ITEM { m_ItemID = 115 }, raycastTarget: true);
        icon.Click_Icon();
        Assert.True(AppManager.GetHelpWindow.Active);
        _game.Tap(new Vector2(3, 3));
        Assert.False(AppManager.GetHelpWindow.Active);

        icon.Setup_M_UNIT(_row, raycastTarget: true);
        icon.Click_Icon();
        icon.m_IsEnableHelp = false;
        icon.Click_Icon();
        Assert.Equal(["unit 3"], _opened);
        _game.TakeErrors();
    }

    [Fact]
    public void A_grey_unit_is_darker_behind_its_chip()
    {
        var icon = Icon();
        icon.Setup_M_UNIT(_row, raycastTarget: true);
        icon.m_Node_Unit.Find("class_chip").Active = true;
        icon.SetColor_Gray();

        Assert.Equal(0.5f, icon.m_Node_Unit.Find("class_chip").Get<Picture>().Tint.R, 0.001f);
        Assert.Equal(0.4f, icon.m_Portrait.m_Frame.Tint.R, 0.001f);
    }

    [Fact]
    public void Energy_is_one_reward_and_copies_precede_their_surplus()
    {
        var over = Copies(5, 0, 2);
        (over.m_ApplyID, over.m_ApplyNum, over.m_Clone.m_PlusItem) = (30, 5, 5);
        var list = RewardOrder.Arrange([Item(110, 5), Item(30, 7), Item(111, 3), Item(120, 2), over]);
        Assert.Equal(["100x8+2", "30x7+0", "500x2+0", "30x5+0"], list.Select(r => $"{r.m_ApplyID}x{r.m_ApplyNum}+{r.remainStop}"));

        Assert.Equal([120], RewardOrder.Arrange([Item(120, 2)]).Select(r => r.m_ApplyID));
        _game.TakeErrors();
    }

    [Fact]
    public void New_units_interrupt_the_list_and_taps_speed_up_then_close_it()
    {
        var reveal = Reveal.Expect();
        var window = Window(Item(30, 5), NewUnit(), Item(30, 0), Item(40, 1), Item(40, 2));
        _game.Run(1);
        Assert.Single(Entries);
        _game.Run(1);
        Assert.True(reveal.Node.IsAlive());

        window.ClickOk();
        window.ClickOk();
        Assert.Equal("skip out ", reveal.Calls);
        Assert.Single(Entries);
        reveal.IsAnimOut = true;
        _game.Frames(3);
        Assert.False(reveal.Node.IsAlive());
        Assert.Equal(2, Entries.Length);

        _game.Run(0.7);
        window.ClickOk();
        _game.Frames(6);
        Assert.Equal(5, Entries.Length);
        Assert.False(window.IsTapEnd);
        _game.Run(0.2);
        window.ClickOk();
        Assert.True(window.IsTapEnd);
        _game.Run(0.7);
        Assert.False(window.Node.IsAlive());
        Assert.False(_game.Manager.IsClickMask());
        _game.TakeErrors();
    }

    [Fact]
    public void No_help_text_opens_in_front_of_a_new_unit()
    {
        var reveal = Reveal.Expect();
        var coins = Item(30, 5);
        coins.m_BindData.m_M_ITEM = M_ITEM_DICT.Instance.Find(30);
        Window(coins, NewUnit());
        _game.Run(1);
        var icon = Assert.Single(Entries).Node.GetBelow<Menu_IconCommon>().Node;
        icon.Add<TapArea>();
        _game.Tap(icon);
        Assert.True(AppManager.GetHelpWindow.Active);

        _game.Until(() => reveal.Node.IsAlive());
        Assert.False(AppManager.GetHelpWindow.Active);

        _game.Tap(icon);
        Assert.False(AppManager.GetHelpWindow.Active);
        Assert.Equal("skip ", reveal.Calls);
        _game.TakeErrors();
    }

    [Fact]
    public void The_next_reward_waits_until_the_new_class_was_shown()
    {
        var classUp = new Node("class up");
        ScreenCalls.ShowClassUp = _ => classUp;
        Window(Copies(2, 1, 3), Item(40, 1));
        AppManager.GetHelpWindow.Get<HelpWindow>().OpenWindow(classUp, HelpLabel.Direct("Clover"), "", 0);
        _game.Run(4);
        Assert.Single(Entries);
        Assert.False(AppManager.GetHelpWindow.Active);

        classUp.Destroy();
        _game.Run(2);
        Assert.Equal(2, Entries.Length);
        _game.TakeErrors();
    }

    [Fact]
    public void The_back_key_is_ignored_and_unknown_or_no_rewards_dont_block_the_window()
    {
        var unknown = NewUnit();
        (unknown.m_BindData.m_M_UNIT_PARAM, unknown.m_BindData.m_T_UNIT.m_UnitID) = (null, 987654);
        foreach (var rewards in new M_REWARD_APPLY[][] { [unknown, Item(987654, 1)], [] })
        {
            var window = Window(rewards);
            _game.Run(3);
            _game.Manager.SetAndroidBackEnable(true);
            _game.PressBack();
            Assert.True(_game.Manager.m_BackKeyUnable.Node.Active);
            Assert.Equal(rewards.Length, Entries.Length);

            window.ClickOk();
            _game.Run(1);
            Assert.False(window.Node.IsAlive());
        }

        Assert.DoesNotContain(_game.TakeErrors(), e => e.Contains("Exception"));
    }

    [Fact]
    public void A_list_closed_while_fading_in_closes_once_it_was_visible()
    {
        var window = Window(Item(30, 5));
        _game.Run(0.2);
        window.EndClose();
        _game.Run(0.2);
        Assert.True(window.Node.IsAlive());
        _game.Run(1);
        Assert.False(window.Node.IsAlive());
        Assert.False(_game.Manager.IsClickMask());
        _game.TakeErrors();
    }

    [Fact]
    public void A_new_unit_with_more_copies_stays_a_unit()
    {
        var reward = NewUnit();
        (reward.m_ApplyNum, reward.m_Clone) = (3, new M_REWARD_CLONE
        {
            m_ApplyType = eApplyType.UNIT, m_ApplyID = 3, m_ApplyNum = 3, m_New = true, m_PlusOverlap = 2, m_BindData = reward.m_BindData,
        });
        Window(reward);
        _game.Until(() => Entries is [{ IsNext: true }]);
        Assert.Equal((true, "Clover"), (Entries[0].Node.GetBelow<Menu_IconCommon>().m_Node_Unit.Active, Entries[0].m_TextName.Text));
    }

    [Fact]
    public void An_unknown_drawn_unit_shows_a_plain_picture()
    {
        var unknown = NewUnit();
        (unknown.m_BindData.m_M_UNIT_PARAM, unknown.m_BindData.m_T_UNIT.m_UnitID) = (null, 987654);
        var icon = Icon();
        icon.Setup_GACHA(root: true, unknown);
        Assert.False(icon.Push_GACHA(root: true, gacha: true));
        Assert.True(icon.m_Node_Unit.Active);
        Assert.DoesNotContain(_game.TakeErrors(), e => e.Contains("Exception"));
    }

    [Fact]
    public void Coins_fly_one_after_the_other_to_their_counter()
    {
        var (start, end) = (new Vector3(0, 1, 0), new Vector3(2, 5, 0));
        Menu_IconFly.Burst(ITEM_ID.COIN, start, end, count: 3);
        var coins = _game.Manager.m_PopupNode.AllBelow<Menu_IconFly>().Select(coin => coin.Node).ToArray();
        _game.Run(0.9);
        Assert.All(coins, c => Assert.False(c.Find("Icon").ActiveInTree));

        _game.Until(() => !coins[0].IsAlive());
        Assert.Equal(end, coins[0].LocalPosition);
        Assert.True(coins[2].IsAlive());
        _game.Until(() => !coins[2].IsAlive());
    }

    private static string BarText(Menu_IconCommon icon) => icon.m_BarText.Text;

    private static M_REWARD_APPLY Item(int id, int count) => new()
    {
        m_ApplyType = eApplyType.ITEM,
        m_ApplyID = id,
        m_ApplyNum = count,
    };

    private Menu_IconCommon Icon() => Menu_IconCommon.Create(_game.Manager.m_PopupNode);

    private Battle_ResultRewardWindow Window(params M_REWARD_APPLY[] rewards)
    {
        var node = AppManager.Resource.Global_Prefab(nameof(Battle_ResultRewardWindow));
        Util.SetParentAndLayer(node, _game.Manager.m_PopupNode);
        var window = node.Get<Battle_ResultRewardWindow>();
        window.SetupAll([.. rewards], "mesBattle_Rewards_Title");
        return window;
    }

    private M_REWARD_APPLY NewUnit() => new()
    {
        m_ApplyType = eApplyType.UNIT,
        m_ApplyID = 3,
        m_ApplyNum = 1,
        m_BindData = new M_BIND_DATA { m_T_UNIT = new T_UNIT_DATA { m_UnitID = 3 }, m_M_UNIT_PARAM = _row },
    };

    private M_REWARD_APPLY Copies(int unitClass, int overlap, int added)
    {
        var reward = Item(ITEM_ID.UNIT_DNA, added);
        reward.m_Clone = new M_REWARD_CLONE
        {
            m_ApplyType = eApplyType.UNIT,
            m_PlusOverlap = added,
            m_BindData = new M_BIND_DATA
            {
                m_T_UNIT = new T_UNIT_DATA { m_UnitID = 3, m_ClassID = unitClass, m_Overlap = overlap },
                m_M_UNIT_PARAM = _row,
            },
        };
        return reward;
    }

    private sealed class Reveal : IUnitReveal
    {
        public Node Node { get; set; }

        public bool IsAnimLoop => false;

        public bool IsAnimOut { get; set; }

        public string Calls { get; private set; } = "";

        /// <summary>Replaces the window that shows a new unit.</summary>
        public static Reveal Expect()
        {
            var reveal = new Reveal();
            ScreenCalls.RevealUnit = (parent, _) =>
            {
                reveal.Node = new Node("reveal", parent);
                return reveal;
            };
            return reveal;
        }

        public void SetAnimSkip() => Calls += "skip ";

        public void SetAnimOut() => Calls += "out ";
    }
}
