using Quillmoor.Engine;
using Quillmoor.Records;
using static Quillmoor.Records.NewsFlag;

namespace Quillmoor.Game;

/// <summary>
/// The ranking of a season, from its top or around the player, for the player's rank or any other; and a rank's notable battles.
/// </summary>
public sealed partial class Menu_RankingWindow : Menu_PopupWindowBase
{
    private const int BattleTab = 2;

    /// <summary>Rows visible above the player's own.</summary>
    private const int RowsAbove = 2;

    private const float BesideStanding = 232;

    /// <summary>From this number of rows on, there are buttons to scroll to the list's ends.</summary>
    private const int LongListRows = 12;

    public Pages m_Tabs;
    public Node m_ListTypeButton;
    public Label m_ListTypeText;

    /// <summary>Opens the rewards, which are the same for the current and later seasons.</summary>
    public Node m_RewardButton;

    /// <summary>Explains the arrows, and names the points for an immediate promotion.</summary>
    public Node m_AggregateHour;

    public Label m_NoticeText;

    /// <summary>The rank's medal and selection: beside the player's standing, or centred without it.</summary>
    public Node m_RankObject;

    public Picture m_RankIcon;
    public Dropdown m_Rank_DropDown;
    public Menu_RankingPlate m_RankingPlate;

    /// <summary>The player's result of the last season.</summary>
    public Node m_ResultPlate;

    public Label m_ResultText;
    public Menu_EmblemContent m_ResultEmblem;
    public LongList m_List;
    public ListEnds m_TopUnderRoot;

    /// <summary>Shown instead of the list, with the reason.</summary>
    public Node m_Message;

    public Label m_MessageText;

    private ListType _listType = ListType.User;
    private List<RankingRow> _rows = [];

    /// <summary>The selected rank; 0 until the server has responded with the player's own.</summary>
    private int _rankID;

    /// <summary>Whether the selected rank was the player's own in the last shown list.</summary>
    private bool _isOwnShown;

    private int _startTab = -1;

    /// <summary>The result in the last answer. Some servers repeat it until the next login.</summary>
    private eRankingRewardFlag _result;

    private enum ListType
    {
        User = 0,
        Top = 1,
    }

    private static T_ARENA_RANK Arena => AppManager.UserData.m_T_ARENA_RANK;

    private bool IsLastSeason => m_Tabs.Current == SERVER_TASK_RANK_LIST.LastSeasonTab;

    private bool IsBattles => m_Tabs.Current == BattleTab;

    /// <summary>The player's rank in the selected season.</summary>
    private int OwnRankID => IsLastSeason ? Arena.m_LastSeasonRank : Arena.m_RankID;

    private bool IsOwnRank => _rankID == 0 || _rankID == OwnRankID;

    /// <summary>The rank of the first option. The others follow downwards; the two lowest ranks have no ranking.</summary>
    private int HighestRankID => T_ARENA_RANK.FirstRankedID + m_Rank_DropDown.Options.Count - 1;

    /// <param name="entry">Tab, rank and kind of list, separated by colons; the default is used for -1 and missing values.</param>
    public void SetupReturn(string entry)
    {
        var words = entry.Split(':');
        _startTab = Util.IntTryParseDef(words[0], -1);
        var rankID = Util.IntTryParseDef(words.ElementAtOrDefault(1), -1);
        _rankID = rankID < T_ARENA_RANK.FirstRankedID ? 0 : rankID;
        _listType = (ListType)Util.IntTryParseDef(words.ElementAtOrDefault(2), (int)ListType.User);
    }

    /// <summary>Players who look at their own rank see the one that they had in the other season.</summary>
    public void ShowTab(int tab)
    {
        if (_isOwnShown && OwnRankID >= T_ARENA_RANK.FirstRankedID)
        {
            _rankID = OwnRankID;
        }

        Request();
    }

    public void OnValueChanged(int value)
    {
        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        _rankID = HighestRankID - value;
        Request();
    }

    public void OnListChanged()
    {
        _listType = _listType == ListType.User ? ListType.Top : ListType.User;
        Request();
    }

    public void OnOpenRewardWindow() => Scene_MenuCube.Instance.PopupCreate<Menu_RankingRewardWindow>().Setup(_rankID);

    /// <summary>The player's own row leads to the page on which name and emblem can be changed.</summary>
    public override void RefreshParameters()
    {
        m_RankingPlate.m_Emblem.SetupNoResponse(AppManager.UserData.m_T_USER_PROFILE);
        m_ResultEmblem.SetupNoResponse(AppManager.UserData.m_T_USER_PROFILE);
        FillList();
    }

    protected override void OnStart()
    {
        AppManager.UserData.SendNewsFlag(NEWS_FLAG_RANKING, on: false);
        Scene_MenuCube.Instance.UpdateMenuBatch();
        m_Rank_DropDown.SetOptions(M_ARENA_BATTLE_LIST.Instance.GetList().Where(rank => rank.m_RankID >= T_ARENA_RANK.FirstRankedID).Reverse()
            .Select(rank => new DropdownOption(rank.GetName(), AppManager.Resource.GetResAtlasSpr(eAtlas.ARENA_RANK, rank.m_RankID))));
        if (_rankID != 0 && m_Rank_DropDown.Options.Count > 0)
        {
            // A jump may name a rank that doesn't exist.
            m_Rank_DropDown.SetSilently(HighestRankID - _rankID);
            _rankID = HighestRankID - m_Rank_DropDown.Value;
        }

        m_Tabs.Show(Math.Clamp(_startTab, 0, m_Tabs.Tabs.Length - 1));
    }

    private void Request()
    {
        if (IsBattles)
        {
            RequestBattles();
            return;
        }

        var call = new SERVER_TASK_RANK_LIST();
        UnseenRewards.Expect(call);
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
        var shown = _result;
        _result = (eRankingRewardFlag)answer.m_RankingRewardFlag;
        if (_result != eRankingRewardFlag.GaveReward && _result != shown)
        {
            // The result may be from an earlier season, so the list is requested again for the player's current standing and rank.
            Menu_RankingResultWindow.Show(Node, answer.m_T_ARENA_RANK, answer.m_RewardList, _result, answer.m_PromotedValue);
            _rankID = 0;
            AppManager.UserData.LoadUserData();
            Request();
            return;
        }

        UnseenRewards.ExpectNone(answer);

        var isChosen = _rankID != 0;
        if (!isChosen && !IsLastSeason && answer.m_DefaultTab == SERVER_TASK_RANK_LIST.LastSeasonTab)
        {
            // If nobody has a place yet, the server suggests the last season.
            m_Tabs.Show(SERVER_TASK_RANK_LIST.LastSeasonTab);
            return;
        }

        if (!isChosen)
        {
            _rankID = Math.Max(OwnRankID, T_ARENA_RANK.FirstRankedID);
        }

        m_Rank_DropDown.SetSilently(HighestRankID - _rankID);
        if (!isChosen && !IsOwnRank)
        {
            // The player had no rank with a ranking, so the server hasn't sent one.
            Request();
            return;
        }

        ShowList(answer);
        ShowRank();
    }

    private void ShowList(SERVER_TASK_RANK_LIST answer)
    {
        var user = AppManager.UserData;
        var own = IsOwnRank ? new RankingRow(Arena, user.m_T_USER_PROFILE, IsLastSeason, IsOwn: true) : null;
        _rows = RankingRow.Of(answer.m_RankingList, own, user.m_UserID, IsLastSeason);
        var isExcluded = own is { Points: 0 } && _listType == ListType.User;
        m_Message.Active = _rows.Count == 0 || isExcluded;
        m_MessageText.Text = M_MESSAGE_MULTI_DICT.GetText((isExcluded, IsLastSeason) switch
        {
            (true, false) => "mesRanking_Excluded",
            (true, true) => "mesRanking_LastSeason_Excluded",
            (false, false) => "mesRanking_aggregate",
            (false, true) => "mesRanking_LastSeason_Nobody",
        });
        m_List.Node.Active = !m_Message.Active;
        m_Battles.Node.Active = false;
        FillList();
        m_List.ScrollToSee(_listType == ListType.Top ? 0 : own is null ? 0 : Math.Max(0, _rows.IndexOf(own)), RowsAbove);
        m_TopUnderRoot.Show(_rows.Count >= LongListRows);
    }

    private void FillList() => m_List.Fill(_rows, (Menu_RankingContent content, RankingRow row) => content.Setup(row));

    private void ShowRank()
    {
        _isOwnShown = IsOwnRank;
        m_RankIcon.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.ARENA_RANK, _rankID);
        m_RankIcon.Get<PresetHelpWindow>().SetRankMessage(_rankID, HelpLabel.RankTypeBitFlag.PROMOTED | HelpLabel.RankTypeBitFlag.DEMOTED);
        var hasStanding = IsOwnRank && !IsBattles;
        m_RankObject.LocalPosition = m_RankObject.LocalPosition with { X = hasStanding ? BesideStanding : 0 };
        m_ListTypeButton.Active = hasStanding;
        m_RewardButton.Active = m_AggregateHour.Active = !IsLastSeason && !IsBattles;
        m_NoticeText.Text = M_MESSAGE_MULTI_DICT.GetText("mesRanking_Hour", AppDateTime.DailyResetHours);
        m_ListTypeText.Text = M_MESSAGE_MULTI_DICT.GetText(_listType == ListType.Top ? "btnRanking_Button_You" : "btnRanking_Button_Top");
        m_RankingPlate.Node.Active = m_ResultPlate.Active = hasStanding;
        if (!hasStanding)
        {
            return;
        }

        var user = AppManager.UserData;
        var rank = M_ARENA_BATTLE_LIST.Instance.FindID(_rankID) ?? new M_ARENA_BATTLE();
        var standing = new RankingStanding(Arena, rank, user.m_RANK_ARENA_RANK.m_TotalMember);
        m_RankingPlate.Setup(standing, user.m_T_USER_PROFILE);
        m_NoticeText.Text = $"{standing.AtOnceText}\n{m_NoticeText.Text}".Trim();
        m_ResultEmblem.SetupNoResponse(user.m_T_USER_PROFILE);
        m_ResultText.Text = Arena.m_LastSeasonPoint == 0
            ? "---"
            : M_MESSAGE_MULTI_DICT.GetRankingString(Math.Max(Arena.m_LastSeasonRanking, 1));
    }
}
