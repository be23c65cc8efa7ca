using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The constants of a build, and the servers it uses.</summary>
public static partial class AppConfig
{
    public const eOsType cOsType = eOsType.AND;
    public const eBuildType cBuildType = eBuildType.RELEASE;
    public const int cRoomVersionStep = 10000;

    public const int TWITTER_EMBLEM_ID = M_EMBLEM.ProfilePicture;

    public const string ASSET_BUNDLE_EMBLEM = "emblem";
    public const string ASSET_BUNDLE_UNIT = "unit";
    public const string ASSET_BUNDLE_UNIT_HIGH = "unit_high";
    public const string ASSET_BUNDLE_UNIT_LOW = "unit_low";
    public const string ASSET_BUNDLE_EFFECT = "effect";
    public const string ASSET_BUNDLE_ITEM = "item";
    public const string ASSET_BUNDLE_SCENARIO_NX5 = "scenario_nx5";
    public const string ASSET_BUNDLE_SCENARIO_QM = "scenario_qm";
    public const string ASSET_BUNDLE_STAMP = "stamp";
    public const string ASSET_BUNDLE_SOUND = "sound";
    public const string ASSET_BUNDLE_PRODUCT = "product";

    // Bits of the profile's status flags.
    public const int STATUS_FLAG_DEVELOPER_CHECK = 0;
    public const int STATUS_FLAG_SP_USER = 1;

    public const string APP_CUSTOM_SCHEME = DynamicLink.Scheme;
    public const string DYNAMIC_LINKS_INVITE = DynamicLink.Invite;
    public const string DYNAMIC_LINKS_TOURNAMENT = DynamicLink.Tournament;
    public const string DYNAMIC_LINKS_EVENT = DynamicLink.Event;

    public const int NG_WORD_SUCCESS = 0;

    public const string ANALYTICS_EVENT_ITEM_BUY = "item_buy";
    public const string ANALYTICS_EVENT_ITEM_USE = "item_use";
    public const string ANALYTICS_EVENT_LEVEL_UP = "level_up";
    public const string ANALYTICS_EVENT_SKILL_UP = "skill_up";
    public const string ANALYTICS_EVENT_CLASS_UP = "class_up";
    public const string ANALYTICS_EVENT_GACHA_LOT = "gacha_lot";
    public const string ANALYTICS_EVENT_TWITTER_POST = "twitter_post";
    public const string ANALYTICS_EVENT_TUTORIAL_BEGIN = "tutorial_begin";
    public const string ANALYTICS_EVENT_TUTORIAL_SKIP = "tutorial_skip";
    public const string ANALYTICS_EVENT_TUTORIAL_CLEAR = "tutorial_complete";
    public const string ANALYTICS_EVENT_TUTORIAL_STEP = "tutorial_step";
    public const string ANALYTICS_EVENT_CHARACTER_USE = "character_use";
    public const string ANALYTICS_EVENT_CHARACTER_GET = "character_get";
    public const string ANALYTICS_EVENT_CHARACTER_USE_STORY = "character_use_story";
    public const string ANALYTICS_EVENT_CHANCEBATTLE_CREATE = "chancebattle_create";
    public const string ANALYTICS_EVENT_CHANCEBATTLE_END = "chancebattle_end";
    public const string ANALYTICS_EVENT_SIGNUP = "sign_up";

    /// <summary>The current server environment; a redirect at boot may change it.</summary>
    public static eServerType cServerType { get; set; } = eServerType.PROD;

    public static string cKeywardHost { get; private set; } = "";

    public static string cKeywardResource { get; private set; } = "";

    public static string cKeywardReplay { get; private set; } = "";

    public static string cServerHost => Address(cKeywardHost);

    public static string cServerResource => Address(cKeywardResource);

    public static string cServerReplay => Address(cKeywardReplay);

    /// <summary>Whether all files come from a server on the player's own machine.</summary>
    public static bool IsOwnServer => Uri.TryCreate(cServerResource, UriKind.Absolute, out var address) && address.IsLoopback;

    public static string OverwriteServerHost
    {
        set => cKeywardHost = value;
    }

    public static string OverwriteResource
    {
        set => cKeywardResource = value;
    }

    public static string OverwriteReplay
    {
        set => cKeywardReplay = value;
    }

    /// <summary>Prevents clients of different environments from meeting.</summary>
    public static int cRoomVersionOfs => cRoomVersionStep * ((int)cServerType + 10);

    public static string cPlayerPrefsDir => $"{cServerType}_{cBuildType}_{cOsType}";

    public static string ASSET_BUNDLE_UNIT_SWITCH =>
        AppPlayerPrefs.Data.m_Option_UnitBandle ? ASSET_BUNDLE_UNIT_HIGH : ASSET_BUNDLE_UNIT_LOW;

    /// <summary>Daily number of arena battles with rewards; 0 for no limit.</summary>
    public static int BATTLE_REWARD_LIMIT => M_ITEM_DICT.Instance.Find(ITEM_ID.REWARD_RESET)?.m_TypeValue ?? 0;

    public static int BATTLE_REWARD_RESET => M_ITEM_DICT.Instance.Get(ITEM_ID.REWARD_RESET).m_Request_Num;

    /// <summary>Whether towers are released.</summary>
    public static bool IsFeatureType_TOWER_AddTime() => AppDateTime.HasOpened("mesCbt_UnitType_Add_Time");

    /// <summary>There is one folder of replays per day; a room's name starts with its date.</summary>
    public static string GetReplayFileName(string roomName) => $"{cServerReplay}{roomName[..Math.Min(8, roomName.Length)]}/{roomName}.rep";

    internal static void UseDeployment(Deployment deployment)
    {
        cKeywardHost = deployment.ApiHost;
        cKeywardResource = deployment.ContentHost + "/qmgame-prod";
        cKeywardReplay = deployment.ReplayHost + "/prod-qmgame-replay";
    }

    private static string Address(string hostAndPath) => $"https://{hostAndPath}/";
}
