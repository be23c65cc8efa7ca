using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>How far a beginner is from the next rank: the first counts wins, the second points.</summary>
public sealed class Menu_RookieStep : Component
{
    public Picture m_Gauge;
    public Label m_Text;
    public Picture m_RankStepStart;
    public Picture m_RankStepEnd;

    public void Setup(int rank, int value, int max)
    {
        m_Text.Text = TextFormat.Fill(M_MESSAGE_MULTI_DICT.GetText(rank == 1 ? "mesRanking_State_win" : "mesRanking_State_pt"), value, max);
        m_Gauge.Fill = max > 0 ? Math.Clamp((float)value / max, 0, 1) : 0;
        m_RankStepStart.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.ARENA_RANK, rank);
        m_RankStepEnd.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.ARENA_RANK, rank + 1);
    }
}
