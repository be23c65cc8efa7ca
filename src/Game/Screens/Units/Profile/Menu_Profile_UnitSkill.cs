using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A skill or an ability: name, description and values.</summary>
public sealed class Menu_Profile_UnitSkill : Component
{
    public Label m_Name;
    public Label m_Info;
    public ShortList m_Values;

    /// <summary>For skills that summon a unit.</summary>
    public CalledUnit m_Called;

    /// <summary>Hides everything for a skill with neither a name nor values.</summary>
    /// <param name="table">The values in the format of <see cref="StatusData"/>; the first entry stands for the skill itself.</param>
    public void Setup(UNIT_INFO unit, string name, string info, string table)
    {
        Node.Active = name.Length > 0 || table.Length > 0;
        m_Name.Text = name;
        m_Info.Text = info;
        var values = StatusData.MakeStatusDataList(table).Skip(1).Where(value => Menu_Profile_UnitStatus.IsKnown(unit, value)).ToList();
        var called = values.Find(value => value.IsSummons);
        m_Called.Node.Active = called is not null;
        if (called is not null)
        {
            values.RemoveAll(value => value.IsSummons);
            m_Called.Setup(unit.CreateSubUnitInfo(called.SummonedBy));
        }

        m_Values.Node.Active = values.Count > 0;
        m_Values.Fill(values, (Menu_Profile_UnitStatus row, StatusData value) => row.Setup(unit, value));
    }
}
