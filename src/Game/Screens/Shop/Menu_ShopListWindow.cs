using System.Collections;
using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;
using static Quillmoor.Records.NewsFlag;

namespace Quillmoor.Game;

/// <summary>A stall, with its products on shelves of two.</summary>
public sealed partial class Menu_ShopListWindow : Menu_PopupWindowBase
{
    private static readonly Dictionary<eShopType, (string Title, int News, int Held, Rgba Wall)> Stalls = new()
    {
        [eShopType.ENERGY] = ("mesMenu_01_Energy", NEWS_FLAG_SHOP_ENERGY, 0, Rgba.Parse("#A88BD8")),
        [eShopType.COIN] = ("mesMenu_01_Coin", NEWS_FLAG_SHOP_COIN, ITEM_ID.ENERGY, Rgba.Parse("#E0A94A")),
        [eShopType.CHIP] = ("mesMenu_01_Arena", NEWS_FLAG_SHOP_EXCHANGE_ITEM, ITEM_ID.EXCHANGE_ITEM, Rgba.Parse("#7FB35A")),
        [eShopType.SPECIAL] = ("mesMenu_01_SP", NEWS_FLAG_SHOP_SPECIAL, 0, Rgba.Parse("#8C6CC4")),
    };

    public Label m_Title;
    public Picture m_Wall;

    /// <summary>The currency for this stall and how much the player has; hidden if the header shows it.</summary>
    public Node m_ItemNode;

    public Picture m_ItemIcon;
    public Label m_ItemText;
    public LongList m_Shelves;

    /// <summary>Shown when nothing is on sale.</summary>
    public Node m_Nothing;

    private readonly StartTimeMonitoring _startTimeMonitoring = new();
    private eShopType _shopType;
    private List<SHOP_DATA> _shopList = [];
    private int _filterItemId;

    /// <param name="itemId">Only shows products that contain this item; 0 shows everything.</param>
    public void SetupShopList(eShopType type, List<SHOP_DATA> products, int itemId)
    {
        (_shopType, _shopList, _filterItemId) = (type, products, itemId);
        var stall = Stalls[type];
        m_Title.Text = M_MESSAGE_MULTI_DICT.GetText(stall.Title);
        m_Wall.Tint = stall.Wall;
        if (AppManager.UserData.IsNewsFlag(stall.News))
        {
            AppManager.UserData.SendNewsFlag(stall.News, on: false);
            Scene_MenuCube.Instance.UpdateMenuBatch();
        }

        if (MakeContentList() is [var only] && itemId > 0)
        {
            Run(OpenSoon(only));
        }
    }

    /// <summary>After a purchase, limits, prices and the player's items have changed.</summary>
    public override void RefreshParameters() => MakeContentList();

    public void OpenProduct(SHOP_DATA product) => Menu_ShopPopup.Create(this, product);

    protected override void OnStep()
    {
        if (_startTimeMonitoring.Check())
        {
            MakeContentList();
        }
    }

    private IEnumerator OpenSoon(SHOP_DATA product)
    {
        yield return Wait.Until(IsOpenEnd);
        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        OpenProduct(product);
    }

    /// <summary>Fills the shelves, and returns the products on them.</summary>
    private SHOP_DATA[] MakeContentList()
    {
        _startTimeMonitoring.Reset();
        _startTimeMonitoring.AddDayReset();
        _shopList.ForEach(product => _startTimeMonitoring.Collection(product.m_M_SHOP.m_StartDatetime));
        var held = Stalls[_shopType].Held;
        m_ItemNode.Active = held != 0;
        m_ItemNode.Get<PresetHelpWindow>().SetItemMessage(held);
        m_ItemIcon.Sprite = AppManager.Resource.LoadItemIcon(held, 0);
        m_ItemText.Text = string.Create(CultureInfo.InvariantCulture, $"x{AppManager.UserData.GetHaveItemNum(held)}");
        var shown = _shopList.Where(product => ShopShelf.IsOffered(product, AppManager.UserData)
            && (_filterItemId == 0 || product.m_M_SHOP.IsFindApply(eApplyType.ITEM, _filterItemId))).ToArray();
        m_Nothing.Active = shown.Length == 0;
        var shelves = ShopShelf.Arrange(shown);
        var model = m_Shelves.Model<Menu_ShopShelf>();
        while (shown.Length > 0 && shelves.Sum(model.HeightOf) + model.Node.Size.Y <= m_Shelves.Node.Size.Y)
        {
            // Empty shelves look more like a stall than a bare wall.
            shelves.Add(new ShopShelf(0, false, []));
        }

        m_Shelves.Fill(shelves, (Menu_ShopShelf row, ShopShelf shelf) => row.Setup(this, shelf, ReferenceEquals(shelf, shelves[^1])), model.HeightOf);
        return shown;
    }
}
