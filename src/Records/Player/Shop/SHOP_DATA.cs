namespace Quillmoor.Records;

/// <summary>A product as listed in the shop, with the player's counter.</summary>
public sealed class SHOP_DATA
{
    public M_SHOP m_M_SHOP = new();
    public T_BLOCK m_T_BLOCK = new();

    /// <summary>Purchases left in the current period.</summary>
    public int GetBlockRemain()
    {
        m_T_BLOCK.CalcReset(m_M_SHOP.m_BlockType);
        return m_M_SHOP.m_BlockNum - m_T_BLOCK.m_Value;
    }

    /// <summary>
    /// Whether nothing is left in the current period. A limit of 0 is none, although the stall shows it as sold out if it has a period.
    /// </summary>
    public bool IsLimitReached => m_M_SHOP.m_BlockNum > 0 && GetBlockRemain() <= 0;

    public string GetPriceString() =>
        m_M_SHOP.m_ConsumeNum == 0 ? M_MESSAGE_MULTI_DICT.GetText("btngacha_muryou_01") : $"x{m_M_SHOP.m_ConsumeNum}";

    /// <summary>Whether the product is on sale for a player who has reached the arena rank.</summary>
    public bool IsProductLineup(int maxRankID, T_USER_DATA player)
    {
        if (m_M_SHOP.m_Rank > maxRankID || !m_M_SHOP.IsCheckDay())
        {
            return false;
        }

        return m_M_SHOP.m_BlockNum > 0 ? GetBlockRemain() > 0 : player.CheckDaysPacks(this);
    }
}
