namespace Quillmoor.Game;

/// <summary>The login bonus sheet of a campaign.</summary>
public sealed class Menu_CampaignBonusWindow : Menu_LoginBonusCommon
{
    protected override string BannerName => "login_campaign_{0:D4}_XX";
}
