using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The two banners that open a battle: the opponents, and the call to begin.</summary>
public static class BattleBanners
{
    private const int LowestRank = 1;
    private const int UnitRange = 100000;

    public static Node Make_UI_battle_call(Scene_Battle scene)
    {
        var call = Scene_Battle.Open("UI_battle_call", scene.m_Node_UI);
        call.Part<Sprite_Change>("battle_start").ChangeIndex(ChancePattern(scene.Plan) ?? scene.Plan.BattleType switch
        {
            eBattleType.STORY when scene.Plan.Bosses.Length > 0 => 3,
            eBattleType.ARENA => 0,
            eBattleType.FREE_MULTI or eBattleType.FRIEND_MULTI or eBattleType.FRIEND_SINGLE => 1,
            eBattleType.STORY => 2,
            _ => 5,
        });
        call.Active = false;
        return call;
    }

    /// <summary>Animation pattern of the call.</summary>
    public static int CallPattern(BattlePlan plan) => ChancePattern(plan) ?? plan.BattleType switch
    {
        eBattleType.STORY when plan.Bosses.Length > 0 => BossPattern(plan),
        eBattleType.ARENA => 0,
        eBattleType.FRIEND_SINGLE => 1,
        eBattleType.FREE_MULTI or eBattleType.FRIEND_MULTI => 3,
        eBattleType.STORY => 4,
        _ => 5,
    };

    /// <summary>Lies below the panel of a chance battle, which comes first.</summary>
    public static Node Make_UI_battle_start(Scene_Battle scene)
    {
        var type = scene.Plan.BattleType;
        var banner = Scene_Battle.Open("UI_battle_start", scene.m_Node_Chat);
        banner.Get<Animator>().SetInt("pattern", BannerPattern(scene.Plan));
        banner.Part<Label>("battle_condition_plate/condition_name").Text = Condition(type) ?? "";
        banner.Part<Label>("battle_stage_plate/stage_name").Text = M_STAGE_LIST.Instance.FindID(scene.Plan.StageID)?.GetName() ?? "";
        for (var side = 1; side <= 2; side++)
        {
            var plate = banner.Part(string.Create(CultureInfo.InvariantCulture, $"battle_vs_player_{side}"));
            var contestPoints = side == 1 ? scene.Plan.Start?.m_BattlePoint : scene.Plan.Start?.m_OppBattlePoint;
            PlayerPlates.Show(plate, side, scene, seat => Points(type, seat, contestPoints));
            ShowKing(plate.Part("king"), scene, side);
        }

        ShowBosses(banner.Part("mask_root"), scene.Plan.TagMatch is null ? scene.Plan.Bosses : []);
        if (scene.Plan is { BattleType: eBattleType.STORY, Bosses: [var boss, ..] })
        {
            // It is shown in place of the king.
            banner.Part<Label>("battle_vs_player_2/player2_name").Text = M_UNIT_PARAM_DICT.Instance.Get(boss.ID).GetName();
        }

        BannerCards.ShowHelpers(banner, scene);
        if (scene.Context.HasPartners)
        {
            BannerCards.ShowPartnersDeck(banner, scene);
        }

        return banner;
    }

    private static void ShowKing(Node picture, Scene_Battle scene, int side)
    {
        var team = side == 1 ? scene.m_DefTeam : scene.m_DefTeam.GetOpponentTeam();
        picture.Get<Picture>().Sprite = AppManager.Resource.LoadUnitPict(scene.Plan.KingOf(team.GetTeamLeader()), 0);
    }

    /// <summary>Bosses of one kind share one image in the middle; two different ones are shown side by side.</summary>
    private static void ShowBosses(Node root, BossInfo[] bosses)
    {
        string[] places = bosses.Length == 0 ? [] : IsOneKind(bosses) ? ["img_boss_00"] : ["img_boss_01", "img_boss_02"];
        for (var i = 0; i < places.Length; i++)
        {
            var picture = root.Part(places[i]);
            picture.Active = true;
            picture.Get<Picture>().Sprite = AppManager.Resource.LoadUnitPict(bosses[i].ID % UnitRange, 0);
        }
    }

    private static int? ChancePattern(BattlePlan plan) => !plan.AnnouncesChance ? null : plan.Chance.IsTeam ? 7 : 6;

    private static int BannerPattern(BattlePlan plan) => ChancePattern(plan) ?? plan.BattleType switch
    {
        eBattleType.ARENA or eBattleType.FRIEND_SINGLE => 0,
        eBattleType.FREE_MULTI or eBattleType.FRIEND_MULTI => 3,
        eBattleType.STORY when plan.Bosses.Length > 0 => BossPattern(plan),
        eBattleType.STORY or eBattleType.LIMITED_EVENT => 4,
        _ => 5,
    };

    private static int BossPattern(BattlePlan plan) => IsOneKind(plan.Bosses) ? 1 : 2;

    private static bool IsOneKind(BossInfo[] bosses) => Array.TrueForAll(bosses, boss => boss.ID == bosses[0].ID);

    private static string? Condition(eBattleType type) => type switch
    {
        eBattleType.STORY or eBattleType.EVENT_DURN => M_MESSAGE_MULTI_DICT.GetText("mesBattle_Condition_Story"),
        eBattleType.TUTORIAL => M_MESSAGE_MULTI_DICT.GetText("mesBattle_Condition_Tutorial"),
        eBattleType.PRACTICE => M_MESSAGE_MULTI_DICT.GetText("mesBattle_Condition_Practice"),
        _ => M_BATTLE_RULE_LIST.Instance.FindType(type)?.GetRule(),
    };

    /// <summary>Beginners don't know about points yet.</summary>
    /// <param name="contestPoints">Only known to the players themselves.</param>
    private static string Points(eBattleType type, BattleSeat seat, int? contestPoints) => type switch
    {
        _ when AppManager.UserData.m_T_ARENA_RANK.m_RankID == LowestRank => "",
        eBattleType.TOURNAMENT or eBattleType.LIMITED_EVENT => contestPoints is { } points ? Text(points) : "",
        eBattleType.ARENA or eBattleType.FRIEND_SINGLE => Text(seat.WinPoint),
        _ => "",
    };

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
