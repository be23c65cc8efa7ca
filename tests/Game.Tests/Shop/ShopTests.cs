using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

public sealed class ShopTests : OfflineGameTests
{
    [Theory]
    [InlineData(0, "1")]
    [InlineData(1, "1")]
    [InlineData(10, "1 2 3 4 5 6 7 8 9 10")]
    [InlineData(25, "1 2 3 4 5 6 7 8 9 10 20 25")]
    [InlineData(300, "1 2 3 4 5 6 7 8 9 10 20 30 40 50 60 70 80 90 100 200 300")]
    [InlineData(
        25000,
        "1 2 3 4 5 6 7 8 9 10 20 30 40 50 60 70 80 90 100 200 300 400 500 600 700 800 900 1000 2000 3000 4000 5000 6000 7000 8000 9000 10000 25000")]
    public void Larger_numbers_are_offered_in_larger_steps(int most, string expected) =>
        Assert.Equal(expected, string.Join(' ', ShopTerms.Counts(most)));

    [Fact]
    public void Shelves_group_available_products()
    {
        SHOP_DATA[] products =
        [
            Product(1, category: 0),
            Product(2, category: 3),
            Product(3, category: 3, rank: 9),
            Product(4, category: 3, limit: 2, bought: 2),
            Product(5, category: 3, limit: 2, bought: 2, reset: 5),
            Product(6, category: 3),
            Product(7, category: 5),
        ];
        var shelves = ShopShelf.Arrange(products.Where(product => ShopShelf.IsOffered(product, new T_USER_DATA())));
        Assert.Equal(
            "1 | sign 2 5 | 6 | sign 7",
            string.Join(
                " | ",
                shelves.Select(shelf => (shelf.HasSign ? "sign " : "") + string.Join(' ', shelf.Products.Select(p => p.m_M_SHOP.m_ShopID)))));
    }

    [Theory]
    [InlineData("ITEM:120:350", SaleOffer.eNode.ENERGY_ONLY, 350, 0)]
    [InlineData("ITEM:120:20 ITEM:110:10 ITEM:40:5", SaleOffer.eNode.ENERGY_ONE, 30, 1)]
    [InlineData("ITEM:120:60 ITEM:40:5 EMBLEM:102:1", SaleOffer.eNode.ENERGY_MANY, 60, 2)]
    [InlineData("ITEM:60000:1 ITEM:120:20", SaleOffer.eNode.ENERGY_DAYPACK, 20 + (30 * 10), 2)]
    [InlineData("ITEM:61000:1 ITEM:120:20", SaleOffer.eNode.ENERGY_GIFTPACK, 20, 3)]
    [InlineData("ITEM:30:5000", SaleOffer.eNode.SALE_ITEM, 5000, 1)]
    public void Sales_are_laid_out_by_their_contents(string goods, SaleOffer.eNode layout, int total, int besides)
    {
        var entries = goods.Split(' ').Select(good => good.Split(':')).ToArray();
        var offer = new SaleOffer(new M_SHOP
        {
            m_ApplyTypeArray = [.. entries.Select(entry => Enum.Parse<eApplyType>(entry[0]))],
            m_ApplyIDArray = [.. entries.Select(entry => int.Parse(entry[1], CultureInfo.InvariantCulture))],
            m_ApplyNumArray = [.. entries.Select(entry => int.Parse(entry[2], CultureInfo.InvariantCulture))],
        });
        Assert.Equal((layout, total, besides), (offer.Node, offer.Total, offer.Goods.Count + offer.Content.Count));
    }

    [Fact]
    public void Sales_have_a_text_for_each_place()
    {
        var offer = new SaleOffer(new M_SHOP { m_SaleData_EN = "lost[main_text] Only today! [pop_text]A [b]old]c][pop_text]New" });
        Assert.Equal(("Only today!", "New", "＠未設定:info_1"), (offer["main_text"], offer["pop_text"], offer["info_1"]));
    }

    /// <summary>What a sale without energy contains, and whether its number is shown.</summary>
    [Theory]
    [InlineData(new[] { 40 }, true)]
    [InlineData(new[] { 40, 30 }, false)]
    public void Sales_without_energy_need_neither_a_picture_nor_a_second_text(int[] items, bool isCounted)
    {
        OpenProduct("[main_text]Five of them[price_text]x20", items);
        var offer = Home.GetPopupNode().AllBelow<Menu_ShopOffer>().Single(layout => layout.Node.ActiveInTree);
        Assert.Equal(
            (false, false, isCounted), (offer.m_MainItem.Enabled, offer.m_PopText.Node.ActiveInTree, offer.m_Total.Node.ActiveInTree));
    }

    /// <summary>The counts beside the icons of what a product contains, and of what its pack brings.</summary>
    [Theory]
    [InlineData("", new[] { 60000, 120 }, "x5 x5 > x10")]
    [InlineData("[main_text]Gems", new[] { 60000, 120 }, "x5 x5 > x10")]
    [InlineData("[main_text]Presents", new[] { 61000, 120 }, "x5 > x1000 x1")]
    [InlineData("[main_text]Stars and coins", new[] { 40, 30 }, "x5 x5")]
    public void A_product_shows_all_that_is_in_it(string sale, int[] items, string expected)
    {
        OpenProduct(sale, items);
        var goods = Home.GetPopupNode().AllBelow<Menu_ShopGoods>().Single(row => row.Node.ActiveInTree);
        var shown = new[] { goods.m_Goods, goods.m_Content }.Where(list => list.Node.Active)
            .Select(list => string.Join(' ', list.Node.AllBelow<Small_Prize>().Where(prize => prize.Node.Active).Select(prize => prize.m_Count.Text)));
        Assert.Equal(expected, string.Join(" > ", shown));
    }

    /// <summary>The game's own pack brings nothing but gems.</summary>
    [Fact]
    public void A_sale_says_what_a_daily_pack_brings_on_all_days_and_which_gems_come_at_once()
    {
        const int packForMonth = 60000;
        OpenStall(eShopType.ENERGY);
        M_ITEM_REWARD_DICT.Instance.Find(packForMonth).m_ApplyIDArray = [ITEM_ID.STAR];
        Menu_ShopPopup.Create(null, Home.GetMenuShop().ShopSearch(packForMonth).Single());
        Run(1);
        Assert.Equal("x300", Home.GetPopupNode().AllBelow<Menu_ShopOffer>().Single(layout => layout.Node.ActiveInTree).m_SubItem.m_Count.Text);
        _game.Tap("Thing");
        Assert.EndsWith("Paid gems: 0  Free gems: 20", AppManager.GetHelpWindow.Get<HelpWindow>().m_Text.Text);
    }

    [Fact]
    public void Products_are_found_by_item_and_a_single_match_opens()
    {
        const int giftForFriends = 61000;
        OpenStall(eShopType.SPECIAL);
        var found = Home.GetMenuShop().ShopSearch(ITEM_ID.STAR).Select(product => product.m_M_SHOP.m_ShopType);
        Assert.Equal([eShopType.ENERGY, eShopType.SPECIAL], found);
        Home.PopupNode_CloseAll();
        Run(1);
        Home.Queue_Push($"Pop:ShopSpecial:{giftForFriends}");
        Run(2);
        Assert.Equal("Gift for everybody", Home.GetPopupNode().GetBelow<Menu_ShopPopup>().m_Title.Text);
    }

    /// <summary>A product, and the title of what opens; one that isn't on sale only opens its stall.</summary>
    [Theory]
    [InlineData(103, "Chest of gems")]
    [InlineData(999, null)]
    public void A_stall_opens_at_a_product(int id, string title)
    {
        OpenStall(eShopType.ENERGY);
        Home.PopupNode_CloseAll();
        Run(1);
        Home.GetMenuShop().ShopFourcusList(new SHOP_DATA { m_M_SHOP = new M_SHOP { m_ShopID = id, m_ShopType = eShopType.ENERGY } });
        Run(2);
        Assert.NotNull(Home.GetPopupNode().FindBelow<Menu_ShopListWindow>());
        Assert.Equal(title, Home.GetPopupNode().FindBelow<Menu_ShopPopup>()?.m_Title.Text);
    }

    /// <param name="id">That of the next year has the picture of the first; the other has none.</param>
    [Theory]
    [InlineData(1401, true)]
    [InlineData(999, false)]
    public void Advertised_products_show_their_picture_or_else_their_name(int id, bool hasPicture)
    {
        OpenStall(eShopType.SPECIAL);
        var shop = Home.GetMenuShop();
        var product = shop.GetShopList(eShopType.NONE).Single(one => one.m_M_SHOP.m_ShopID == 401);
        product.m_M_SHOP.m_ShopID = id;
        shop.UpdateList(product);
        var banner = shop.m_Banners.Node.AllBelow<Menu_ShopBannerContent>().Last(banner => banner.Node.Active);
        Assert.Equal((hasPicture, !hasPicture), (banner.m_Image.Sprite is not null, banner.m_Title.Active));
        Assert.Equal(product.m_M_SHOP.GetTitle(), banner.m_Title.GetBelow<Label>().Text);
    }

    [Theory]
    [InlineData(3, false, "")]
    [InlineData(4, true, "")]
    [InlineData(5, false, "Don't miss out!")]
    public void Categories_may_have_an_explanation_and_advertising(int category, bool isExplained, string advertising)
    {
        var stall = OpenStall(eShopType.CHIP);
        var shelf = stall.m_Shelves.Model<Menu_ShopShelf>();
        shelf.Setup(stall, new ShopShelf(category, HasSign: true, []), isLast: false);
        Assert.Equal((isExplained, advertising), (shelf.m_Help.Node.Active, shelf.m_PickupText.Text));
    }

    /// <summary>The items of a product without a comment, and what the balloon says about its icon.</summary>
    [Theory]
    [InlineData(new[] { ITEM_ID.STAR }, "They open treasure capsules.")]
    [InlineData(new[] { ITEM_ID.ENERGY_FREE }, "special offers.\nPaid gems: 0  Free gems: 5")]
    [InlineData(new[] { ITEM_ID.STAR, ITEM_ID.COIN }, "Stars x5\nCoins x5")]
    public void Icons_of_products_without_a_comment_explain_the_contents(int[] items, string explanation)
    {
        var stall = OpenStall(eShopType.CHIP);
        var product = Product(1, category: 0);
        product.m_M_SHOP.m_Comment_EN = "";
        product.m_M_SHOP.m_ApplyTypeArray = [.. items.Select(_ => eApplyType.ITEM)];
        (product.m_M_SHOP.m_ApplyIDArray, product.m_M_SHOP.m_ApplyNumArray) = (items, [.. items.Select(_ => 5)]);
        var shown = stall.m_Shelves.Node.GetBelow<Menu_ShopContent>();
        shown.Setup(stall, product);
        shown.m_IconCommon.Click_Icon();
        Assert.EndsWith(explanation, AppManager.GetHelpWindow.Get<HelpWindow>().m_Text.Text);
    }

    [Fact]
    public void A_stall_explains_what_it_takes_as_money()
    {
        OpenStall(eShopType.CHIP);
        _game.Tap("Held");
        Assert.Contains("Medals", AppManager.GetHelpWindow.Get<HelpWindow>().m_Text.Text);
    }

    [Fact]
    public void Pages_over_the_shelves_lead_back_to_them_one_by_one()
    {
        var stall = OpenStall(eShopType.COIN);
        Group[] pages = [stall.m_Shelves.Node.GetOrAdd<Group>(), .. new[] { "1", "2" }.Select(name => new Node(name, stall.m_Window).Add<Group>())];
        Array.ForEach(pages[1..], page => CanvasGroupChange.Set(page, shown: false));
        foreach (var (step, shown) in new (Action, int)[]
        {
            (() => stall.PushGroup(pages[1]), 1), (() => stall.PushGroup(pages[2]), 2), (PressBack, 1), (() => _game.Tap("Btn_Back"), 0),
            (stall.PopGroup, 0),
        })
        {
            step();
            Run(0.5);
            Assert.Equal((pages[shown], shown > 0), (pages.Single(page => page.Node.Active && page.TakesTaps), stall.m_BtnBack.Active));
        }

        PressBack();
        Run(1);
        Assert.False(stall.IsAlive());
    }

    /// <param name="isListed">Whether the server's answer lists what was delivered.</param>
    /// <param name="choice">Index into the numbers that can be bought at once.</param>
    /// <param name="count">How many that are.</param>
    [Theory]
    [InlineData(true, 0, 1)]
    [InlineData(false, 10, 20)]
    public void A_purchase_is_paid_once_and_delivers_the_goods(bool isListed, int choice, int count)
    {
        var stall = OpenStall(eShopType.COIN);
        ChangeAnswers("Buy", data => isListed ? data : data.Replace("\"m_RewardBindList\"", "\"m_Unknown\"", StringComparison.Ordinal));
        var product = Home.GetMenuShop().GetShopList(eShopType.COIN)[0];
        var (goods, price) = (count * product.m_M_SHOP.m_ApplyNumArray.Single(), count * product.m_M_SHOP.m_ConsumeNum);
        stall.OpenProduct(product);
        Run(1);
        var (coins, energy) = (Held(ITEM_ID.COIN), Held(ITEM_ID.ENERGY));
        var popup = Home.GetPopupNode().FindBelow<Menu_ShopPopup>();
        popup.m_DropDown.Value = choice;
        _game.Tap("Btn_OK");
        Assert.Throws<ArgumentException>(() => _game.Tap("Btn_OK"));
        Run(3);
        Assert.Equal((coins + goods, energy - price), (Held(ITEM_ID.COIN), Held(ITEM_ID.ENERGY)));
        Home.GetPopupNode().Parent.GetBelow<Battle_ResultRewardWindow>().EndClose();
        Run(2);
        Assert.False(popup.IsAlive());
        Assert.Equal($"x{energy - price}", stall.m_ItemText.Text);
    }

    [Fact]
    public void A_purchase_is_handed_out_when_the_answer_has_no_product_and_the_price_is_no_item()
    {
        var stall = OpenStall(eShopType.COIN);
        var rules = AppManager.Server.Rules;
        AppManager.Server.Rules = call => call["mod"] == "Buy" ? new ServerAnswer(new RESPONSE_STATUS { DateTime = "" }, "{}") : rules(call);
        var product = Home.GetMenuShop().GetShopList(eShopType.COIN)[0];
        product.m_M_SHOP.m_ConsumeItem = ITEM_ID.GACHA;
        stall.OpenProduct(product);
        Run(1);
        var popup = Home.GetPopupNode().FindBelow<Menu_ShopPopup>();
        _game.Tap("Btn_OK");
        Run(3);
        Home.GetPopupNode().Parent.GetBelow<Battle_ResultRewardWindow>().EndClose();
        Run(2);
        Assert.False(popup.IsAlive());
    }

    [Fact]
    public void A_boost_runs_from_its_purchase()
    {
        var stall = OpenStall(eShopType.SPECIAL);
        var boost = Home.Node.FindBelow<Menu_ItemBoostContent>();
        Assert.False(boost.m_TimeNode.Active);
        stall.OpenProduct(Home.GetMenuShop().ShopSearch(ITEM_ID.BOOST_COIN).Single());
        Run(1);
        _game.Tap("Btn_OK");
        Run(3);
        Home.GetPopupNode().Parent.GetBelow<Battle_ResultRewardWindow>().EndClose();
        Run(2);
        Assert.True(boost.m_TimeNode.Active);
    }

    [Fact]
    public void A_limit_can_be_reset_for_energy()
    {
        const int bagOfEnergy = 102;
        var stall = OpenStall(eShopType.ENERGY);
        var product = Home.GetMenuShop().GetShopList(eShopType.ENERGY).Single(one => one.m_M_SHOP.m_ShopID == bagOfEnergy);
        stall.OpenProduct(product);
        Run(1);
        var energy = Held(ITEM_ID.ENERGY);
        var popup = Home.GetPopupNode().FindBelow<Menu_ShopPopup>();
        Assert.True(popup.m_Soldout.Active);
        popup.ClickOk();
        Run(1);
        Home.GetPopupNode().GetBelow<Menu_ShopLimitReleseWindow>().Click_Ok();
        Run(1);
        Assert.False(popup.m_Soldout.Active);
        Assert.Equal(energy - product.m_M_SHOP.m_ResetEnergy, Held(ITEM_ID.ENERGY));
    }

    /// <summary>The product, a number of hours, and whether the button is enabled before and after them.</summary>
    [Theory]
    [InlineData(411, 24 * 40, true, false)]
    [InlineData(410, 13, true, false)]
    [InlineData(102, 17, true, true)]
    public void An_open_product_updates_as_time_passes(int id, double hours, bool before, bool afterwards)
    {
        OpenStall(eShopType.SPECIAL);
        var now = RecordContext.Now;
        var product = new[] { eShopType.SPECIAL, eShopType.ENERGY }
            .SelectMany(Home.GetMenuShop().GetShopList)
            .Single(one => one.m_M_SHOP.m_ShopID == id);
        Menu_ShopPopup.Create(null, product);
        Run(1);
        var popup = Home.GetPopupNode().FindBelow<Menu_ShopPopup>();
        Assert.Equal(before, popup.m_ButtonOK.GetBelow<Picture>().TakesTaps);
        RecordContext.Now = () => now().AddHours(hours);
        Run(1.5);
        Assert.Equal(afterwards, popup.m_ButtonOK.GetBelow<Picture>().TakesTaps);
        Assert.False(popup.m_Soldout.Active);
        var (coins, energy) = (Held(ITEM_ID.COIN), Held(ITEM_ID.ENERGY));
        popup.ClickOk();
        Run(1);
        Assert.Equal(afterwards, (coins, energy) != (Held(ITEM_ID.COIN), Held(ITEM_ID.ENERGY)));
    }

    [Fact]
    public void Products_that_expire_on_their_shelves_do_not_open_any_more()
    {
        OpenStall(eShopType.COIN);
        Home.GetMenuShop().GetShopList(eShopType.COIN).ForEach(product => product.m_M_SHOP.m_EndDatetime = AppDateTime.GetNowToString());
        Run(1.5);
        _game.Tap("Product_0");
        Run(1);
        Assert.Null(Home.GetPopupNode().FindBelow<Menu_ShopPopup>());
    }

    [Fact]
    public void An_open_product_counts_money_earned_in_a_window_above_it()
    {
        OpenStall(eShopType.ENERGY);
        var coins = AppManager.UserData.FindHaveItemID(ITEM_ID.COIN)!;
        coins.m_Num = 500;
        Menu_ShopPopup.Create(null, Home.GetMenuShop().GetShopList(eShopType.ENERGY).Single(one => one.m_M_SHOP.m_ShopID == 103));
        Run(1);
        coins.m_Num = 1500;
        Home.RefreshAll();
        Assert.StartsWith("Owned: 1500", Home.GetPopupNode().GetBelow<Menu_ShopPopup>().m_ChangeHaveInfo.Text);
    }

    [Fact]
    public void Sold_out_products_are_no_item_sources()
    {
        OpenStall(eShopType.SPECIAL);
        Home.PopupNode_CloseAll();
        Run(1);
        Home.PopItemSearch(new T_ITEM { m_ItemID = ITEM_ID.BOOST_COIN });
        Run(1);
        Assert.Single(Places()).ClickSearchButton();
        Run(1);
        _game.Tap("Btn_OK");
        Run(3);
        Home.GetPopupNode().Parent.GetBelow<Battle_ResultRewardWindow>().EndClose();
        Run(2);
        Assert.Empty(Places());
    }

    [Fact]
    public void The_special_shop_remains_the_source_of_what_it_offers_anew_for_energy()
    {
        const int adeptQuill = 30002;
        OpenStall(eShopType.SPECIAL);
        Home.PopupNode_CloseAll();
        Run(1);
        var product = Home.GetMenuShop().ShopSearch(adeptQuill).Single();
        product.m_T_BLOCK.Count(product.m_M_SHOP.m_BlockNum);
        Home.PopItemSearch(new T_ITEM { m_ItemID = adeptQuill });
        Run(1);
        Assert.Single(Places()).ClickSearchButton();
        Run(2);
        Assert.True(Home.GetPopupNode().GetBelow<Menu_ShopPopup>().m_Soldout.Active);
    }

    [Fact]
    public void Units_that_need_an_item_come_first()
    {
        const int noviceQuill = 30001;
        var needs = UnitNeeds.Of(noviceQuill, AppManager.UserData);
        Assert.NotEmpty(needs);
        Assert.Equal(needs.OrderBy(need => need.Missing == 0), needs);
    }

    private static IEnumerable<Menu_ItemSearchButton> Places() =>
        Home.GetPopupNode().AllBelow<Menu_ItemSearchButton>().Where(row => row.Node.ActiveInTree);

    private static int Held(int item) => AppManager.UserData.GetHaveItemNum(item);

    /// <summary>Opens a product with five of each item.</summary>
    private void OpenProduct(string sale, int[] items)
    {
        OpenHome();
        Menu_ShopPopup.Create(null, new SHOP_DATA
        {
            m_M_SHOP = new M_SHOP
            {
                m_ConsumeItem = ITEM_ID.COIN, m_ConsumeNum = 10, m_SaleData_EN = sale,
                m_ApplyTypeArray = [.. items.Select(_ => eApplyType.ITEM)], m_ApplyIDArray = items, m_ApplyNumArray = [.. items.Select(_ => 5)],
            },
        });
        Run(1);
    }

    private static SHOP_DATA Product(int id, int category, int rank = 0, int limit = 0, int bought = 0, int reset = 0) => new()
    {
        m_M_SHOP = new M_SHOP
        {
            m_ShopID = id, m_Attr = category * 100, m_Rank = rank, m_BlockNum = limit, m_ResetEnergy = reset,
            m_BlockType = limit > 0 ? eBlockType.PERIOD_DAY : eBlockType.NONE,
        },
        m_T_BLOCK = new T_BLOCK { m_Value = bought, m_UpdateDatetime = AppDateTime.GetNowToString() },
    };

    private Menu_ShopListWindow OpenStall(eShopType type)
    {
        OpenHome();
        Until(() => Home.GetMenuShop().GetShopList(type).Count > 0);
        var stall = Home.GetMenuShop().ShopWindowList(type);
        Run(1);
        return stall;
    }
}
