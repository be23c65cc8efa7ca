using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Lets the player pay energy to reset a product's purchase limit.</summary>
public sealed class Menu_ShopLimitReleseWindow : Menu_PopupWindowBase
{
    public Label m_Befor;
    public Label m_After;
    public Label m_Use;
    public Label m_Have;

    private SHOP_DATA _shopData;
    private Menu_ShopPopup _parent;

    /// <summary>The price rises with each reset within a period.</summary>
    private int Price => _shopData.m_T_BLOCK.GetResetEnergy(_shopData.m_M_SHOP.m_ResetEnergy);

    public void Setup(SHOP_DATA product, Menu_ShopPopup parent)
    {
        (_shopData, _parent) = (product, parent);
        var limit = product.m_M_SHOP.m_BlockNum;
        m_Befor.Text = string.Create(CultureInfo.InvariantCulture, $"0/{limit}");
        m_After.Text = string.Create(CultureInfo.InvariantCulture, $"{limit}/{limit}");
        m_Use.Text = string.Create(CultureInfo.InvariantCulture, $"x{Price}");
        RefreshParameters();
    }

    public override void RefreshParameters() => m_Have.Text = ShopTerms.Have(AppManager.UserData.GetHaveItemNum(ITEM_ID.ENERGY), Price);

    public void Click_Ok()
    {
        if (_shopData.GetBlockRemain() > 0 || !_shopData.m_M_SHOP.IsCheckDay())
        {
            // A new day has reset the limit, or ended the sale.
            _parent.Refresh(_shopData);
            ClickClose();
        }
        else if (Scene_MenuCube.Instance.HasEnough(ITEM_ID.ENERGY, Price))
        {
            var call = new SERVER_TASK_SHOP_BLOCK();
            call.Request(_shopData.m_M_SHOP.m_ShopID);
            Ask(call, Release);
        }
    }

    private void Release(SERVER_TASK_SHOP_BLOCK answer)
    {
        _shopData.m_T_BLOCK = answer.m_T_SHOP_BLOCK;
        foreach (var energy in new[] { answer.m_T_ITEM_ENERGY_PAY, answer.m_T_ITEM_ENERGY_FREE })
        {
            if (AppManager.UserData.FindHaveItemID(energy.m_ItemID) is { } held)
            {
                held.m_Num = energy.m_Num;
            }
        }

        _parent.Refresh(_shopData);
        Scene_MenuCube.Instance.RefreshAll();
        ClickClose();
    }
}
