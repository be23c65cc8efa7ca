using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A player's standing in the current season, relative to the places for promotion and demotion.</summary>
public sealed record RankingStanding(T_ARENA_RANK Arena, M_ARENA_BATTLE Rank, int Members)
{
    public enum eZone
    {
        UP = 0,
        STAY = 1,
        DOWN = 2,
    }

    public bool HasPlace => Arena.m_Point > 0;

    /// <summary>The last place that is promoted; 0 for none.</summary>
    public int LastPromoted => Rank.CountPromoted(Members);

    /// <summary>0 for players promoted in the middle of the season, who can't be demoted in it.</summary>
    public int Demoted => Arena.m_ImmediatePromotedFlag == 1 ? 0 : Rank.CountDemoted(Members);

    public eZone Zone => HasPlace && Arena.m_Ranking <= LastPromoted ? eZone.UP
        : Arena.m_Ranking > Members - Demoted ? eZone.DOWN
        : eZone.STAY;

    /// <summary>The relative height of a place: 1 for the first, 0 for the last.</summary>
    public float HeightOf(int place) => Members <= 1 ? 1 : Math.Clamp(1 - ((place - 1f) / (Members - 1)), 0, 1);

    public string PromotedText => LastPromoted switch
    {
        0 => M_MESSAGE_MULTI_DICT.GetText("mesRanking_Up_None"),
        1 => M_MESSAGE_MULTI_DICT.GetText("mesRanking_Up_First"),
        _ => M_MESSAGE_MULTI_DICT.GetRankingString(LastPromoted) + M_MESSAGE_MULTI_DICT.GetText("mesRanking_upper"),
    };

    public string DemotedText => Demoted == 0
        ? M_MESSAGE_MULTI_DICT.GetText("mesRanking_Down_None")
        : M_MESSAGE_MULTI_DICT.GetText("mesRanking_pt_lower", Rank.m_DemotedPer);

    public string AtOnceText => Rank.m_PromotedValue == 0
        ? ""
        : M_MESSAGE_MULTI_DICT.GetText("mesRanking_pt_upper", Rank.m_PromotedValue);
}
