namespace Quillmoor.Records;

/// <summary>The keys of request parameters.</summary>
public static class AppConfigParam
{
    public const string API_SWITCH = "api";
    public const string VIEWER_ID = "vid";
    public const string SSID = "ssid";
    public const string PACKAGE = "pk";
    public const string USER_ID = "uid";
    public const string CNET_ID = "cid";
    public const string SOCIAL_ID = "sid";
    public const string OS_TYPE = "os";
    public const string BD_TYPE = "build";
    public const string BUNDLE_ID = "bid";
    public const string VERSION = "ver";
    public const string MODE = "mod";
    public const string TYPE = "tp";
    public const string ID = "id";
    public const string BTL_OWNER = "bowner";
    public const string BTL_ROOM = "broom";
    public const string BTL_TEAM = "bteam";
    public const string BTL_DECK = "bdeck";
    public const string BTL_CHAPTER = "bchap";
    public const string BTL_EPISODE = "bepis";
    public const string BTL_RANK = "brank";
    public const string BTL_SLOT = "bslot";
    public const string BTL_RESLUT = "bres";
    public const string BTL_STAR = "bstar";
    public const string BTL_MVP = "bmvp";
    public const string PAGE_NUM = "pg";
    public const string NUM = "num";
    public const string BTL_OPPID = "beid";
    public const string BTL_FOLLOW = "bflw";
    public const string BTL_DESERTERS = "bleft";
    public const string BTL_LOG = "blog";
    public const string BTL_LOG_ZIP = "blzp";
    public const string BTL_SCORE = "bscr";
    public const string BTL_REPLAY_VER = "replay_ver";
    public const string BTL_REPLAY_DATA = "replay_data";
    public const string SNS_URL = "sns_url";
    public const string SNS_TWITTER_ID = "sns_twitter_id";
    public const string CMP_START_TIME = "cmp_start_time";
    public const string CMP_DURING = "cmp_during";
    public const string CMP_PLAYER_NUM = "cmp_player_num";
    public const string CMP_TOTAL = "cmp_total";

    /// <summary>Identifies a request; retries send the same value.</summary>
    public const string REQUEST_CALL = "requestCall";

    public const string LAST_UPDATE = "lastUpdate";
}
