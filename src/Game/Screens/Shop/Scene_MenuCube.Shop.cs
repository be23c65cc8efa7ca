using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>The ways to the market's stalls.</content>
public sealed partial class Scene_MenuCube
{
    public Menu_Shop GetMenuShop() => (Menu_Shop)_faces[(int)eMenu.SHOP];

    /// <summary>The header's counters lead to where there is more.</summary>
    public void Click_Shortcut_Energy() => Shortcut("Pop:ShopEnergy");

    public void Click_Shortcut_Coin() => Shortcut("Pop:ShopCoin");

    [Jump("ShopEnergy")]
    public void PopShopEnergy() => GetMenuShop().ShopWindowList(eShopType.ENERGY);

    [Jump("ShopCoin")]
    public void PopShopCoin() => GetMenuShop().ShopWindowList(eShopType.COIN);

    [Jump("ShopSpecial")]
    public void PopShopSpecial(JumpWords words) => GetMenuShop().ShopWindowList(eShopType.SPECIAL, itemId: words.Number(0, 0));

    [Jump("ExchangeItem201")]
    public void PopShopExchange() => GetMenuShop().ShopWindowList(eShopType.CHIP);

    /// <summary>In front of a capsule machine the player stays there: what is missing is missing for it.</summary>
    private void Shortcut(string stall)
    {
        if (IsWindowOpen)
        {
            Queue_Call(stall);
            return;
        }

        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        Queue_Push("Tab:SHOP");
        Queue_Push(stall);
    }
}
