using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Lists the growing values of a unit or of one of its skills.</summary>
public sealed class UnitChangesList : Component
{
    public Node m_Title;
    public Picture m_TitleIcon;
    public Label m_TitleText;
    public ShortList m_Values;

    /// <returns>A row for each value.</returns>
    public IReadOnlyList<Menu_Profile_UnitStepup> Setup(UnitChanges changes)
    {
        m_Title.Active = changes.Title.Length > 0;
        m_TitleIcon.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_ICON_STATUS, changes.Sign);
        m_TitleText.Text = changes.Title;
        return m_Values.Fill(changes.Values, (Menu_Profile_UnitStepup row, StatusData value) => row.Setup(changes.Before, changes.After, value));
    }
}
