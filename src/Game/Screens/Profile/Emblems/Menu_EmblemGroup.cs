using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The emblems of one rarity, with a heading.</summary>
public sealed class Menu_EmblemGroup : Component
{
    public Label m_Title;

    /// <summary>Has an image for each <see cref="EMBLEM_TYPE"/>.</summary>
    public Image_Change m_Plate;

    public ShortList m_Emblems;

    public void Setup(EMBLEM_TYPE type, IEnumerable<M_EMBLEM> emblems, int selected, Action<int> select)
    {
        m_Title.Text = M_MESSAGE_MULTI_DICT.GetText($"mesEmblem_Type_{type:D}");
        m_Plate.ChangeIndex((int)type);
        m_Emblems.Fill(emblems, (Menu_EmblemChoice row, M_EMBLEM emblem) => row.Setup(emblem.m_EmblemID, selected, select));
    }
}
