using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The texts about a product's terms: until when, how often, and how many at once it can be bought.</summary>
public static class ShopTerms
{
    /// <summary>Numbers from here on aren't offered, except for the maximum.</summary>
    private const int LastStep = 10001;

    /// <summary>Empty for products that come and go every few days.</summary>
    public static string Time(M_SHOP row) => !row.IsCheckDay() ? M_MESSAGE_MULTI_DICT.GetText("timeCom_Finish")
        : row.m_EndDatetime == "" ? (row.m_CycleDay < 2 ? M_MESSAGE_MULTI_DICT.GetText("timeCom_NoDeadLine") : "")
        : AppDateTime.GetRemainStringPack_FromString("mesShop_Buy2_LimitDays_Title", row.m_EndDatetime, "timeCom_Finish");

    public static string Limit(SHOP_DATA product)
    {
        var row = product.m_M_SHOP;
        var key = row.m_BlockType switch
        {
            eBlockType.NONE => "mesShop_LimitNone",
            eBlockType.PERIOD_DAY => "mesShop_LimitNum2",
            eBlockType.PERIOD_WEEK => "mesShop_LimitNum3",
            eBlockType.PERIOD_MONTH => "mesShop_LimitNum4",
            _ => "mesShop_LimitNum",
        };
        return M_MESSAGE_MULTI_DICT.GetText(key, Math.Max(product.GetBlockRemain(), 0), row.m_BlockNum);
    }

    public static bool IsSoldOut(SHOP_DATA product) => product.m_M_SHOP.m_BlockType != eBlockType.NONE && product.GetBlockRemain() <= 0;

    /// <summary>
    /// The numbers that can be bought at once: up to ten in steps of one, then of ten, a hundred and a thousand, and the maximum.
    /// </summary>
    public static List<int> Counts(int most)
    {
        var counts = new List<int>();
        for (int count = 1, step = 1; count < Math.Min(most, LastStep); count += step)
        {
            counts.Add(count);
            step = count >= step * 10 ? step * 10 : step;
        }

        counts.Add(Math.Max(most, 1));
        return counts;
    }

    /// <summary>How much of the currency the player has, and how much is left after the purchase.</summary>
    public static string Have(int have, int used) => string.Create(
        System.Globalization.CultureInfo.InvariantCulture,
        $"{M_MESSAGE_MULTI_DICT.GetText("mesShop_NumHave")}{have}　<color={(have < used ? "#d0342c" : "#c2611f")}>▶　{have - used}</color>");
}
