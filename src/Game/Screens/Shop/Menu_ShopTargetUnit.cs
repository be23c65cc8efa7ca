using System.Globalization;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A unit with the number of items that it still needs, or a tick if there are enough.</summary>
public sealed class Menu_ShopTargetUnit : Component
{
    public UnitFace m_Face;
    public Node m_Enough;
    public Node m_Lack;
    public Label m_Num;

    public void Setup(UnitNeeds needs)
    {
        m_Face.Setup(needs.Unit);
        m_Enough.Active = needs.Missing == 0;
        m_Lack.Active = needs.Missing > 0;
        m_Num.Text = string.Create(CultureInfo.InvariantCulture, $"{needs.Missing}");
    }
}
