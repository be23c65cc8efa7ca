using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>The windows that buttons and jumps open, room by room. A jump "Pop:Mission" calls the method that says so.</content>
public sealed partial class Scene_MenuCube
{
    [Jump("Information")]
    public void PopInformationWindow()
    {
        if (AppManager.UserData.IsNewsFlag(NewsFlag.Information))
        {
            AppManager.UserData.SendNewsFlag(NewsFlag.Information, on: false);
            UpdateUserInfo();
        }

        PopupWebView("", "");
    }

    [Jump("Option")]
    public void PopOptionWindow() => PopupCreate<Menu_OptionWindow>();

    /// <summary>A capsule that opens above everything else of the home.</summary>
    public Event_Treasure_Capsule PopTreasureCapsuleWindow() => PopupCreate("event_treasure_chest").Get<Event_Treasure_Capsule>();

    /// <summary>The visitor's chest was tapped.</summary>
    public void ClickHisoChest() => PopTreasureCapsuleWindow().PlayOmake();

    [Jump("LoginBonus")]
    public void PopLoginBonusWindow() => PopupCreate("Menu_LoginBonusContent");

    [Jump("Mission")]
    public void PopMissionListWindow() => PopupCreate<Menu_MissionListWindow>();

    [Jump("Present")]
    public void PopPresentBoxWindow() => PopupCreate<Menu_PresentBoxWindow>();

    [Jump("ItemList")]
    public void PopItemListWindow() => PopupCreate<Menu_ItemListWindow>();

    /// <summary>Shows a unit; the player's own can grow there.</summary>
    public Menu_Profile_UnitWindow PopProfileUnit(T_UNIT_DATA unit)
    {
        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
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

    /// <summary>Shows a unit by its id; nothing opens for one that no table knows.</summary>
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
            PopProfileUnit(new T_UNIT_DATA { m_UnitID = unitId, m_ClassID = M_UNIT_PARAM_DICT.Instance.Find(unitId).m_ClassID });
        }
    }

    /// <summary>The game was closed before the player had seen what came out.</summary>
    [Jump("UnseenCapsules")]
    private void PopUnseenCapsules()
    {
        if (AppPlayerPrefs.TakeUnseenCapsules() is { Count: > 0 } capsules)
        {
            PopupCreate<Battle_ResultRewardWindow>().SetupAll(capsules, "mesGacha_Unseen");
        }
    }

    public Menu_Shop GetMenuShop() => (Menu_Shop)Cube.Faces[(int)eMenu.SHOP];

    /// <summary>The header's counters lead to where there is more.</summary>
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

    /// <summary>In front of a capsule machine the player stays there: what is missing is missing for it.</summary>
    private void Shortcut(string stall)
    {
        if (IsWindowOpen)
        {
            Queue_Call(stall);
            return;
        }

        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        Queue_Push("Tab:SHOP");
        Queue_Push(stall);
    }

    [Jump("EpisodeWindow_QM")]
    public void PopEpisodeWindow_QM(JumpWords words) => PopEpisodeWindow_QM(words.Number(0, 1), words.Number(1, 1));

    /// <summary>Nothing opens for an episode that isn't written.</summary>
    public void PopEpisodeWindow_QM(int chapter, int episode)
    {
        if (episode > 0 && M_STORY_BATTLE_LIST.Instance.FindID(chapter, episode) is not null)
        {
            PopupCreate<Menu_EpisodeWindow>().Setup(chapter, episode);
        }
    }

    /// <summary>Opens above the list of special content, where closing it leads back to.</summary>
    [Jump("EpisodeWindow_NX5")]
    public void PopEpisodeWindow_NX5()
    {
        PopupCreate<Menu_SpecialWindow>();
        PopupCreate<Menu_EpisodeNX5Window>();
    }

    /// <summary>Tells which kinds of units are strong against which.</summary>
    public void PopFeatureDiagramWindow() => PopupCreate<Menu_FeatureDiagramWindow>();

    public void ClickRanking() => PopRankingWindow("");

    [Jump("Ranking")]
    public void PopRankingWindow(JumpWords words) => PopRankingWindow($"{words.Number(0, -1)}:{words.Number(1, -1)}");

    /// <summary>The two lowest ranks have no ranking: their players see what the next rank brings.</summary>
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

    /// <summary>The game was closed before the player had seen what became of their rank.</summary>
    [Jump("UnseenRank")]
    private void PopUnseenRank()
    {
        var rank = AppPlayerPrefs.TakeUnseenRank();
        Menu_RankingResultWindow.Show(GetPopupNode(), rank.m_Arena, rank.m_Rewards, rank.m_Flag, rank.m_PromotedValue);
    }

    [Jump("SpecialWindow")]
    public void ClickSpecialWindowStart() => PopupCreate<Menu_SpecialWindow>();

    [Jump("LimitedEventBattle")]
    public void PopLimitedEventBattleWindow() => PopupCreate<Menu_EventBattle_window>();

    [Jump("Tournament")]
    public void PopTournamentWindow() => PopupCreate<Menu_GameCompetitions_window>();

    /// <summary>Shows the competition of a link that the player has opened.</summary>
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

    /// <summary>Shows a player's page; their own with its other pages, too.</summary>
    /// <param name="userId">0 is the player as well.</param>
    /// <param name="tab">The page on which it opens.</param>
    public Menu_Profile_UserWindow PopProfileUserId(int userId, string tab = null)
    {
        var window = PopupCreate<Menu_Profile_UserWindow>();
        if (userId != 0 && userId != GameData.UserID)
        {
            window.RequestUser(userId);
        }

        window.SetupReturn(tab);
        return window;
    }

    /// <summary>The player's own page, from the header.</summary>
    public void ClickProfile() => PopProfileUser(new JumpWords([]));

    [Jump("ProfileUser")]
    public void PopProfileUser(JumpWords words) => PopProfileUserId(0, words.All.ElementAtOrDefault(0));

    /// <summary>Lets the player choose another emblem, which then shows on their page, too.</summary>
    public void PopEmblem(Menu_Profile_UserGroup_Profile profile) =>
        PopupCreate<Menu_EmblemListWindow>().SetProfileUserWindow(profile);

    [Jump("EmblemList")]
    public void PopEmblemList() => PopupCreate<Menu_EmblemListWindow>();

    [Jump("Replay")]
    public void PopReplayWindow() => PopupCreate<Menu_ReplayWindow>();
}
