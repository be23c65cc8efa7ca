namespace Quillmoor.Records;

/// <summary>Writes numbers in kanji numerals.</summary>
public static class Kansuji
{
    private static readonly string[] Digits = ["", "一", "二", "三", "四", "五", "六", "七", "八", "九"];
    private static readonly string[] SmallUnits = ["", "十", "百", "千"];
    private static readonly string[] GroupUnits = ["", "万", "億", "兆", "京"];

    /// <summary>20105 returns 二万百五; a negative number returns an empty text.</summary>
    public static string Write(long number)
    {
        if (number == 0)
        {
            return "零";
        }

        var text = "";
        for (var position = 0; number > 0; position++, number /= 10)
        {
            if (position % 4 == 0 && number % 10000 > 0)
            {
                text = GroupUnits[position / 4] + text;
            }

            var digit = (int)(number % 10);
            if (digit > 0)
            {
                // Ten, hundred and thousand are written without a leading "one"; the group units need it.
                var leading = digit == 1 && position % 4 != 0 ? "" : Digits[digit];
                text = leading + SmallUnits[position % 4] + text;
            }
        }

        return text;
    }
}
