using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A product on a shelf.</summary>
public sealed class Menu_ShopContent : Component
{
    public Menu_IconCommon m_IconCommon;
    public Node m_Count;
    public Label m_CountText;
    public Label m_ShopTitle;
    public Node m_Button;
    public Picture m_ExchangeImage;
    public Label m_ExchangeText;

    /// <summary>How often the product can still be bought.</summary>
    public Label m_LimitText;

    /// <summary>Until when it is on sale.</summary>
    public Label m_TimeText;

    public Node m_SaleNode;
    public Node m_Soldout;

    /// <summary>Shows which units can use the product.</summary>
    public Node m_ShopTargetWindow;

    /// <summary>
    /// Say how long a bought pack still runs: the first one in place of the price, the second one beside it when the pack can be bought again.
    /// </summary>
    public Node[] m_DyaPackNode = [];

    private Menu_ShopListWindow _menuShopWindow;
    private SHOP_DATA _shopData;
    private int _timeIndex;

    public void Setup(Menu_ShopListWindow window, SHOP_DATA product)
    {
        (_menuShopWindow, _shopData) = (window, product);
        var row = product.m_M_SHOP;
        m_IconCommon.Setup_M_SHOP(row, shopComment: true);
        m_Count.Active = !row.IsSetPack && row.m_ApplyNumArray.Sum() > 1;
        m_CountText.Text = string.Create(CultureInfo.InvariantCulture, $"x{row.m_ApplyNumArray.Sum()}");
        m_ShopTitle.Text = row.GetTitle();
        m_ExchangeImage.Sprite = AppManager.Resource.LoadItemIcon(row.m_ConsumeItem, 0);
        m_ExchangeText.Text = product.GetPriceString();
        m_SaleNode.Active = row.IsAttr_Sale;
        m_ShopTargetWindow.Active = Menu_ShopTargetWindow.IsOpen(row);
        m_Soldout.Active = ShopTerms.IsSoldOut(product);

        var pack = AppManager.UserData.CheckShopDaysPack(product);
        var days = T_USER_DATA.GetDaysPackRemain(pack, null);
        m_Button.Active = days < 0 || T_USER_DATA.CheckDaysPackBuy(pack, null);
        foreach (var (place, note) in m_DyaPackNode.Index())
        {
            note.Active = days >= 0 && m_Button.Active == (place > 0);
            note.GetBelow<Label>().Text = M_MESSAGE_MULTI_DICT.GetText("mesShop_DaysPack_limit", days);
        }

        _timeIndex = -1;
        ShowTerms();
    }

    public void PriceClick() => _menuShopWindow.OpenProduct(_shopData);

    public void Click_ShopTargetWindow() =>
        Scene_MenuCube.Instance.PopupCreate<Menu_ShopTargetWindow>().SetupItemID(_shopData.m_M_SHOP.m_ApplyIDArray[0]);

    protected override void OnStep() => ShowTerms();

    /// <summary>Updated once per second; an expired product can't be bought any more.</summary>
    private void ShowTerms()
    {
        var second = (int)Time.Now;
        if (_shopData is null || second == _timeIndex)
        {
            return;
        }

        _timeIndex = second;
        var row = _shopData.m_M_SHOP;
        var isOver = !row.IsCheckDay();
        Node.Get<Taps>().Enabled = !isOver;
        Util.SetBtnEnable(m_Button, !isOver);
        m_IconCommon.SetColor_OnOff(!isOver && !m_Soldout.Active);
        m_LimitText.Text = ShopTerms.Limit(_shopData);
        m_TimeText.Text = ShopTerms.Time(row);
    }
}
