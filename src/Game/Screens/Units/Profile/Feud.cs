using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A unit that another one is strong against.</summary>
public sealed class Feud : Component
{
    public UnitFace m_Face;
    public Label m_Name;

    public void Setup(M_UNIT_PARAM unit)
    {
        m_Face.Setup(new T_UNIT_DATA { m_UnitID = unit.m_UnitID, m_ClassID = unit.m_ClassID });
        m_Name.Text = unit.GetName();
    }
}
