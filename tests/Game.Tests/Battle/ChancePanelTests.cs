using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>What a chance battle announces before it begins, and what it brings.</summary>
public sealed class ChancePanelTests : OfflineGameTests
{
    [Theory]
    [InlineData("face_bigger.png", true)]
    [InlineData("lost_bigger.png", false)]
    public void A_linked_accounts_picture_replaces_the_unit_of_its_owner(string file, bool isThere)
    {
        var folder = Directory.CreateDirectory(Path.Combine(Folders.Home, "replays")).FullName;
        File.WriteAllBytes(Path.Combine(folder, "face_400x400.png"), PictureFile.EncodePng(new Texture(40, 40, new byte[40 * 40 * 4])));
        OpenHome();
        var panel = Event_Chance_Bounus.Create(AppManager.GetPopupNode, new M_CHANCE_SYSTEM { m_ChanceType = M_CHANCE_SYSTEM.eType.BONUS_VS });
        panel.SetHuman(new BattleSeat
        {
            Name = "Hugo", EmblemID = AppConfig.TWITTER_EMBLEM_ID, PictureURL = $"https://{Deployment.Current.SocialService.PictureHost}/replays/{file}",
            Units = [AppManager.GameData.MakeUnitInfo(1)],
        });
        panel.PlayStart();
        Until(() => !panel.m_Portrait.Node.Get<Image_DownloderToMaterial>().Enabled);
        Run(0.5);
        Assert.Equal((isThere, !isThere), (panel.m_Portrait.Enabled, panel.m_Enemy.Enabled));
    }

    [Theory]
    [InlineData(new[] { 1, 3, 5, 45, 25 }, 45)]
    [InlineData(new[] { 1, 3, 5 }, 1)]
    public void An_opponent_appears_as_the_first_card_or_without_any_as_the_king(int[] units, int shown)
    {
        OpenHome();
        var panel = Event_Chance_Bounus.Create(AppManager.GetPopupNode, new M_CHANCE_SYSTEM { m_ChanceType = M_CHANCE_SYSTEM.eType.BONUS_VS });
        panel.SetHuman(new BattleSeat { Units = [.. units.Select(AppManager.GameData.MakeUnitInfo)] });
        Assert.Equal(AppManager.Resource.LoadUnitPict(shown, 0), panel.m_Enemy.Sprite);
    }

    [Theory]
    [InlineData(GameData.eBattleResult.WIN)]
    [InlineData(GameData.eBattleResult.LOSE)]
    public void The_prize_is_hidden_by_other_windows_and_reappears_after(GameData.eBattleResult result)
    {
        OpenHome();
        var panel = Event_Chance_Bounus.Create(AppManager.GetPopupNode, new M_CHANCE_SYSTEM { m_ChanceType = M_CHANCE_SYSTEM.eType.BONUS_VS });
        panel.PlayResult(result, isPaid: true, [], () => { });
        Until(panel.IsWait);
        Assert.Equal(1, Opacity());

        panel.TapResult();
        panel.SetWait(true);
        Run(0.1);
        Assert.Equal(0, Opacity());

        panel.SetWait(false);
        Run(0.1);
        Assert.Equal(1, Opacity());

        float Opacity() => panel.Node.FindDeep("Title").GetOrAdd<Group>().Opacity;
    }

    [Fact]
    public void A_prize_tapped_away_early_comes_back_complete()
    {
        OpenHome();
        var panel = Event_Chance_Bounus.Create(AppManager.GetPopupNode, new M_CHANCE_SYSTEM { m_ChanceType = M_CHANCE_SYSTEM.eType.BONUS_VS });
        panel.PlayResult(GameData.eBattleResult.WIN, isPaid: true, [], () => { });
        Run(0.2);
        panel.TapResult();
        Until(panel.IsWait);
        Run(0.1);
        panel.SetWait(false);
        Run(0.1);
        Assert.Equal(1, panel.Node.FindDeep("Share").LocalScale.X);
    }

    [Theory]
    [InlineData(true, "800")]
    [InlineData(false, "0")]
    public void A_victory_without_a_reward_shows_none(bool isPaid, string prize)
    {
        OpenHome();
        var chance = new M_CHANCE_SYSTEM
        {
            m_ChanceType = M_CHANCE_SYSTEM.eType.BONUS_VS,
            m_WinTypeArray = [eApplyType.ITEM], m_WinIDArray = [ITEM_ID.COIN], m_WinNumArray = [800],
        };
        var panel = Event_Chance_Bounus.Create(AppManager.GetPopupNode, chance);
        panel.PlayResult(GameData.eBattleResult.WIN, isPaid, [], () => { });
        Assert.Equal(prize, panel.m_Prize.m_Text_Reward.Text);
    }

    /// <summary>The hunt is complete with the unit of this battle, unless one more is missing.</summary>
    [Theory]
    [InlineData("[1,10]", 1)]
    [InlineData("[1,10,17]", 0)]
    public void A_victory_stamps_the_hunted_unit_and_says_whether_it_was_the_last(string hunted, int end)
    {
        OpenHome();
        AppManager.UserData.m_T_UNIT = [AppManager.UserData.FindHaveUnitID(1)];
        var chance = new CHANCE_DATA { m_M_CHANCE_SYSTEM = new M_CHANCE_SYSTEM { m_ChanceData = hunted } };
        Assert.Null(Event_Chance_Hunting.Create(AppManager.GetPopupNode, chance));

        chance.m_ChanceDataFrom = "[10]";
        var panel = Event_Chance_Hunting.Create(AppManager.GetPopupNode, chance);
        panel.PlayStart();
        Run(1);
        Assert.Equal([3, 2], panel.m_UnitAnimator.Take(2).Select(unit => unit.GetInt("state")));

        panel.PlayResult(GameData.eBattleResult.WIN);
        var all = panel.Node.Get<Animator>();
        Until(() => all.GetBool("check"));
        Assert.Equal(end, all.GetInt("end"));
    }
}
