using System.Text;

namespace Quillmoor.Records.Tests;

public class TextCodeTests
{
    [Fact]
    public void Integer_arrays_are_sent_as_text()
    {
        Assert.Equal([3, 1, 2], JsonHelper.ArryFromJson("[3,1,2]"));
        Assert.Equal([3, 0, 12], JsonHelper.ArryFromJson("[3, 0, 12]"));
        Assert.Empty(JsonHelper.ArryFromJson(""));
        Assert.Empty(JsonHelper.ArryFromJson("[]"));
        Assert.Empty(JsonHelper.ArryFromJson("null"));
        Assert.Equal([eLanguage.EN, eLanguage.JP], JsonHelper.ArryFromJson<eLanguage>("[1,0]"));
        Assert.Equal("[1,2,3]", JsonHelper.ArryToJson([1, 2, 3]));
        Assert.Equal("[]", JsonHelper.ArryToJson([]));
    }

    [Fact]
    public void Tables_are_read_bare_or_wrapped()
    {
        const string rows = """[{"m_UnitID":4},{"m_UnitID":2,"m_Level":9}]""";
        Assert.Equal([(4, 1), (2, 9)], JsonHelper.ListFromJson<T_UNIT_DATA>(rows).Select(unit => (unit.m_UnitID, unit.m_Level)));
        Assert.Equal(2, JsonHelper.TableListFromJson<T_UNIT_DATA>($$"""{"TABLE_LIST":{{rows}}}""").Count);
        Assert.Equal("""{"items":[1]}""", JsonHelper.ArrayToObject("[1]"));
        Assert.Equal("""{"a":1}""", JsonHelper.ArrayToObject("""{"a":1}"""));
    }

    [Fact]
    public void A_deck_text_can_be_read_again()
    {
        var deck = new DECK_UNIT_JSON();
        deck.AddUnitData(new T_UNIT_DATA { m_UnitID = 110001, m_ClassID = 3, m_Level = 25, m_Skill = 4 });
        deck.AddUnitData(new T_UNIT_DATA { m_UnitID = 110034 });
        Assert.Equal("110001,3,25,4/110034,1,1,1", deck.ToJson());

        var read = new DECK_UNIT_JSON();
        read.FromJson(deck.ToJson());
        Assert.Equal(deck.ToJson(), read.ToJson());
        Assert.Equal(25, read.GetUnitData(0).m_Level);

        read.FromJson("");
        Assert.Equal("", read.ToJson());
    }

    [Fact]
    public void Unreadable_deck_entries_are_left_out()
    {
        var deck = new DECK_UNIT_JSON();
        deck.FromJson("1,2,3,4/5,6/x,1,1,1/99999999999,1,1,1//7,1,1,1");
        Assert.Equal("1,2,3,4/7,1,1,1", deck.ToJson());
    }

    [Theory]
    [InlineData("abc", "YWJj")]
    [InlineData("ab", "YWI")]
    [InlineData("ÿþ?>", "w7_Dvj8-")]
    public void Texts_are_encoded_as_base64url(string text, string code)
    {
        Assert.Equal(code, Base64Url.StrEncode(text));
        Assert.Equal(text, Base64Url.StrDecode(code));
    }

    [Theory]
    [InlineData("YWJjZ")]
    [InlineData("YW+j")]
    public void Decoding_invalid_base64url_throws(string code) => Assert.Throws<FormatException>(() => Base64Url.Decode(code));

    [Fact]
    public void The_battle_log_is_sent_compressed()
    {
        var task = new AppServerTask("Battle");
        logUtils.SetBattleLog(task, "");
        Assert.Empty(task.GetParam());

        logUtils.SetBattleLog(task, """{"log":"戦い"}""");
        Assert.Equal("""{"log":"戦い"}""", Encoding.UTF8.GetString(Packing.Gunzip(Base64Url.Decode(task.GetParam()["blzp"]))));
    }

    [Fact]
    public void Unpacking_stops_at_the_limit()
    {
        var zeros = new byte[100_000];
        Assert.Equal(zeros.Length, Packing.Unzlib(Packing.Zlib(zeros), zeros.Length).Length);
        Assert.Throws<InvalidDataException>(() => Packing.Unzlib(Packing.Zlib(zeros), zeros.Length - 1));
        Assert.Throws<InvalidDataException>(() => Packing.Gunzip(Packing.Gzip(zeros), zeros.Length - 1));
    }
}
