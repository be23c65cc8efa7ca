using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Workbench;

/// <summary>Opens every screen, window and popup of the game in turn, filled with sample data.</summary>
public static class ScreenTour
{
    /// <summary>
    /// A line for each stop: its name, then the arguments for <see cref="Preview"/>, with the same options as on the command line. Time
    /// never goes back, so stops that need weeks come last.
    /// </summary>
    private const string Stops = """
        boot                  Boot
        title                 LoginTitle seconds=6
        title-loading         LoginTitle seconds=6 show=Screen/Gallery,Screen/Gallery/Unit,Screen/Load
        title-ready           LoginTitle seconds=6 show=Screen/Start,Screen/Start/Always/Btn_Account hide=Screen/Dusk,Screen/Load
        sign-up               Login_RegistPopup over=LoginTitle
        sign-up-terms         Login_RegistPopup over=LoginTitle tap=Btn_NewGame
        sign-up-privacy       Login_RegistPopup over=LoginTitle tap=Btn_NewGame,Btn_Terms_Yes
        sign-up-name          Login_RegistPopup over=LoginTitle tap=Btn_NewGame,Btn_Terms_Yes,Btn_Privacy_Yes
        sign-up-transfer      Login_RegistPopup over=LoginTitle tap=Btn_Transfer
        transfer              Menu_TransferPopup
        message               Menu_MessagePopup
        message-question      Menu_MessagePopup mode=YES_NO
        message-giving-up     Menu_MessagePopup mode=GIVE_UP
        message-update        Menu_MessagePopup mode=UPDATE
        message-maintenance   Menu_MessagePopup mode=MAINTENANCE
        loading               AppManager show=Loading,Loading/Info
        waiting               AppManager over=MenuCube show=TaskLoading,TaskLoading/WifiLow,BackKeyUnable
        home-battle           MenuCube
        home-story            MenuCube face=STORY
        shop-set              MenuCube face=SHOP tap=Banner
        home-capsules         MenuCube face=GACHA
        capsules-featured     MenuCube face=GACHA tap=Booth_100002
        capsules-rates        MenuCube face=GACHA tap=Booth_100002,Btn_Rates
        capsules-info         MenuCube face=GACHA tap=Booth_100002,Btn_Info
        capsules-question     MenuCube face=GACHA tap=Booth_100002,Turn_1
        capsules-stamps       MenuCube face=GACHA tap=Booth_3
        capsules-cards        MenuCube face=GACHA tap=Booth_3,Btn_Rates seconds=2 finger=380,300>380,1200
        draw-machine          MenuCube face=GACHA tap=Booth_3,Turn_0,Btn_Yes
        draw-capsules         MenuCube face=GACHA tap=Booth_100002,Turn_1,Btn_Yes,Machine,Machine seconds=3
        draw-unit             Menu_GachaUnit seconds=4
        draw-result           MenuCube face=GACHA tap=Booth_800001,Turn_1,Btn_Yes,Machine,Machine,Machine,Capsules,Capsules,Capsules,Btn_Skip,Result seconds=80
        draw-stamp            Menu_GachaStampResult seconds=4
        home-shop             MenuCube face=SHOP
        shop-special          MenuCube face=SHOP jump=Pop:ShopSpecial
        shop-coins            MenuCube face=SHOP jump=Pop:ShopCoin
        shop-energy           MenuCube face=SHOP jump=Pop:ShopEnergy
        shop-chips            MenuCube face=SHOP jump=Pop:ExchangeItem201
        shop-product          MenuCube face=SHOP jump=Pop:ShopCoin tap=Price
        shop-several          MenuCube face=SHOP jump=Pop:ShopCoin tap=Price,Choice
        shop-sale             Menu_ShopPopup_sale product=103
        shop-sale-one         Menu_ShopPopup_sale product=105
        shop-sale-many        Menu_ShopPopup_sale product=106
        shop-sale-days        Menu_ShopPopup_sale product=104
        shop-sale-gift        Menu_ShopPopup_sale product=409
        shop-sale-item        Menu_ShopPopup_sale product=203
        shop-release          MenuCube face=SHOP jump=Pop:ShopEnergy tap=Product_1/Price,Btn_OK
        shop-units            MenuCube face=SHOP jump=Pop:ExchangeItem201 tap=Target
        home-team             MenuCube face=TEAM
        team-sort             MenuCube face=TEAM tap=Sort_Dropdown
        team-filter           MenuCube face=TEAM tap=Btn_Filter
        team-card             MenuCube face=TEAM tap=DeckCards/
        team-use              MenuCube face=TEAM tap=ListCards/,Btn_Use
        team-deck-name        MenuCube face=TEAM tap=Btn_DeckName
        unit-feuds            MenuCube face=TEAM tap=DeckCards/,Btn_Info,Btn_Feuds
        unit-values           MenuCube face=TEAM tap=DeckCards/,Btn_Info,Tab_2
        unit-skill            MenuCube face=TEAM tap=DeckCards/,Btn_Info,Tab_0
        unit-growth           MenuCube face=TEAM tap=DeckCards/,Btn_Growth
        unit-level-up         MenuCube face=TEAM tap=DeckCards/,Btn_Growth,Btn_LEVEL_UP
        unit-skill-up         MenuCube face=TEAM tap=DeckCards/,Btn_Growth,Btn_SKILL_UP
        unit-next-class       MenuCube face=TEAM tap=DeckCards/,Btn_Growth,Btn_LIMIT_UP
        unit-grown            MenuCube face=TEAM tap=DeckCards/,Btn_Growth,Btn_LEVEL_UP,Btn_Ok seconds=4
        unit-story            MenuCube face=TEAM tap=DeckCards/,Btn_Info,Tab_3
        unit-photo            MenuCube face=TEAM tap=DeckCards/,Btn_Info,Figure
        unit-drawing          MenuCube face=TEAM tap=DeckCards/,Btn_Info,Tab_3,Design_0
        unit-class-up         Menu_AutoClassUpWindow seconds=4.5
        options               MenuCube tap=Header/Content/Options
        options-transfer      MenuCube tap=Header/Content/Options,option_btn_04
        emblems               MenuCube tap=EmblemBack
        profile               MenuCube jump=Pop:ProfileUser
        profile-other         Menu_Profile_UserWindow player=6
        profile-stranger      Menu_Profile_UserWindow player=10003
        profile-battles       MenuCube jump=Pop:ProfileUser:1
        profile-items         MenuCube jump=Pop:ProfileUser:2
        profile-codes         MenuCube jump=Pop:ProfileUser tap=Btn_Inquiry
        profile-account       MenuCube jump=Pop:ProfileUser tap=Btn_SocialSetting
        profile-name          MenuCube jump=Pop:ProfileUser tap=Btn_Name
        news                  MenuCube tap=Btn_News
        items                 MenuCube jump=Pop:ItemList
        item-places           MenuCube jump=Pop:ItemList tap=Menu_ItemContent
        item-lack             Menu_LackWarningWindow item=40
        fairground            MenuCube jump=Pop:SpecialWindow
        event-capsule         MenuCube jump=Pop:LimitedEventBattle
        event-rewards         MenuCube jump=Pop:LimitedEventBattle seconds=6
        event-battle          MenuCube jump=Pop:LimitedEventBattle
        ranking               MenuCube jump=Pop:Ranking
        ranking-last          MenuCube jump=Pop:Ranking:1
        ranking-other         MenuCube jump=Pop:Ranking:0:3
        ranking-battles       MenuCube jump=Pop:Ranking:2:4
        ranking-ranks         MenuCube jump=Pop:Ranking tap=Ranks
        ranking-rewards       MenuCube jump=Pop:Ranking tap=Btn_Reward
        ranking-promotion     Menu_PromotionRewardWindow
        season-rewards        Menu_Rankingresult_window change=Immediate seconds=5
        season-rank           UI_Arena_Rank_performance seconds=2.5
        login-garden          MenuCube later=24 jump=Pop:LoginBonus seconds=0.3
        login-reward          MenuCube later=24 jump=Pop:LoginBonus seconds=3
        login-campaign        MenuCube later=24 jump=Pop:LoginBonus tap=Tap,Tap seconds=0.3
        home-visitor          MenuCube tap=Balloon
        missions              MenuCube tap=Btn_Mission
        missions-regular      MenuCube tap=Btn_Mission,Tab_1
        missions-limited      MenuCube tap=Btn_Mission,Tab_2
        presents              MenuCube tap=Btn_Present
        presents-opened       MenuCube tap=Btn_Present,Tab_1
        present-letter        MenuCube tap=Btn_Present,Present
        presents-taken        MenuCube tap=Btn_Present,Btn_All seconds=3
        friends-news          MenuCube tap=Btn_Friend
        friends-older         MenuCube tap=Btn_Friend finger=380,300>380,1300>
        friends-battle        MenuCube tap=Btn_Friend,Btn_Battle
        friends-stickers      MenuCube tap=Btn_Friend,Btn_Chat
        friends-items         MenuCube tap=Btn_Friend,Btn_Item
        friends-item          Menu_RequestPop
        friends-list          MenuCube tap=Btn_Friend,Tab_1
        friends-menu          MenuCube tap=Btn_Friend,Tab_1,Btn_Menu
        friends-parting       MenuCube tap=Btn_Friend,Tab_1,Btn_Menu,Entries/FRIEND_POP
        friends-waiting       MenuCube tap=Btn_Friend,Tab_1,Lists/Tab_3
        friends-stranger      MenuCube tap=Btn_Friend,Tab_1,Lists/Tab_3,Btn_Who
        friends-search        MenuCube tap=Btn_Friend,Tab_2
        friends-invite        MenuCube tap=Btn_Friend,Tab_3
        high-five             MenuCube later=8
        high-five-coins       MenuCube later=8 tap=Btn_Go seconds=4
        capsule               MenuCube tap=Capsules/
        matching              MenuCube tap=Btn_Arena seconds=2
        matching-found        MenuCube tap=Btn_Arena meet=1
        matching-team         MenuCube tap=Btn_Multi seconds=2
        matching-team-found   MenuCube tap=Btn_Multi meet=3
        competitions          MenuCube jump=Pop:Tournament
        competitions-terms    MenuCube jump=Pop:Tournament tap=Btn_Info
        competitions-result   MenuCube later=24 jump=Pop:Tournament seconds=4
        competitions-host     MenuCube later=24 jump=Pop:Tournament tap=Btn_Collect,Tap seconds=2
        competitions-soon     MenuCube later=24 jump=Pop:Tournament tap=Btn_Collect,Tap,StartTime/More,Secret/More,Btn_Create,Btn_Yes
        competitions-code     Menu_PasswordInputPopup
        competitions-find     MenuCube later=24 jump=Pop:Tournament tap=Btn_Collect,Tap,Tab_Find
        competitions-filter   MenuCube later=24 jump=Pop:Tournament tap=Btn_Collect,Tap,Tab_Find,Btn_Filter
        battle-records        MenuCube jump=Pop:Replay
        review                Menu_ReviewWindow
        reward-limit          Menu_RewardRestWindow
        episode               MenuCube face=STORY tap=Episode_2/Body/Plate
        episode-next          MenuCube face=STORY tap=Episode_3/Body/Plate
        type-chart            MenuCube face=STORY tap=Episode_2/Body/Plate,Btn_Kinds
        episode-crossover     MenuCube jump=Pop:EpisodeWindow_NX5
        story-speech          Battle story=1-1 until=MAIN seconds=4
        story-page            Scenario episode=1-1 tap=nextBtn,nextBtn seconds=6
        lesson-welcome        MenuCube beginner=START seconds=3
        lesson-growth         MenuCube beginner=STEPUP seconds=3
        friends-none          MenuCube beginner=END jump=Pop:FriendWindow seconds=3
        hint                  MenuCube beginner=END jump=Pop:Option seconds=3
        lesson-king           Battle lesson=1 until=MAIN seconds=2
        lesson-card           Battle lesson=2 until=MAIN seconds=2
        battle-opening        Battle seconds=2.5
        battle-cards          Battle until=MAIN seconds=4
        battle-field          Battle until=MAIN crowd=30 play=auto seconds=8
        battle-tap            Battle kings=0.5,1 seconds=4 finger=618,360>
        battle-king           Battle play=auto left=140 kings=0.15,1 seconds=2
        battle-pause          Battle until=MAIN tap=Btn_End
        battle-stamps         Battle until=MAIN type=ARENA tap=Btn_Chat
        battle-watching       Battle type=ARENA watch=20 until=MAIN seconds=3 tap=Btn_Back
        battle-replay         Battle play=auto type=ARENA replay=20 until=MAIN seconds=9
        battle-last           Battle crowd=0 left=29 seconds=1
        battle-victory        Battle play=auto kings=1,0 until=RESULT_DEMO seconds=2
        battle-result         Battle play=auto kings=1,0 until=RESULT_WAIT
        battle-defeat         Battle play=auto kings=0,1 until=RESULT_WAIT
        battle-chance         Battle chance=1 seconds=3.3
        battle-chance-team    Battle chance=2 seconds=3.3
        battle-chance-won     Battle chance=2 play=auto kings=1,1,0 until=RESULT_WAIT tap=ScreenTap seconds=4
        battle-chance-lost    Battle chance=1 play=auto kings=0,1 until=RESULT_WAIT tap=ScreenTap seconds=4
        battle-arena-rewards  MenuCube tap=Btn_Arena,ScreenTap fight=Btn_Arena left=155 kings=1,0 until=RESULT_WAIT seconds=5
        battle-new-friends    Battle_ResultFollowWindow over=MenuCube tap=Ask
        battle-rewards        Battle_ResultRewardWindow over=MenuCube seconds=4
        developer             MenuCube developer tap=Developer
        developer-battle      Battle until=MAIN developer tap=Developer
        sandbox               Battle sandbox units=10,41,25,49 seconds=2.5
        sandbox-unit          Battle sandbox tap=More
        unit-setting          UnitSetting
        system-setting        SystemSetting
        scenario-check        ScenarioCheck tap=Tab_1
        scenario-check-own    ScenarioCheck tap=Tab_2
        unit-test             UnitTest finger=600,1000>
        unit-debug            UnitDebug
        fairground-soon       MenuCube later=818 jump=Pop:SpecialWindow
        event-battle-over     MenuCube later=820 jump=Pop:LimitedEventBattle seconds=1
        season-place          MenuCube later=120 jump=Pop:RankingResult seconds=5
        """;

    /// <summary>Visits the stops whose name starts with one of the given prefixes; all if there are none.</summary>
    /// <param name="look">Called with a stop's name and the world that shows it.</param>
    /// <returns>Errors, texts that don't fit and, after a whole tour, windows that it missed.</returns>
    public static IReadOnlyList<string> Run(eLanguage language, IReadOnlyCollection<string> wanted, Action<string, World>? look = null)
    {
        using var faults = new ScreenFaults();
        using var game = new OfflineGame();
        game.Start(language);
        foreach (var line in Stops.Split('\n').Select(l => l.Split(' ', StringSplitOptions.RemoveEmptyEntries)))
        {
            if (wanted.Count > 0 && !wanted.Any(name => line[0].StartsWith(name, StringComparison.Ordinal)))
            {
                continue;
            }

            faults.Stop = line[0];
            var preview = new Preview(game, new DevOptions(line[2..]));
            try
            {
                preview.Show(line[1]);
                faults.Look(game.World);
                look?.Invoke(line[0], game.World);
            }
            catch (TimeoutException error)
            {
                // The next stops would time out, too.
                faults.Add(error.Message);
                return faults.List;
            }
            catch (Exception error)
            {
                faults.Add(error.ToString());
            }

            preview.Restore();
            game.Clear();
        }

        if (wanted.Count == 0)
        {
            faults.AddUnseenWindows();
        }

        return faults.List;
    }
}
