namespace Quillmoor.Engine;

/// <summary>
/// Rates how much a line break between two characters disturbs reading. Breaks after hyphens, and at spaces after punctuation, are free;
/// those between words cost a little, and more after small words that belong to the next one. The ends of Japanese phrases are recognised
/// by the characters: after punctuation, after particles, and where hiragana are followed by other characters.
/// </summary>
internal static class LineBreaks
{
    /// <summary>An additional line costs less than a break within a phrase.</summary>
    public const long ExtraLine = 10_000;

    /// <summary>Cost of an empty line next to a full one. Lines of equal length read best, as far as phrases allow.</summary>
    public const float EmptyLine = 300;

    /// <summary>High enough that only words longer than the line are broken.</summary>
    public const long WithinWord = 100_000_000;

    private const long WithinPhrase = 30;
    private const long BehindPhrase = 40;
    private const long BehindSmallWord = 80;
    private const long BeforeNoun = 150;

    /// <summary>Costs more than a line left empty: タイトル画面, くり返す.</summary>
    private const long BetweenWords = 400;

    /// <summary>Still better than a break within a compound: 23時間59分.</summary>
    private const long BeforeNumber = 50_000;
    private const long WithinCompound = 100_000;
    private const long BeforeEnding = 200_000;
    private const long BehindNumber = 400_000;
    private const long BesideMark = 10_000_000_000;

    private const string SmallWords = " a an the of to in on at by for from with and or but no not your my his her its their is are ";
    private const int LongestSmallWord = 5;

    /// <summary>For names in quotes, such as a button's.</summary>
    private const int LongestName = 12;

    private const string NeverFirst =
        "、。，．・：；？！゛゜ヽヾゝゞ々ー）〕］｝〉》」』】ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ…‥～〜％" + ",.:;?!)]}%'\"’”";

    private const string NeverLast = "（〔［｛〈《「『【￥＄" + "([{$‘“";
    private const string Particles = "はがにでともへの";

    /// <summary>Pairs whose first character looks like a particle but isn't: 上がる, です, には, もっと.</summary>
    private const string GoesOn = "がら がり がる がれ がろ がっ です でし でき では でも には にも とう とき とは とも もっ もの もる ので のに への";

    /// <summary>Last characters of verb stems followed by another verb: 受け取る, 切り替え.</summary>
    private const string Stems = "けりきみちしびぎえれめべせ";

    /// <summary>Last characters of words that describe the next one: この規約, 近い強さ, 発行したコード, もう一度.</summary>
    private const string Describing = "のないたるうすつむぶぐじ";

    public static bool IsSpace(int rune) => rune is ' ' or 0x3000;

    /// <param name="next">Index of the first letter of the next line.</param>
    public static long Cost(ReadOnlySpan<Letter> letters, int next)
    {
        var (last, first) = (letters[next - 1].Rune, letters[next].Rune);
        if (IsSpace(first) || Contains(NeverFirst, first) || Contains(NeverLast, last))
        {
            return IsSpace(last) && !IsSpace(first) ? 0 : BesideMark;
        }

        if (IsSpace(last))
        {
            return EndsWithSmallWord(letters[..(next - 1)]) ? BehindSmallWord
                : next > 1 && letters[next - 2].Rune is '.' or ',' or ':' or '!' or '?' ? 0
                : WithinPhrase;
        }

        // Lists without spaces break after their commas, numbers don't. Hyphens join words, but begin options: --remove.
        if ((last == '-' && first != '-' && next > 1 && letters[next - 2].Rune is not '-' and not ' ')
            || (last == ',' && !IsDigit(first)) || IsPause(last))
        {
            return 0;
        }

        if (IsWithinName(letters, next))
        {
            return WithinCompound;
        }

        var before = next > 1 ? KindOf(letters[next - 2].Rune) : Kind.Other;
        return (KindOf(last), KindOf(first)) switch
        {
            (Kind.Katakana, Kind.Katakana) or (Kind.Other, Kind.Other) => WithinWord,
            _ when last is 'っ' or 'ッ' || first is 'ん' or 'ン' => WithinWord,
            (Kind.Other, _) when IsDigit(last) => BehindNumber,
            (_, Kind.Hiragana) => BeginsPolitely(letters[next..]) || EndsWithParticle(before, last, first) ? BehindPhrase : BeforeEnding,
            (Kind.Hiragana, Kind.Ideograph) when before == Kind.Ideograph && Contains(Stems, last) => BeforeEnding,
            (Kind.Hiragana, _) when BeginsPolitely(letters[(next - 1)..]) => BeforeEnding,
            (Kind.Hiragana, Kind.Ideograph) when before == Kind.Hiragana && last == 'り' => BetweenWords,
            (Kind.Hiragana, _) => Contains(Describing, last) ? BeforeNoun : BehindPhrase,
            (Kind.Ideograph, Kind.Other) when IsDigit(first) => BeforeNumber,
            (Kind.Ideograph, Kind.Ideograph or Kind.Other) => WithinCompound,
            _ => BetweenWords,
        };
    }

    private static bool EndsWithSmallWord(ReadOnlySpan<Letter> letters)
    {
        Span<char> word = stackalloc char[LongestSmallWord + 2];
        word[^1] = ' ';
        for (var length = 1; length <= LongestSmallWord + 1; length++)
        {
            var rune = length <= letters.Length ? letters[^length].Rune : ' ';
            word[^(length + 1)] = (char)rune;
            if (rune == ' ')
            {
                return length > 1 && SmallWords.AsSpan().Contains(word[^(length + 1)..], StringComparison.OrdinalIgnoreCase);
            }
        }

        return false;
    }

    /// <summary>「データ削除」.</summary>
    private static bool IsWithinName(ReadOnlySpan<Letter> letters, int next)
    {
        var first = next - 1;
        while (first >= 0 && next - first <= LongestName && letters[first].Rune is not ('「' or '」'))
        {
            first--;
        }

        if (first < 0 || letters[first].Rune != '「')
        {
            return false;
        }

        var end = Math.Min(letters.Length, first + LongestName + 2);
        while (next < end && letters[next].Rune != '」')
        {
            next++;
        }

        return next < end;
    }

    /// <summary>お知らせ, ご注意.</summary>
    private static bool BeginsPolitely(ReadOnlySpan<Letter> letters) =>
        letters.Length > 1 && letters[0].Rune is 'お' or 'ご' && KindOf(letters[1].Rune) == Kind.Ideograph;

    private static bool EndsWithParticle(Kind before, int last, int first) =>
        last == 'を'
            || (before is Kind.Katakana or Kind.Ideograph && Contains(Particles, last)
                && !GoesOn.AsSpan().Contains([(char)last, (char)first], StringComparison.Ordinal));

    private static Kind KindOf(int rune) => rune switch
    {
        > 0x3040 and < 0x30A0 => Kind.Hiragana,
        > 0x30A0 and < 0x3100 => Kind.Katakana,
        '々' or (>= 0x3400 and <= 0x9FFF) or (>= 0xF900 and <= 0xFAFF) or >= 0x20000 => Kind.Ideograph,
        > 0x3000 and < 0x3040 => Kind.Mark,
        _ => Kind.Other,
    };

    private static bool IsPause(int rune) => rune is '、' or '。' or '・' or '！' or '？' or '：' or '～' or '〜';

    private static bool IsDigit(int rune) => rune is (>= '0' and <= '9') or (>= '０' and <= '９');

    private static bool Contains(string marks, int rune) => rune <= char.MaxValue && marks.Contains((char)rune);

    private enum Kind
    {
        Other,
        Hiragana,
        Katakana,
        Ideograph,
        Mark,
    }
}
