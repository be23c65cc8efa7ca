using Newtonsoft.Json.Linq;

namespace Quillmoor.Records.Tests;

public sealed class TableFilesTests : IDisposable
{
    private readonly DirectoryInfo _content = Directory.CreateTempSubdirectory();

    public void Dispose() => _content.Delete(recursive: true);

    private TableFiles Read(string file, string text)
    {
        var path = Path.Combine(_content.FullName, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
        return TableFiles.Read(_content.FullName);
    }

    private static void AssertJson(string expected, JToken? actual) =>
        Assert.Equal(JToken.Parse(expected).ToString(), actual?.ToString());

    [Fact]
    public void A_block_row_contains_only_its_fields()
    {
        var tables = Read(
            "tables/M_SKILL_DATA.yaml",
            """
            - m_SkillName: ATTACK_BOW
              m_AliveTime: 0.5
              m_SEPlay: false
              m_FinishExecFunc: [{ name: Damage }]
              m_HitEffect:
                - name: bow_hit
                  oneshot: true
            - m_SkillName: GUARD
            """);

        Assert.Empty(tables.Faults);
        AssertJson(
            """
            [{"m_SkillName":"ATTACK_BOW","m_AliveTime":0.5,"m_SEPlay":false,"m_FinishExecFunc":[{"name":"Damage"}],
              "m_HitEffect":[{"name":"bow_hit","oneshot":true}]},{"m_SkillName":"GUARD"}]
            """,
            tables.Tables["M_SKILL_DATA"]);
    }

    [Fact]
    public void Rows_can_be_lines_below_their_columns()
    {
        var tables = Read(
            "tables/M_SHOP.yaml",
            """
            - [m_ShopID, m_ShopType, m_Title_JP, m_ApplyTypeJson, m_ApplyIDJson]
            - [1, COIN, "コイン, 大", [ITEM, UNIT], [30, 5]]
            - [2, CHIP, 欠片, [], []]
            """);

        Assert.Empty(tables.Faults);
        AssertJson(
            """
            [{"m_ShopID":1,"m_ShopType":2,"m_Title_JP":"コイン, 大","m_ApplyTypeJson":"[10,20]","m_ApplyIDJson":"[30,5]"},
             {"m_ShopID":2,"m_ShopType":201,"m_Title_JP":"欠片","m_ApplyTypeJson":"[]","m_ApplyIDJson":"[]"}]
            """,
            tables.Tables["M_SHOP"]);
    }

    [Fact]
    public void A_folder_is_one_table_and_texts_become_messages()
    {
        Read("tables/M_ITEM/coins.yaml", "- m_ItemID: 30");
        Read("tables/M_ITEM/stars.yaml", "- m_ItemID: 40");
        Read("texts/system.yaml", "sys00000: { JP: はい, EN: Yes }");
        var tables = Read("texts/home.yaml", "mesHome: { JP: 家, EN: Home }");

        Assert.Empty(tables.Faults);
        Assert.Equal([30, 40], tables.Rows<M_ITEM>("M_ITEM").Select(item => item.m_ItemID));
        Assert.Equal("Yes", Assert.Single(tables.Rows<M_MESSAGE_MULTI>(TableFiles.SystemMessages)).m_Text_EN);
        Assert.Equal("家", Assert.Single(tables.Rows<M_MESSAGE_MULTI>("M_MESSAGE_UI")).m_Text_JP);
    }

    [Theory]
    [InlineData("tables/M_ITEM.yaml", "- m_ItemID: 1\n  m_Price: 3", "tables/M_ITEM.yaml:2: M_ITEM has no column m_Price")]
    [InlineData("tables/M_QUEST.yaml", "- m_TypeMajor: 3", "tables/M_QUEST.yaml:1: the column m_TypeMajor of M_QUEST isn't used")]
    [InlineData("tables/M_ITEM.yaml", "- m_ItemID: one", "tables/M_ITEM.yaml:1: m_ItemID can't be one")]
    [InlineData("tables/M_ITEM.yaml", "- [m_ItemID, m_Attr]\n- [1]", "tables/M_ITEM.yaml:2: 1 values for 2 columns")]
    [InlineData("tables/M_SHOP.yaml", "- m_ShopType: BREAD", "tables/M_SHOP.yaml:1: m_ShopType can't be BREAD")]
    [InlineData("tables/M_BREAD.yaml", "- m_ItemID: 1", "tables/M_BREAD.yaml:1: there is no table M_BREAD")]
    [InlineData("texts/home.yaml", "a: { JP: あ }", "texts/home.yaml:1: a needs the texts JP and EN")]
    [InlineData("texts/home.yaml", "a: { JP: '{0}/{1}', EN: '{1:D}' }",
        "texts/home.yaml:1: a doesn't fill in the same values in both languages")]
    public void An_error_is_reported_with_its_line(string file, string text, string fault) =>
        Assert.Equal(fault, Assert.Single(Read(file, text).Faults));

    [Fact]
    public void An_invalid_yaml_file_does_not_hide_the_others()
    {
        Read("tables/M_ITEM.yaml", "- m_ItemID: 1");
        var tables = Read("tables/M_SHOP.yaml", "- [1, 2");

        Assert.StartsWith("tables/M_SHOP.yaml:", Assert.Single(tables.Faults));
        Assert.Single(tables.Rows<M_ITEM>("M_ITEM"));
    }
}
