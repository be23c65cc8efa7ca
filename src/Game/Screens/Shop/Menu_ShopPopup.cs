using System.Collections;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The window in which a product is bought. Old Chest eats the price and hands out the product.</summary>
[UsesAnimation(Sets = "pay", Awaits = "paid")]
public sealed class Menu_ShopPopup : Menu_PopupWindowBase
{
    public Label m_Title;
    public Node m_SaleNode;
    public Node m_Soldout;
    public Node m_TargetButton;

    public Picture m_PriceIcon;
    public Label m_PriceText;

    /// <summary>Explains what the price is paid with.</summary>
    public PresetHelpWindow m_PriceHelp;

    public Label m_ChangeHaveInfo;
    public Dropdown m_DropDown;
    public Label m_TimeAndLimit;
    public Node m_ButtonOK;
    public Picture[] m_Coins = [];
    public Animator m_Animator;

    private Menu_ShopListWindow? _menuShopWindow;
    private SHOP_DATA _shopData;
    private SHOP_DATA_CHECK _shopCheck;
    private List<int> _dropList = [];
    private int _timeIndex;

    private M_SHOP Row => _shopData.m_M_SHOP;

    private bool IsOnSale => Row.IsCheckDay() && (!m_Soldout.Active || _shopCheck.m_Check == eShopCheck.RESET_BLOCK);

    /// <summary>Opens a product's window. Products with sale texts have a template of their own.</summary>
    /// <param name="window">The stall from which the player comes; null from elsewhere.</param>
    public static void Create(Menu_ShopListWindow? window, SHOP_DATA product)
    {
        var template = product.m_M_SHOP.IsSaleData ? "Menu_ShopPopup_sale" : "Menu_ShopPopup_simple";
        Scene_MenuCube.Instance.PopupCreate(template).Get<Menu_ShopPopup>().Setup(window, product);
    }

    public void Setup(Menu_ShopListWindow? window, SHOP_DATA product)
    {
        (_menuShopWindow, _shopData) = (window, product);
        _shopCheck = AppManager.UserData.CheckShopBuy(product);
        m_Title.Text = Row.GetTitle();
        Node.GetBelow<Menu_ShopPop_Center>().Setup(product);
        m_SaleNode.Active = Row.IsAttr_Sale;
        m_TargetButton.Active = Menu_ShopTargetWindow.IsOpen(Row);
        m_PriceIcon.Sprite = AppManager.Resource.LoadItemIcon(Row.m_ConsumeItem, 0);
        m_PriceText.Text = product.GetPriceString();
        ExplainPrice();
        foreach (var coin in m_Coins)
        {
            coin.Sprite = m_PriceIcon.Sprite;
        }

        _dropList = ShopTerms.Counts(_shopCheck.m_BuyMax);
        m_DropDown.Node.Parent!.Active = _shopCheck.m_BuyMax > 1;
        var count = M_MESSAGE_MULTI_DICT.GetText(Row.IsSetPack ? "mesShop_NumBuy_List2" : "mesShop_NumBuy_List1");
        m_DropDown.Close();
        m_DropDown.SetOptions(_dropList.Select(number => TextFormat.Fill(count, number)));
        m_DropDown.SetSilently(0);
        RefreshParameters();

        m_Soldout.Active = ShopTerms.IsSoldOut(product);
        ShowTerms();
    }

    public void DorpDwonChange()
    {
        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        RefreshParameters();
    }

    /// <summary>The player may have got money in a window above this one.</summary>
    public override void RefreshParameters() => m_ChangeHaveInfo.Text =
        ShopTerms.Have(AppManager.UserData.GetHaveItemNum(Row.m_ConsumeItem), _dropList[m_DropDown.Value] * Row.m_ConsumeNum);

    public void ClickOk()
    {
        KeepUpToDate();
        if (!IsOnSale)
        {
            return;
        }

        AppManager.Audio.PlaySE(eResSE.SE_COIN);
        switch (_shopCheck.m_Check)
        {
            case eShopCheck.NONE:
                Ask(new SERVER_TASK_SHOP(Row.m_ShopID, _dropList[m_DropDown.Value]), answer =>
                {
                    MaskBlock(true);
                    Run(HandOut(answer));
                });
                break;
            case eShopCheck.NOT_PRICE:
                Scene_MenuCube.Instance.HasEnough(Row.m_ConsumeItem, Row.m_ConsumeNum);
                break;
            case eShopCheck.RESET_BLOCK:
                Scene_MenuCube.Instance.PopupCreate<Menu_ShopLimitReleseWindow>().Setup(_shopData, this);
                break;
            case eShopCheck.TIME_NG:
                Tell(M_MESSAGE_MULTI_DICT.GetText("mesShop_Time_Ng_Exchange", _shopCheck.m_RemainDays, _shopCheck.m_FrontDays));
                break;
            case eShopCheck.BLOCK:
                Tell(M_MESSAGE_MULTI_DICT.GetText("mesShop_TimesLimit_Exchange"));
                break;
            default:
                Tell(M_MESSAGE_MULTI_DICT.GetText("mesShop_UpperLimit_Exchange"));
                break;
        }
    }

    /// <summary>Call when the purchase limit was reset.</summary>
    public void Refresh(SHOP_DATA product) => Setup(_menuShopWindow, product);

    public void Click_ShopTargetWindow() =>
        Scene_MenuCube.Instance.PopupCreate<Menu_ShopTargetWindow>().SetupItemID(Row.m_ApplyIDArray[0]);

    /// <summary>Updates once per second, except while a purchase is being handed out.</summary>
    protected override void OnStep()
    {
        var second = (int)Time.Now;
        if (_shopData is not null && second != _timeIndex && !IsMaskBlock())
        {
            _timeIndex = second;
            KeepUpToDate();
        }
    }

    /// <summary>While the window is open, a sale may end, a new day may reset the limit, or the player may get more money.</summary>
    private void KeepUpToDate()
    {
        var check = AppManager.UserData.CheckShopBuy(_shopData);
        if ((check.m_Check, check.m_BuyMax) != (_shopCheck.m_Check, _shopCheck.m_BuyMax))
        {
            Setup(_menuShopWindow, _shopData);
        }
        else
        {
            ShowTerms();
        }
    }

    private void ShowTerms()
    {
        m_TimeAndLimit.Text = $"{ShopTerms.Limit(_shopData)}\n{ShopTerms.Time(Row)}".TrimEnd();
        Util.SetBtnEnable(m_ButtonOK, IsOnSale);
    }

    private void ExplainPrice()
    {
        if (Row.m_ConsumeItem == ITEM_ID.ENERGY)
        {
            m_PriceHelp.SetEnergyMessage(AppManager.UserData.GetEnergyPay(), AppManager.UserData.GetEnergyFree());
        }
        else
        {
            m_PriceHelp.SetItemMessage(Row.m_ConsumeItem);
        }
    }

    private static void Tell(string text) => Scene_MenuCube.Instance.PopMessage(Menu_MessagePopup.eMode.OK_TAP, text);

    private IEnumerator HandOut(SERVER_TASK_SHOP answer)
    {
        m_Animator.SetBool("pay", true);
        yield return Wait.Until(() => m_Animator.GetBool("paid"));
        Report();
        var rewards = Scene_MenuCube.Instance.PopupCreate<Battle_ResultRewardWindow>();
        rewards.SetupAll(answer.m_RewardBindList, "mesShop_Rewards_Title");
        rewards.SetShownAction(() => CloseAfterPurchase(answer.m_ShopData ?? _shopData));
        rewards.SetCloseAction(TellWhatFollows);
    }

    private void Report()
    {
        Analytics.LogEvent(AppConfig.ANALYTICS_EVENT_ITEM_BUY, ("id", Row.m_ShopID), ("num", 1), ("name", Row.m_Title_JP));
        Analytics.LogItemUse(Row.m_ConsumeItem, Row.m_ConsumeNum, "shop");
    }

    private void CloseAfterPurchase(SHOP_DATA product)
    {
        Scene_MenuCube.Instance.GetMenuShop().UpdateList(product);

        // The list of rewards only does this if it isn't empty.
        Scene_MenuCube.Instance.RefreshAll();
        AnimClose(eResSE.SE_NUM);
    }

    private void TellWhatFollows()
    {
        if (_shopCheck.IsInItemType(ITEM_TYPE.GIFTPACK))
        {
            Tell(M_MESSAGE_MULTI_DICT.GetText("mesShop_Gift_Purchase"));
        }
        else if (_shopCheck.m_DaysPack is { } pack)
        {
            if (pack.m_TypeValue < pack.m_Request_Num)
            {
                Reminder.Schedule(TimeSpan.FromDays(pack.m_Request_Num - pack.m_TypeValue), "mesPush_loginbonus");
            }

            Tell(M_MESSAGE_MULTI_DICT.GetText("mesShop_DaysPack_Purchase", pack.GetName(), pack.GetInfo()));
        }
    }
}
