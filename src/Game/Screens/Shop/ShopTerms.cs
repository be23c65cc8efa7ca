using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>What is said about a product wherever it is shown: until when, how often, and how many at once.</summary>
public static class ShopTerms
{
    /// <summary>The steps between the numbers on offer end here.</summary>
    private const int LastStep = 10001;

    public static string Time(M_SHOP row) => !row.IsCheckDay() ? M_MESSAGE_MULTI_DICT.GetText("timeCom_Finish")
        : row.m_EndDatetime == "" ? ""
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
        return TextFormat.Fill(M_MESSAGE_MULTI_DICT.GetText(key), Math.Max(product.GetBlockRemain(), 0), row.m_BlockNum);
    }

    public static bool IsSoldOut(SHOP_DATA product) => product.m_M_SHOP.m_BlockType != eBlockType.NONE && product.GetBlockRemain() <= 0;

    /// <summary>The numbers that can be bought at once: each up to ten, then tens, hundreds and thousands, and the most possible.</summary>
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

    /// <summary>What the player has of the price, and what is left afterwards.</summary>
    public static string Have(int have, int used) => string.Create(
        System.Globalization.CultureInfo.InvariantCulture,
        $"{M_MESSAGE_MULTI_DICT.GetText("mesShop_NumHave")}{have}　<color={(have < used ? "#d0342c" : "#c2611f")}>▶　{have - used}</color>");
}
