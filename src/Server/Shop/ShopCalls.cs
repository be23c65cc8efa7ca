using Quillmoor.Records;

namespace Quillmoor.Server;

public sealed class ShopCalls(ShopRules shop, Gifts gifts, Missions missions)
{
    public void AddTo(CallDesk desk)
    {
        desk.Add("Shop", "List", List);
        desk.Add("Shop", "Buy", Buy);
        desk.Add("Shop", "Reset", Reset);
    }

    private Answer List(ApiCall call, Player player) => new()
    {
        [nameof(SERVER_TASK_SHOP_DICT.m_ShopList_ENERGY)] = shop.Products(player, eShopType.ENERGY),
        [nameof(SERVER_TASK_SHOP_DICT.m_ShopList_COIN)] = shop.Products(player, eShopType.COIN),
        [nameof(SERVER_TASK_SHOP_DICT.m_ShopList_CHIP)] = shop.Products(player, eShopType.CHIP),
        [nameof(SERVER_TASK_SHOP_DICT.m_ShopList_SPECIAL)] = shop.Products(player, eShopType.SPECIAL)
    };

    private Answer Buy(ApiCall call, Player player)
    {
        var (given, product) = shop.Buy(player, call.Number(AppConfigParam.ID), call.Number(AppConfigParam.NUM));
        gifts.Send(player, given);
        missions.Refresh(player);
        return new Answer
        {
            [nameof(SERVER_TASK_SHOP.m_RewardBindList)] = given,
            [nameof(SERVER_TASK_SHOP.m_ShopData)] = product
        }.WithHoldings(player);
    }

    private Answer Reset(ApiCall call, Player player) => new()
    {
        [nameof(SERVER_TASK_SHOP_BLOCK.m_T_SHOP_BLOCK)] = shop.ResetLimit(player, call.Number(AppConfigParam.ID)),
        [nameof(SERVER_TASK_SHOP_BLOCK.m_T_ITEM_ENERGY_PAY)] = Holdings.Record(player, ITEM_ID.ENERGY_PAY),
        [nameof(SERVER_TASK_SHOP_BLOCK.m_T_ITEM_ENERGY_FREE)] = Holdings.Record(player, ITEM_ID.ENERGY_FREE)
    };
}
