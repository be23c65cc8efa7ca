using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The market: today's picks as banners, and a stall for each kind of goods.</summary>
public sealed class Menu_Shop : Menu_CubeBase
{
    private const int MostBanners = 6;

    /// <summary>The sign above the banners, and they themselves.</summary>
    public Node m_Node_ShopBanner;

    public ShortList m_Banners;

    private readonly StartTimeMonitoring m_StartTimeMonitoring = new();
    private Dictionary<eShopType, List<SHOP_DATA>> m_ShopDict;

    public override void Setup()
    {
        if (AssetBundleSystem.IsComplete())
        {
            AppManager.Server.Ask(this, new SERVER_TASK_SHOP_DICT(), answer =>
            {
                m_ShopDict = answer.GetShopDict();
                SetupBanner();
            });
        }
    }

    public override void CurrentExec()
    {
        if (m_StartTimeMonitoring.Check())
        {
            SetupBanner();
        }
    }

    /// <summary>Empty until the server has answered.</summary>
    public List<SHOP_DATA> GetShopList(eShopType type) => m_ShopDict?[type] ?? [];

    public Menu_ShopListWindow ShopWindowList(eShopType type)
    {
        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        var window = Scene_MenuCube.Instance.PopupCreate<Menu_ShopListWindow>();
        window.SetupShopList(type, GetShopList(type));
        return window;
    }

    /// <summary>Takes up a product that a purchase has changed.</summary>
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
        product.IsProductLineup(AppManager.UserData.m_T_ARENA_RANK.GetMaxRankID()) && AppManager.UserData.CheckShopBuy(product).m_BuyMax > 0;

    private void SetupBanner()
    {
        m_StartTimeMonitoring.Reset();
        var picks = GetShopList(eShopType.NONE);
        picks.ForEach(product => m_StartTimeMonitoring.Collection(product.m_M_SHOP.m_StartDatetime));
        var shown = picks.Where(CheckBanner).Take(MostBanners).ToArray();
        m_Node_ShopBanner.Active = shown.Length > 0;
        m_Banners.Fill(shown, (Menu_ShopBannerContent banner, SHOP_DATA product) => banner.SetupData(product));
    }
}
