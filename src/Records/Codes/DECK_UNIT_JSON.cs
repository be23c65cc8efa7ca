namespace Quillmoor.Records;

/// <summary>A battle deck as text: king, healer, guard and then the deck's units, joined by "/".</summary>
public sealed class DECK_UNIT_JSON
{
    public List<DECK_UNIT> m_DeckList = [];

    public void Clear() => m_DeckList = [];

    public void AddUnitData(T_UNIT_DATA unit) => m_DeckList.Add(new DECK_UNIT
    {
        m_UnitID = unit.m_UnitID,
        m_ClassID = unit.m_ClassID,
        m_Level = unit.m_Level,
        m_Skill = unit.m_Skill
    });

    /// <summary>Adds a unit with its values in a battle.</summary>
    public void AddUnitInfo(UNIT_INFO info) => AddUnitData(info.Data);

    public T_UNIT_DATA GetUnitData(int index)
    {
        var unit = m_DeckList[index];
        return new T_UNIT_DATA { m_UnitID = unit.m_UnitID, m_ClassID = unit.m_ClassID, m_Level = unit.m_Level, m_Skill = unit.m_Skill };
    }

    public string ToJson() => string.Join('/', m_DeckList.Select(unit => unit.ToJson()));

    /// <summary>Reads a deck text. Battle records come from other players, so unreadable entries are skipped.</summary>
    public void FromJson(string text)
    {
        Clear();
        foreach (var part in text.Split('/'))
        {
            var unit = new DECK_UNIT();
            if (unit.FromJson(part))
            {
                m_DeckList.Add(unit);
            }
        }
    }
}
