using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A skill or an ability: name, description and values.</summary>
public sealed class Menu_Profile_UnitSkill : Component
{
    public Picture m_Icon;
    public Label m_Name;
    public Label m_Info;
    public ShortList m_Values;

    /// <summary>For skills that summon a unit.</summary>
    public CalledUnit m_Called;

    /// <summary>Whether there is more to it than its description.</summary>
    public bool HasValues => m_Values.Node.Active || m_Called.Node.Active;

    /// <summary>Hides everything for a skill with neither a name nor values.</summary>
    /// <param name="table">The values in the format of <see cref="StatusData"/>; the first entry stands for the skill itself.</param>
    public void Setup(UNIT_INFO unit, string name, string info, string table)
    {
        Node.Active = name.Length > 0 || table.Length > 0;
        m_Name.Text = name;
        m_Info.Text = info;
        var entries = StatusData.MakeStatusDataList(table);
        m_Icon.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_ICON_STATUS, entries.FirstOrDefault()?.m_StatsuNo ?? 0);
        m_Called.Setup(entries.Find(value => value.IsSummons)?.FindCalled(unit));
        var values = entries.Skip(1).Where(value => !value.IsSummons && Menu_Profile_UnitStatus.IsKnown(unit, value)).ToList();
        m_Values.Node.Active = values.Count > 0;
        m_Values.Fill(values, (Menu_Profile_UnitStatus row, StatusData value) => row.Setup(unit, value));
    }
}
