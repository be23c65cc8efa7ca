using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A banner of the shop face that opens a stall or a product.</summary>
public sealed class Menu_ShopBannerContent : Component
{
    public Picture m_Image;

    /// <summary>The stall to open; not set for a product.</summary>
    public eShopType m_ShopType;

    private SHOP_DATA? _shopData;

    /// <summary>The banner of a product; null if it has none.</summary>
    public static Sprite? FindPicture(SHOP_DATA product) => AppManager.Resource.LoadYearly(
        product.m_M_SHOP.m_ShopID, number => string.Create(CultureInfo.InvariantCulture, $"shop_data_{number:D6}_XX"));

    public void SetupData(SHOP_DATA product)
    {
        _shopData = product;
        m_Image.Sprite = FindPicture(product);
    }

    public void Click_Button()
    {
        if (m_ShopType != eShopType.NONE)
        {
            Scene_MenuCube.Instance.GetMenuShop().ShopWindowList(m_ShopType);
        }
        else if (_shopData is not null)
        {
            Menu_ShopPopup.Create(null, _shopData);
        }
    }

    protected override void OnStart()
    {
        if (m_ShopType != eShopType.NONE)
        {
            m_Image.Sprite = AppManager.Resource.LoadProductName($"shop_type_{m_ShopType.ToString().ToLowerInvariant()}_XX");
        }
    }
}
