using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The home's shop face: the day's special offers as banners, and a stall for each kind of product.</summary>
public sealed partial class Menu_Shop : Menu_CubeBase
{
    private const int MostBanners = 6;

    /// <summary>The sign above the banners, and the banners themselves.</summary>
    public Node m_Node_ShopBanner;

    public ShortList m_Banners;

    /// <summary>The stalls for energy and special products, with their sign. A server may have no such products.</summary>
    public Node[] m_Node_ShopDef = [];

    private readonly StartTimeMonitoring _startTimeMonitoring = new();
    private Dictionary<eShopType, List<SHOP_DATA>>? _shopDict;

    public override void Setup()
    {
        var products = M_SHOP_MONEY_LIST.Instance;
        Array.ForEach(m_Node_ShopDef, part => part.Active = products.GetCount_Energy() + products.GetCount_Special() > 0);
        if (AssetBundleSystem.IsComplete())
        {
            _shopDict = [];
            AppManager.Server.Ask(this, new SERVER_TASK_SHOP_DICT(), answer =>
            {
                _shopDict = answer.GetShopDict();
                SetupBanner();
            });
        }
    }

    public override void CurrentExec()
    {
        if (_shopDict is null)
        {
            Setup();
        }
        else if (_startTimeMonitoring.Check())
        {
            SetupBanner();
        }
    }

    public void TitleClick() => Scene_MenuCube.Instance.ClickTitle();

    /// <summary>Empty until the server has responded.</summary>
    public List<SHOP_DATA> GetShopList(eShopType type) => _shopDict?.GetValueOrDefault(type) ?? [];

    /// <param name="itemId">Only shows products that contain this item; 0 shows everything.</param>
    public Menu_ShopListWindow ShopWindowList(eShopType type, int itemId = 0)
    {
        var window = Scene_MenuCube.Instance.PopupCreate<Menu_ShopListWindow>();
        window.SetupShopList(type, GetShopList(type), itemId);
        return window;
    }

    /// <summary>The products that contain an item today: at most one per stall, and a sold-out one only if there is no other.</summary>
    public IEnumerable<SHOP_DATA> ShopSearch(int itemId) =>
        from type in new[] { eShopType.ENERGY, eShopType.COIN, eShopType.CHIP, eShopType.SPECIAL }
        let found = GetShopList(type)
            .Where(product => product.m_M_SHOP.IsCheckDay() && product.m_M_SHOP.IsFindApply(eApplyType.ITEM, itemId))
            .MinBy(product => product.IsLimitReached)
        where found is not null
        select found;

    /// <summary>Updates a product after a purchase.</summary>
    public void UpdateList(SHOP_DATA product)
    {
        foreach (var type in new[] { product.m_M_SHOP.m_ShopType, eShopType.NONE })
        {
            var list = GetShopList(type);
            var place = list.FindIndex(other => other.m_M_SHOP.m_ShopID == product.m_M_SHOP.m_ShopID);
            if (place >= 0)
            {
                list[place] = product;
            }
        }

        SetupBanner();
    }

    private static bool CheckBanner(SHOP_DATA product) =>
        product.IsProductLineup(AppManager.UserData.m_T_ARENA_RANK.GetMaxRankID(), AppManager.UserData)
            && AppManager.UserData.CheckShopBuy(product).m_BuyMax > 0;

    private void SetupBanner()
    {
        _startTimeMonitoring.Reset();
        _startTimeMonitoring.AddDayReset();
        var picks = GetShopList(eShopType.NONE);
        picks.ForEach(product => _startTimeMonitoring.Collection(product.m_M_SHOP.m_StartDatetime));
        var shown = picks.Where(CheckBanner).Take(MostBanners).ToArray();
        m_Node_ShopBanner.Active = shown.Length > 0;
        m_Banners.Fill(shown, (Menu_ShopBannerContent banner, SHOP_DATA product) => banner.SetupData(product));
    }
}
