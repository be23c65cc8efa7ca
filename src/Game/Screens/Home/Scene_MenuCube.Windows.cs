using Quillmoor.Records;
using static Quillmoor.Records.NewsFlag;

namespace Quillmoor.Game;

/// <content>
/// The windows that buttons and jumps open, grouped by subject. The jump "Pop:Mission" calls the method marked with its name.
/// </content>
public sealed partial class Scene_MenuCube
{
    [Jump("Information")]
    public void PopInformationWindow()
    {
        // When the news opens by itself, its flag is already off, but the badge may still be lit.
        AppManager.UserData.SendNewsFlag(NEWS_FLAG_INFOMATION, on: false);
        UpdateMenuBatch();
        PopupWebView("", "");
    }

    [Jump("Option")]
    public void PopOptionWindow() => PopupCreate<Menu_OptionWindow>();

    /// <summary>Creates a capsule that opens above the home's other windows.</summary>
    public Event_Treasure_Capsule PopTreasureCapsuleWindow() => PopupCreate("event_treasure_chest").Get<Event_Treasure_Capsule>();

    public void ClickHisoChest() => PopTreasureCapsuleWindow().PlayOmake();

    [Jump("LoginBonus")]
    public void PopLoginBonusWindow() => PopupCreate("Menu_LoginBonusContent");

    [Jump("Mission")]
    public void PopMissionListWindow() => PopupCreate<Menu_MissionListWindow>();

    [Jump("Present")]
    public void PopPresentBoxWindow() => PopupCreate<Menu_PresentBoxWindow>();

    [Jump("ItemList")]
    public void PopItemListWindow() => PopupCreate<Menu_ItemListWindow>();

    /// <summary>Shows a unit; the player's own can be improved there.</summary>
    public Menu_Profile_UnitWindow PopProfileUnit(T_UNIT_DATA unit)
    {
        var window = PopupCreate<Menu_Profile_UnitWindow>();
        if (AppManager.UserData.FindHaveUnitID(unit.m_UnitID) is { } owned)
        {
            window.SetUnitData(owned);
        }
        else
        {
            window.SetUnitDataViewMode(unit);
        }

        return window;
    }

    /// <summary>Shows a unit by its id; does nothing when the tables don't contain it.</summary>
    [Jump("ProfileUnit")]
    public void PopProfileUnit(JumpWords words)
    {
        var unitId = words.Number(0, 1);
        var tab = words.Number(1, 1);
        if (tab >= 0)
        {
            Menu_Profile_UnitWindow.SetCurrentTab(tab);
        }

        if (M_UNIT_PARAM_DICT.Instance.IsID(unitId))
        {
            PopProfileUnit(new T_UNIT_DATA { m_UnitID = unitId, m_ClassID = M_UNIT_PARAM_DICT.Instance.Get(unitId).m_ClassID });
        }
    }

    /// <summary>Shows the capsules that the player hadn't seen yet when the game was closed.</summary>
    [Jump("UnseenCapsules")]
    private void PopUnseenCapsules()
    {
        if (UnseenRewards.TakeCapsules() is { Count: > 0 } capsules)
        {
            PopupCreate<Battle_ResultRewardWindow>().SetupAll(capsules, "mesGacha_Unseen");
        }
    }

    public Menu_Shop GetMenuShop() => (Menu_Shop)Cube.Faces[(int)eMenu.SHOP];

    /// <summary>The header's counters open the matching part of the shop.</summary>
    public void Click_Shortcut_Energy() => Shortcut("Pop:ShopEnergy");

    public void Click_Shortcut_Coin() => Shortcut("Pop:ShopCoin");

    [Jump("ShopEnergy")]
    public void PopShopEnergy() => GetMenuShop().ShopWindowList(eShopType.ENERGY);

    [Jump("ShopCoin")]
    public void PopShopCoin() => GetMenuShop().ShopWindowList(eShopType.COIN);

    [Jump("ShopSpecial")]
    public void PopShopSpecial(JumpWords words) => GetMenuShop().ShopWindowList(eShopType.SPECIAL, itemId: words.Number(0, 0));

    [Jump("ExchangeItem201")]
    public void PopShopExchange() => GetMenuShop().ShopWindowList(eShopType.CHIP);

    private void Shortcut(string stall)
    {
        // Of two taps in quick succession the first one counts.
        if (IsClickMode && _queue.Count == 0)
        {
            AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
            PopupNode_CloseAll();
            Queue_Push("Tab:SHOP");
            Queue_Push(stall);
        }
    }

    [Jump("EpisodeWindow_QM")]
    public void PopEpisodeWindow_QM(JumpWords words) => PopEpisodeWindow_QM(words.Number(0, 1), words.Number(1, 1));

    /// <summary>Does nothing for an episode that doesn't exist.</summary>
    public void PopEpisodeWindow_QM(int chapter, int episode)
    {
        if (episode > 0 && M_STORY_BATTLE_LIST.Instance.FindID(chapter, episode) is not null)
        {
            PopupCreate<Menu_EpisodeWindow>().Setup(chapter, episode);
        }
    }

    /// <summary>Opens above the list of special content, so that closing it returns there.</summary>
    [Jump("EpisodeWindow_NX5")]
    public void PopEpisodeWindow_NX5()
    {
        PopupCreate<Menu_SpecialWindow>();
        PopupCreate<Menu_EpisodeNX5Window>();
    }

    /// <summary>Shows which kinds of units are strong against which.</summary>
    public void PopFeatureDiagramWindow() => PopupCreate<Menu_FeatureDiagramWindow>();

    public void ClickRanking() => PopRankingWindow("");

    [Jump("Ranking")]
    public void PopRankingWindow(JumpWords words) => PopRankingWindow($"{words.Number(0, -1)}:{words.Number(1, -1)}");

    /// <summary>The two lowest ranks have no ranking: their players see the rewards of the next rank instead.</summary>
    /// <param name="entry">Where the ranking opens, see <see cref="Menu_RankingWindow.SetupReturn"/>.</param>
    public void PopRankingWindow(string entry)
    {
        var rankID = AppManager.UserData.m_T_ARENA_RANK.m_RankID;
        if (rankID < T_ARENA_RANK.FirstRankedID)
        {
            PopupCreate<Menu_PromotionRewardWindow>().Setup(rankID);
        }
        else
        {
            PopupCreate<Menu_RankingWindow>().SetupReturn(entry);
        }
    }

    [Jump("RankingResult")]
    public void PopRankingResultWindow() => PopupCreate<Menu_RankingResultWindowBase>();

    /// <summary>Shows the rank change that the player hadn't seen yet when the game was closed.</summary>
    [Jump("UnseenRank")]
    private void PopUnseenRank()
    {
        var rank = UnseenRewards.TakeRank();
        Menu_RankingResultWindow.Show(GetPopupNode(), rank.m_Arena, rank.m_Rewards, rank.m_Flag, rank.m_PromotedValue);
    }

    [Jump("SpecialWindow")]
    public void ClickSpecialWindowStart() => PopupCreate<Menu_SpecialWindow>();

    [Jump("LimitedEventBattle")]
    public void PopLimitedEventBattleWindow() => PopupCreate<Menu_EventBattle_window>();

    [Jump("Tournament")]
    public void PopTournamentWindow() => PopupCreate<Menu_GameCompetitions_window>();

    /// <summary>Shows the competition from a link that the player has opened.</summary>
    [Jump("DynamicLinkTournament")]
    public void PopTournamentRegistWindow()
    {
        PopupCreate<Menu_GameCompetitions_window>().SetupDynamicLink(AppPlayerPrefs.TournamentID);
        AppPlayerPrefs.TournamentID = 0;
        AppPlayerPrefs.SaveData();
    }

    [Jump("FriendWindow")]
    public void PopFriendWindow() => PopupCreate<Menu_FriendWindow>();

    [Jump("HighTouch")]
    public void PopHighTouchWindow() => PopupCreate("Menu_HighTouchWindow");

    /// <summary>Shows a player's page; the player's own has more tabs.</summary>
    /// <param name="userId">0 also means the player.</param>
    /// <param name="tab">The tab to open.</param>
    public Menu_Profile_UserWindow PopProfileUserId(int userId, string? tab = null)
    {
        var window = PopupCreate<Menu_Profile_UserWindow>();
        if (userId != 0 && userId != GameData.UserID)
        {
            window.RequestUser(userId);
        }

        window.SetupReturn(tab);
        return window;
    }

    /// <summary>Opens the player's own page from the header.</summary>
    public void ClickProfile() => PopProfileUser(new JumpWords([]));

    [Jump("ProfileUser")]
    public void PopProfileUser(JumpWords words) => PopProfileUserId(0, words.All.ElementAtOrDefault(0));

    /// <summary>Lets the player choose another emblem, and updates their page.</summary>
    public void PopEmblem(Menu_Profile_UserGroup_Profile profile) =>
        PopupCreate<Menu_EmblemListWindow>().SetProfileUserWindow(profile);

    [Jump("EmblemList")]
    public void PopEmblemList() => PopupCreate<Menu_EmblemListWindow>();

    [Jump("Replay")]
    public void PopReplayWindow() => PopupCreate<Menu_ReplayWindow>();
}
