namespace Quillmoor.Records.Tests;

[Collection(SharedTables.Name)]
public sealed class MessageTests : IDisposable
{
    public void Dispose()
    {
        RecordContext.Language = eLanguage.JP;
        Fill(M_MESSAGE_MULTI_DICT.System);
        Fill(M_MESSAGE_MULTI_DICT.UI);
        Fill(M_MESSAGE_MULTI_DICT.Spare);
    }

    private static void Fill(M_MESSAGE_MULTI_DICT table, params M_MESSAGE_MULTI[] rows) => table.InitList(rows);

    private static M_MESSAGE_MULTI Row(string label, string japanese, string english = "") =>
        new() { m_Label = label, m_Text_JP = japanese, m_Text_EN = english };

    [Fact]
    public void Server_texts_override_packaged_ones()
    {
        M_MESSAGE_MULTI_DICT.System.Load_Resource("""[{"m_Label":"a","m_Text_JP":"packaged"},{"m_Label":"b","m_Text_JP":"only packaged"}]""");
        Fill(M_MESSAGE_MULTI_DICT.UI, Row("a", "server"));

        Assert.Equal("server", M_MESSAGE_MULTI_DICT.GetText("a"));
        Assert.Equal("only packaged", M_MESSAGE_MULTI_DICT.GetText("b"));
        Assert.Equal("unknown:b", M_MESSAGE_MULTI_DICT.UI.FindText("b"));
        Assert.Equal("unknown:c", M_MESSAGE_MULTI_DICT.GetText("c"));

        Fill(M_MESSAGE_MULTI_DICT.UI);
        Assert.Equal("packaged", M_MESSAGE_MULTI_DICT.GetText("a"));

        Fill(M_MESSAGE_MULTI_DICT.Spare, Row("a", "spare"), Row("c", "spare"));
        Assert.Equal("packaged", M_MESSAGE_MULTI_DICT.GetText("a"));
        Assert.Equal("spare", M_MESSAGE_MULTI_DICT.GetText("c"));
        Assert.False(M_MESSAGE_MULTI_DICT.IsText("c"));
    }

    [Fact]
    public void A_text_follows_the_language_at_once_and_falls_back_to_its_label()
    {
        Fill(M_MESSAGE_MULTI_DICT.UI, Row("both", "はい", "Yes"), Row("japanese", "はい"));

        RecordContext.Language = eLanguage.EN;
        Assert.Equal("Yes", M_MESSAGE_MULTI_DICT.GetText("both"));
        Assert.Equal("label:japanese", M_MESSAGE_MULTI_DICT.GetText("japanese"));

        RecordContext.Language = eLanguage.JP;
        Assert.Equal("はい", M_MESSAGE_MULTI_DICT.GetText("japanese"));
    }

    [Fact]
    public void An_items_only_description_is_for_both_languages()
    {
        RecordContext.Language = eLanguage.EN;
        Assert.Equal("one", new M_ITEM { m_Info_JP = "one" }.GetInfo());
        Assert.Equal("two", new M_ITEM { m_Info_JP = "one", m_Info_EN = "two" }.GetInfo());
    }

    [Theory]
    [InlineData(1, "1st")]
    [InlineData(2, "2nd")]
    [InlineData(3, "3rd")]
    [InlineData(4, "4th")]
    [InlineData(11, "11th")]
    [InlineData(13, "13th")]
    [InlineData(21, "21st")]
    [InlineData(111, "111th")]
    [InlineData(0, "0th")]
    [InlineData(-1, "-1th")]
    public void Ranking_places_are_ordinal_numbers(int place, string text)
    {
        Fill(M_MESSAGE_MULTI_DICT.UI, [
            .. from end in new[] { "st", "nd", "rd", "th" }
               from range in new[] { "", "_upper", "_lower" }
               select Row("mesRanking_" + end + range, "{0}" + end + range)]);

        Assert.Equal(
            [text, text + "_upper", text + "_lower"],
            [
                M_MESSAGE_MULTI_DICT.GetRankingString(place), M_MESSAGE_MULTI_DICT.GetRankingUpperString(place),
                M_MESSAGE_MULTI_DICT.GetRankingLowerString(place),
            ]);
    }
}
