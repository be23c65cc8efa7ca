using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Shows a present's reason and its entire content.</summary>
public sealed class Menu_PresentConfirmWindow : Menu_PopupWindowBase
{
    private const int MostInRow = 5;

    /// <summary>Height for two rows of icons.</summary>
    private const float RoomForIcons = 270;

    public Label m_Title;
    public Label m_Comment;
    public ShortList m_Icons;

    public void Setup(PRESENT_DATA present)
    {
        var record = present.m_T_PRESENT;
        m_Title.Text = present.GetReasonTitle_Text();
        m_Comment.Text = present.GetReasonComment_Text();
        var grid = m_Icons.m_Content.Get<GridLayout>();
        grid.Columns = Math.Clamp(record.m_ApplyTypeArray.Length, 1, MostInRow);
        m_Icons.Fill(
            Enumerable.Range(0, record.m_ApplyTypeArray.Length),
            (Small_Prize prize, int i) => prize.Setup(record.m_ApplyTypeArray[i], record.m_ApplyIDArray[i], record.m_ApplyNumArray[i]));
        var more = Math.Max(0, grid.PreferredSize.Y - RoomForIcons);
        Grow(more);
        m_Icons.Node.LocalPosition -= new Vector3(0, more / 2, 0);
    }
}
