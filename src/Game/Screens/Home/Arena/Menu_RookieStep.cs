using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A beginner's progress to the next rank: wins in the first rank, points in the second.</summary>
public sealed class Menu_RookieStep : Component
{
    public Picture m_Image_RankStepStart;
    public Picture m_Image_RankStepEnd;

    public Label m_Text_NumWin;
    public Label m_Text_NumPoint;

    /// <summary>The character that hops along the path.</summary>
    public Image_Change m_Hiso_Change;

    public void Setup(int rank, int value, int max)
    {
        var isFirst = rank == 1;
        m_Hiso_Change.ChangeIndex(Math.Abs(value % 2));
        m_Text_NumWin.Node.Active = isFirst;
        m_Text_NumPoint.Node.Active = !isFirst;
        (isFirst ? m_Text_NumWin : m_Text_NumPoint).Text =
            M_MESSAGE_MULTI_DICT.GetText(isFirst ? "mesRanking_State_win" : "mesRanking_State_pt", value, max);
        m_Image_RankStepStart.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.ARENA_RANK, rank);
        m_Image_RankStepEnd.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.ARENA_RANK, rank + 1);

        // The path's animation is paused at the player's progress.
        var way = Node.Get<Animator>();
        way.Play(way.State().Name, max > 0 ? Math.Clamp((float)value / max, 0, 1) : 0);
        way.Advance(0);
        way.Enabled = false;
    }
}
