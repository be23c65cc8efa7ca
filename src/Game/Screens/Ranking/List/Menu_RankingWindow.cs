using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The ranking of a season, around the player or from its top, that of any other rank, and the battles that a rank talks about.
/// </summary>
public sealed partial class Menu_RankingWindow : Menu_PopupWindowBase
{
    private const int BattleTab = 2;

    /// <summary>Rows that stay above the player's own.</summary>
    private const int RowsAbove = 2;

    private const float BesideStanding = 232;

    /// <summary>From here on buttons lead to the list's ends.</summary>
    private const int LongListRows = 12;

    public Pages m_Tabs;
    public Node m_ListTypeButton;
    public Label m_ListTypeText;

    /// <summary>The rewards of seasons to come are those of the present one.</summary>
    public Node m_RewardButton;

    /// <summary>How the arrows are meant, and what leads up at once.</summary>
    public Node m_AggregateHour;

    public Label m_NoticeText;

    /// <summary>Medal and choice of the rank: beside the player's standing, or alone in the middle.</summary>
    public Node m_RankObject;

    public Picture m_RankIcon;
    public Dropdown m_Rank_DropDown;
    public Menu_RankingPlate m_RankingPlate;

    /// <summary>How the last season has ended for the player.</summary>
    public Node m_ResultPlate;

    public Label m_ResultText;
    public Menu_EmblemContent m_ResultEmblem;
    public LongList m_List;
    public ListEnds m_TopUnderRoot;

    /// <summary>What there is to say instead of a list.</summary>
    public Node m_Message;

    public Label m_MessageText;

    private ListType _listType = ListType.User;

    /// <summary>The rank being shown; 0 until the server has said which one is the player's.</summary>
    private int _rankID;

    private int _startTab = -1;

    private enum ListType
    {
        User = 0,
        Top = 1,
    }

    private static T_ARENA_RANK Arena => AppManager.UserData.m_T_ARENA_RANK;

    private bool IsLastSeason => m_Tabs.Current == SERVER_TASK_RANK_LIST.LastSeasonTab;

    private bool IsBattles => m_Tabs.Current == BattleTab;

    /// <summary>The player's rank in the season being shown.</summary>
    private int OwnRankID => IsLastSeason ? Arena.m_LastSeasonRank : Arena.m_RankID;

    private bool IsOwnRank => _rankID == 0 || _rankID == OwnRankID;

    /// <param name="entry">Tab, rank and kind of list with colons between them; -1 or nothing leaves it to the window.</param>
    public void SetupReturn(string entry)
    {
        var words = entry.Split(':');
        _startTab = Util.IntTryParseDef(words[0], -1);
        var rankID = Util.IntTryParseDef(words.ElementAtOrDefault(1), -1);
        _rankID = rankID < T_ARENA_RANK.FirstRankedID ? 0 : rankID;
        _listType = (ListType)Util.IntTryParseDef(words.ElementAtOrDefault(2), (int)ListType.User);
    }

    public void ShowTab(int tab) => Request();

    public void OnValueChanged(int value)
    {
        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        _rankID = RankAt(value);
        Request();
    }

    public void OnListChanged()
    {
        _listType = _listType == ListType.User ? ListType.Top : ListType.User;
        Request();
    }

    public void OnOpenRewardWindow() => Scene_MenuCube.Instance.PopupCreate<Menu_RankingRewardWindow>().Setup(_rankID);

    protected override void OnStart()
    {
        AppManager.UserData.SendNewsFlag(NewsFlag.Ranking, on: false);
        Scene_MenuCube.Instance.UpdateMenuBatch();
        m_Rank_DropDown.SetOptions(M_ARENA_BATTLE_LIST.Instance.GetList().Where(rank => rank.m_RankID >= T_ARENA_RANK.FirstRankedID).Reverse()
            .Select(rank => new DropdownOption(rank.GetName(), AppManager.Resource.GetResAtlasSpr(eAtlas.ARENA_RANK, rank.m_RankID))));
        if (_rankID != 0)
        {
            // A jump may name a rank that there isn't.
            m_Rank_DropDown.SetSilently(RankAt(_rankID));
            _rankID = RankAt(m_Rank_DropDown.Value);
        }

        m_Tabs.Show(Math.Clamp(_startTab, 0, m_Tabs.Tabs.Length - 1));
    }

    /// <summary>
    /// The highest rank stands first; the two lowest have no ranking. Tells an option's rank, and a rank's option as well.
    /// </summary>
    private int RankAt(int option) => m_Rank_DropDown.Options.Count - option + T_ARENA_RANK.FirstRankedID - 1;

    private void Request()
    {
        if (IsBattles)
        {
            RequestBattles();
            return;
        }

        var call = new SERVER_TASK_RANK_LIST();
        var rankID = _rankID == 0 ? -1 : _rankID;
        if (IsOwnRank && _listType == ListType.User)
        {
            call.RequestDataUser(rankID, m_Tabs.Current);
        }
        else
        {
            call.RequestDataTop(rankID, m_Tabs.Current);
        }

        Ask(call, Show);
    }

    private void Show(SERVER_TASK_RANK_LIST answer)
    {
        if (answer.m_RankingRewardFlag != (int)eRankingRewardFlag.GaveReward)
        {
            // It may tell of a season before the last one; the list is about the player's present standing.
            ShowResult(answer);
            Request();
            return;
        }

        if (answer.m_DefaultTab != m_Tabs.Current)
        {
            // Nobody has a place yet: the last season has more to tell.
            m_Tabs.Show(answer.m_DefaultTab);
            return;
        }

        var isChosen = _rankID != 0;
        if (!isChosen)
        {
            _rankID = Math.Max(OwnRankID, T_ARENA_RANK.FirstRankedID);
        }

        m_Rank_DropDown.SetSilently(RankAt(_rankID));
        if (!isChosen && !IsOwnRank)
        {
            // The player had no rank with a ranking, and the server has answered for none.
            Request();
            return;
        }

        ShowList(answer);
        ShowRank();
    }

    /// <summary>A season that has ended meanwhile is told of first.</summary>
    private void ShowResult(SERVER_TASK_RANK_LIST answer)
    {
        var before = M_ARENA_BATTLE_LIST.Instance.FindID(answer.m_T_ARENA_RANK.m_RankID - 1);
        Menu_RankingResultWindow.Show(
            Node, answer.m_T_ARENA_RANK, answer.m_RewardList, (eRankingRewardFlag)answer.m_RankingRewardFlag, before?.m_PromotedValue ?? 0);
    }

    private void ShowList(SERVER_TASK_RANK_LIST answer)
    {
        var user = AppManager.UserData;
        var own = IsOwnRank ? new RankingRow(Arena, user.m_T_USER_PROFILE, IsLastSeason, IsOwn: true) : null;
        var rows = RankingRow.Of(answer.m_RankingList, own, user.m_UserID, IsLastSeason);
        var isExcluded = own is { Points: 0 } && _listType == ListType.User;
        m_Message.Active = rows.Count == 0 || isExcluded;
        m_MessageText.Text = M_MESSAGE_MULTI_DICT.GetText(rows.Count == 0 && !isExcluded ? "mesRanking_aggregate" : "mesRanking_Excluded");
        m_List.Node.Active = !m_Message.Active;
        m_Battles.Node.Active = false;
        m_List.Fill(rows, (Menu_RankingContent content, RankingRow row) => content.Setup(row));
        m_List.ScrollToSee(_listType == ListType.Top ? 0 : Math.Max(0, rows.IndexOf(own)), RowsAbove);
        m_TopUnderRoot.Show(rows.Count >= LongListRows);
    }

    private void ShowRank()
    {
        m_RankIcon.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.ARENA_RANK, _rankID);
        m_RankIcon.Get<PresetHelpWindow>().SetRankMessage(_rankID, HelpLabel.RankTypeBitFlag.PROMOTED | HelpLabel.RankTypeBitFlag.DEMOTED);
        var hasStanding = IsOwnRank && !IsBattles;
        m_RankObject.LocalPosition = m_RankObject.LocalPosition with { X = hasStanding ? BesideStanding : 0 };
        m_ListTypeButton.Active = hasStanding;
        m_RewardButton.Active = m_AggregateHour.Active = !IsLastSeason && !IsBattles;
        m_NoticeText.Text = TextFormat.Fill(M_MESSAGE_MULTI_DICT.GetText("mesRanking_Hour"), AppDateTime.DailyResetHours);
        m_ListTypeText.Text = M_MESSAGE_MULTI_DICT.GetText(_listType == ListType.Top ? "btnRanking_Button_You" : "btnRanking_Button_Top");
        m_RankingPlate.Node.Active = m_ResultPlate.Active = hasStanding;
        if (!hasStanding)
        {
            return;
        }

        var user = AppManager.UserData;
        var standing = new RankingStanding(Arena, M_ARENA_BATTLE_LIST.Instance.FindID(_rankID), user.m_RANK_ARENA_RANK.m_TotalMember);
        m_RankingPlate.Setup(standing, user.m_T_USER_PROFILE.m_Emblem);
        m_NoticeText.Text = $"{standing.AtOnceText}\n{m_NoticeText.Text}".Trim();
        m_ResultEmblem.SetupNoResponse(user.m_T_USER_PROFILE.m_Emblem);
        m_ResultText.Text = Arena.m_LastSeasonPoint == 0
            ? "---"
            : M_MESSAGE_MULTI_DICT.GetRankingString(Math.Max(Arena.m_LastSeasonRanking, 1));
    }
}
