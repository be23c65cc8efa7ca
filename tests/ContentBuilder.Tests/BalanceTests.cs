using Quillmoor.Records;

namespace Quillmoor.ContentBuilder.Tests;

[Collection("Master tables")]
public class BalanceTests
{
    [Fact]
    public void No_card_is_far_too_strong_or_weak_for_its_cost()
    {
        var list = new StringWriter();
        Assert.True(BalanceTable.Print(TableFiles.Read(ProjectFolder.Content), list), list.ToString());
    }

    /// <summary>Whoever collects rare cards must not fall behind when all have reached the highest class.</summary>
    [Fact]
    public void All_cards_gain_alike_from_their_first_class_to_the_highest()
    {
        var tables = TableFiles.Read(ProjectFolder.Content);
        var highest = tables.Rows<M_CLASS>(nameof(M_CLASS)).Max(row => row.m_ClassID);
        Assert.All(
            tables.Rows<M_UNIT_PARAM>(nameof(M_UNIT_PARAM)).Where(row => row.m_DisposeType == DisposeType.DECK),
            row => Assert.InRange(Strength(row, highest) / Strength(row, row.m_ClassID), 1.22f, 1.28f));

        static float Strength(M_UNIT_PARAM row, int unitClass)
        {
            var grown = new UNIT_INFO();
            grown.SetDataParam(new T_UNIT_DATA { m_UnitID = row.m_UnitID, m_ClassID = unitClass }, row);
            return row.IsSkillUnit ? Math.Max(grown.Attack, grown.ParamCalc.m_SkillReactionValue) : grown.HpMax;
        }
    }
}
