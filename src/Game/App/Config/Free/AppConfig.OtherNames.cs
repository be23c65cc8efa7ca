namespace Quillmoor.Game;

/// <content>Names of more bundles, and the bits of <see cref="Records.BannerPlaces"/>.</content>
public static partial class AppConfig
{
    public const string ASSET_BUNDLE_SETTING = "setting";
    public const string ASSET_BUNDLE_STAGE = "stage";
    public const string ASSET_BUNDLE_EVENT = "event";
    public const string ASSET_BUNDLE_LOGIN_BONUS = "loginbonus";

    public const int EVENT_BANNER_VIEW_BIT_EVENT = 0;
    public const int EVENT_BANNER_VIEW_BIT_BATTLE_MENU = 1;
    public const int EVENT_BANNER_VIEW_BIT_TEAM_MENU = 2;
}
