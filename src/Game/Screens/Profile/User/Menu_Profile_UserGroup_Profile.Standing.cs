using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>The player's standing in the arena, and their leaders and deck.</content>
public sealed partial class Menu_Profile_UserGroup_Profile
{
    public Node m_Group_Arena;
    public Picture m_Image_ArenaRank;
    public Label m_Text_ArenaRanking;
    public Label m_Text_ArenaPoint;
    public Picture m_Image_ArenaRank_Max;
    public Label m_Text_ArenaRanking_Max;
    public Label m_Text_ArenaWin_Total;

    /// <summary>Healer, king and guard, in the picture's order.</summary>
    public Menu_Profile_Leader[] m_Leaders = [];

    public Menu_Profile_DeckUnit[] m_Deck = [];
    public Label m_Text_DeckName;
    public Label m_Text_Cost;

    /// <summary>Average cost of the given units as text; empty without units.</summary>
    public static string AverageCost(IEnumerable<T_UNIT_DATA> units)
    {
        var costs = units.Select(unit => M_UNIT_PARAM_DICT.Instance.Find(unit.m_UnitID)?.m_Cost ?? 0).ToArray();
        return costs.Length == 0 ? "" : costs.Average().ToString("#.##", CultureInfo.InvariantCulture);
    }

    /// <summary>Closes the page and opens the ranking of the shown player's rank.</summary>
    public void ClickRanking()
    {
        var home = Scene_MenuCube.Instance;
        home.PopupNode_CloseAll();
        home.PopRankingWindow(IsOwn ? "-1:-1:0" : string.Create(CultureInfo.InvariantCulture, $"-1:{_profileUser.m_T_ARENA_RANK.m_RankID}:1"));
    }

    private void ShowArena()
    {
        var rank = _profileUser.m_T_ARENA_RANK;
        m_Group_Arena.Active = rank.m_RankID >= T_ARENA_RANK.FirstRankWithPoints;
        m_Image_ArenaRank.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.ARENA_RANK, rank.m_RankID);
        m_Text_ArenaRanking.Text = rank.m_Point > 0 ? rank.Ranking_ToString() : "---";
        m_Text_ArenaPoint.Text = M_MESSAGE_MULTI_DICT.GetText("mesMatching_Points", rank.m_Point);
        m_Image_ArenaRank_Max.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.ARENA_RANK, rank.GetMaxRankID());
        m_Text_ArenaRanking_Max.Text = rank.MaxRanking_ToString();
        m_Text_ArenaWin_Total.Text = M_MESSAGE_MULTI_DICT.GetText("mesProfile_Wins", _profileUser.m_T_BATTLE_ARENA.m_Win);
    }

    private void ShowDeck()
    {
        // The record's order is king, healer, guard.
        int[] places = [1, 0, 2];
        foreach (var (leader, place) in m_Leaders.Zip(places))
        {
            leader.Setup(_profileUser.m_T_KHG_UNIT.ElementAtOrDefault(place));
        }

        foreach (var (number, unit) in m_Deck.Index())
        {
            unit.Setup(_profileUser.m_T_DECK_UNIT.ElementAtOrDefault(number));
        }

        m_Text_DeckName.Text = _profileUser.m_T_DECK.GetName();
        m_Text_Cost.Text = AverageCost(_profileUser.m_T_DECK_UNIT.OfType<T_UNIT_DATA>());
    }
}
