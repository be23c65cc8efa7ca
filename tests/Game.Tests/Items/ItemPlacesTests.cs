using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>The item list, and where to get its items.</summary>
public sealed class ItemPlacesTests : OfflineGameTests
{
    [Theory]
    [InlineData("eng,str1_2", "ShopEnergy:7 EpisodeWindow_QM:1:2")]
    [InlineData("eng,cry2,eng", "ShopEnergy:7 ShopCoin:7 ShopEnergy:7")]
    [InlineData("str1_1,str2_1,str2_3,str3_1,str4_1", "EpisodeWindow_QM:1:1 EpisodeWindow_QM:2:1 -EpisodeWindow_QM:2:3 -EpisodeWindow_QM:3:1")]
    [InlineData("flw,rnk,arn,tnk,str,str1,x,spe,", "")]
    public void Sources_follow_from_the_search_key(string key, string expected)
    {
        var progress = new T_STORY_BATTLE { m_Chapter = 2, m_EpisodeStateArray = [2, 1, 0, 0, 0] };
        var item = new M_ITEM { m_ItemID = 7, m_SearchKey = key };
        var places = ItemSource.Find(item, products: [], openChapters: 3, new T_USER_DATA { m_T_STORY_BATTLE = progress });
        Assert.Equal(expected, string.Join(' ', places.Select(place => (place.IsOpen ? "" : "-") + place.Jump)));
    }

    [Fact]
    public void Products_containing_an_item_are_listed_between_stalls_and_story()
    {
        const eShopType unknown = (eShopType)202;
        SHOP_DATA[] products =
            [Product(eShopType.COIN, rank: 1), Product(unknown, rank: 1), Product(eShopType.CHIP, rank: 9), Product(eShopType.SPECIAL, rank: 1)];
        var places = ItemSource.Find(new M_ITEM { m_ItemID = 7, m_SearchKey = "spe,str1_1" }, products, openChapters: 3, new T_USER_DATA());
        Assert.Equal(["ShopSpecial:7", "ShopSpecial", "ExchangeItem201", "ShopCoin", "EpisodeWindow_QM:1:1"], places.Select(place => place.Jump));
        Assert.Equal((false, products[2]), (places[2].IsOpen, places[2].Product));
        Assert.Equal((true, null), (places[3].IsOpen, places[3].Product));

        static SHOP_DATA Product(eShopType type, int rank) => new() { m_M_SHOP = new M_SHOP { m_ShopType = type, m_Rank = rank } };
    }

    [Fact]
    public void The_bag_lists_the_requested_items()
    {
        M_ITEM[] items =
        [
            new() { m_ItemID = 1, m_Attr = 10 },
            new() { m_ItemID = 2, m_Attr = 0, m_Request_Num = 5 },
            new() { m_ItemID = 3, m_Attr = 110, m_Request_Num = 5 },
            new() { m_ItemID = 4, m_Attr = 10 },
        ];
        var player = new T_USER_DATA { m_T_ITEM = [new() { m_ItemID = 1, m_Num = 7 }, new() { m_ItemID = 2, m_Num = 8 }] };
        Assert.Equal("1x7", Shown(Menu_ItemList.eListType.DISP, ownedOnly: true));
        Assert.Equal("1x7 3x0 4x0", Shown(Menu_ItemList.eListType.DISP, ownedOnly: false));
        Assert.Equal("3x0", Shown(Menu_ItemList.eListType.REQUEST, ownedOnly: false));

        string Shown(Menu_ItemList.eListType type, bool ownedOnly) =>
            string.Join(' ', Menu_ItemList.Choose(items, type, ownedOnly, player).Select(item => $"{item.m_ItemID}x{item.m_Num}"));
    }

    [Fact]
    public void An_unknown_item_shows_its_number_and_opens_nothing()
    {
        const int nothing = 99999;
        OpenHome();
        var box = Home.PopupCreate<CostBox>();
        Assert.False(box.Setup(nothing, 3));
        Assert.Equal(("???/3", $"Unknown: {nothing}"), (box.m_Cost.m_Count.Text, box.m_Name.Text));
        box.m_Cost.ClickCost();
        Assert.Single(Home.GetPopupNode().Children);
    }

    [Fact]
    public void A_missing_item_is_named_with_its_amount_and_sources()
    {
        OpenHome();
        Assert.True(Home.HasEnough(ITEM_ID.STAR, AppManager.UserData.GetHaveItemNum(ITEM_ID.STAR)));
        Assert.False(Home.HasEnough(ITEM_ID.STAR, AppManager.UserData.GetHaveItemNum(ITEM_ID.STAR) + 2));
        var window = Assert.Single(Home.GetPopupNode().Children).Get<Menu_LackWarningWindow>();
        Assert.Equal(("Not enough stars", "x2"), (window.m_TitleText.Text, window.m_ItemCount.Text));
        Assert.False(window.m_TextNothing.Node.Active);
    }

    /// <summary>All gems together are never stored themselves.</summary>
    [Fact]
    public void Missing_gems_are_named_when_the_table_has_no_row_for_them()
    {
        OpenHome();
        M_ITEM_DICT.Instance.InitList([.. M_ITEM_DICT.Instance.GetDictionary().Values.Where(item => item.m_ItemID != ITEM_ID.ENERGY)]);
        Assert.False(Home.HasEnough(ITEM_ID.ENERGY, AppManager.UserData.GetEnergy() + 2));
        var window = Assert.Single(Home.GetPopupNode().Children).Get<Menu_LackWarningWindow>();
        Assert.Equal(("Not enough gems", "x2"), (window.m_TitleText.Text, window.m_ItemCount.Text));
    }

    [Fact]
    public void Received_gems_have_their_picture_when_the_table_has_no_row_for_them()
    {
        OpenHome();
        M_ITEM_DICT.Instance.InitList([.. M_ITEM_DICT.Instance.GetDictionary().Values.Where(item => item.m_ItemID != ITEM_ID.ENERGY)]);
        var bought = new M_REWARD_APPLY { m_ApplyType = eApplyType.ITEM, m_ApplyID = ITEM_ID.ENERGY_PAY, m_ApplyNum = 5 };
        var window = Home.PopupCreate<Battle_ResultRewardWindow>();
        window.SetupAll([bought], "mesBattle_Rewards_Title");
        Run(2);
        var icon = window.Node.AllBelow<Menu_IconCommon>().First(icon => icon.Node.ActiveInTree);
        Assert.Equal(AppManager.Resource.LoadItemIcon(ITEM_ID.ENERGY, 0), icon.m_Node_Item.Get<Picture>().Sprite);
    }

    [Fact]
    public void Buying_a_missing_item_returns_to_where_it_was_needed()
    {
        OpenHome();
        AppManager.UserData.SwapHaveItem(new T_ITEM { m_ItemID = ITEM_ID.STAR, m_Num = 1 });
        _game.Tap("Slot_0");
        Run(1);
        var capsule = Home.GetPopupNode().FindBelow<Menu_CapsuleOpenWindow>();
        Assert.Equal("1", capsule.m_Btn_Star.m_Have.Text);
        capsule.Click_Star();
        Run(1);
        BuyAtFirstPlace();
        Assert.Null(Home.GetPopupNode().FindBelow<Menu_LackWarningWindow>());
        Assert.Equal($"{AppManager.UserData.GetHaveItemNum(ITEM_ID.STAR)}", capsule.m_Btn_Star.m_Have.Text);
    }

    [Fact]
    public void A_capsule_that_opens_for_no_gems_takes_no_stars()
    {
        OpenHome();
        var stars = AppManager.UserData.GetHaveItemNum(ITEM_ID.STAR);
        M_ITEM_DICT.Instance.Get(AppManager.UserData.m_T_CAPSULE.m_RewardArray[0]).m_Request_Num = 0;
        _game.Tap("Slot_0");
        Run(1);
        Home.GetPopupNode().GetBelow<Menu_CapsuleOpenWindow>().Click_Energy();
        Run(1);
        Home.GetPopupNode().GetBelow<Menu_MessagePopup>().ClickOk();
        Run(1);
        Assert.Equal(stars, AppManager.UserData.GetHaveItemNum(ITEM_ID.STAR));
    }

    [Fact]
    public void Buying_from_the_bag_updates_the_bag_and_the_item_window()
    {
        OpenHome();
        Home.PopItemListWindow();
        Run(1);
        var held = AppManager.UserData.GetHaveItemNum(ITEM_ID.STAR);
        var row = Home.GetPopupNode().AllBelow<Menu_ItemContent>().Single(row => row.m_TextName.Text == "Stars");
        row.Click();
        Run(1);
        BuyAtFirstPlace();
        Assert.True(AppManager.UserData.GetHaveItemNum(ITEM_ID.STAR) > held);
        var now = $"x{AppManager.UserData.GetHaveItemNum(ITEM_ID.STAR)}";
        Assert.Equal((now, now), (row.m_TextValue.Text, Home.GetPopupNode().GetBelow<Menu_ItemSearchPopup>().m_ItemCount.Text));
    }

    private void BuyAtFirstPlace()
    {
        Home.GetPopupNode().AllBelow<Menu_ItemSearchButton>().First(place => place.Node.ActiveInTree).ClickSearchButton();
        Run(1);
        _game.Tap("Btn_OK");
        Run(3);
        Home.GetPopupNode().Parent.GetBelow<Battle_ResultRewardWindow>().EndClose();
        Run(2);
    }
}
