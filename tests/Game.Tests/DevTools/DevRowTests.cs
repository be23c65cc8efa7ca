using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

public sealed class DevRowTests
{
    [Theory]
    [InlineData(0, -1, 4)]
    [InlineData(4, 1, 0)]
    [InlineData(2, 1, 3)]
    public void Choices_wrap_around(int value, int by, int expected)
    {
        DevRow.Range("", () => value, next => value = next, 0, 5).Step(by);
        Assert.Equal(expected, value);
    }

    [Fact]
    public void A_value_without_a_text_is_marked()
    {
        RecordContext.Language = eLanguage.JP;
        Assert.Equal("範囲外", DevRow.Choice("", () => 3, _ => { }, "A", "B").Value());
    }

    [Theory]
    [InlineData("m_AttackRange", "-0.5", "-0.5")]
    [InlineData("m_AttackRange", "1,5", "2.5")]
    [InlineData("m_AttackRange", "NaN", "2.5")]
    [InlineData("m_HPMaster", "12", "12")]
    [InlineData("m_HPMaster", "1.2", "300")]
    [InlineData("m_HPMaster", "", "300")]
    [InlineData("m_MoveType", "1", "1")]
    public void Fields_accept_only_text_of_their_type(string field, string text, string expected)
    {
        var unit = new M_UNIT_PARAM { m_AttackRange = 2.5f, m_HPMaster = 300 };
        var entry = new FieldRows(typeof(M_UNIT_PARAM), () => unit).Row(field).Entries.Single();
        entry.Write(text);
        Assert.Equal(expected, entry.Read());
    }
}
