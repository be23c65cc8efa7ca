using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A unit of a player's deck, with its cost and skill level.</summary>
public sealed class Menu_Profile_DeckUnit : Component
{
    public UnitFace m_Face;
    public Picture m_Cost;
    public Label m_Skill;

    /// <param name="unit">Null leaves the place empty.</param>
    public void Setup(T_UNIT_DATA? unit)
    {
        m_Face.Setup(unit);
        Node.Active = unit is not null;
        if (unit is not null)
        {
            // Other players' units may be newer than the tables.
            var row = M_UNIT_PARAM_DICT.Instance.Find(unit.m_UnitID);
            m_Cost.Node.Parent!.Active = row is not null;
            m_Cost.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.NUMBER_G, row?.m_Cost ?? 0);
            m_Skill.Node.Parent!.Active = row is { IsSkillUp: true };
            m_Skill.Text = unit.m_Skill.ToString(CultureInfo.InvariantCulture);
        }
    }
}
