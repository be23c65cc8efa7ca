using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A banner of the shop face that opens a stall or a product.</summary>
public sealed class Menu_ShopBannerContent : Component
{
    public Picture m_Image;

    /// <summary>Bears the product's name, in place of a missing picture.</summary>
    public Node m_Title;

    /// <summary>The stall to open; not set for a product.</summary>
    public eShopType m_ShopType;

    private SHOP_DATA? _shopData;

    public void SetupData(SHOP_DATA product)
    {
        _shopData = product;
        m_Image.Sprite = AppManager.Resource.LoadYearly(
            product.m_M_SHOP.m_ShopID, number => string.Create(CultureInfo.InvariantCulture, $"shop_data_{number:D6}_XX"));
        m_Image.Node.Active = m_Image.Sprite is not null;
        m_Title.Active = !m_Image.Node.Active;
        m_Title.GetBelow<Label>().Text = product.m_M_SHOP.GetTitle();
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
