using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;
using static Quillmoor.Records.NewsFlag;

namespace Quillmoor.Game;

/// <summary>
/// Shows the player's values and badges in the home's header. Their places are found by tag, so the layout can show a value anywhere and
/// more than once.
/// </summary>
public sealed class HomeHeader : Component
{
    private const int GainOfIcon = 10;
    private const int MostIcons = 10;

    public Menu_StarRecovery m_StarRecavery;

    /// <summary>Shown when there is news from friends.</summary>
    public Node m_HeaderBatch_Social;

    public Menu_EmblemContent m_EmblemContent;

    private readonly Dictionary<string, Node[]> _findTagDict = [];

    /// <summary>Whether there is news of at least one of these kinds.</summary>
    public static bool IsNews(params ReadOnlySpan<int> bits)
    {
        foreach (var bit in bits)
        {
            if (AppManager.UserData.IsNewsFlag(bit))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Redraws the header and badges.</summary>
    public void UpdateUserInfo()
    {
        var user = AppManager.UserData;
        var rank = user.m_T_ARENA_RANK;
        var isRewardWaiting = rank.m_RankingRewardFlag != 0;
        var hasPlace = rank.m_ProvisionalRankings > 0
            && !isRewardWaiting
            && rank.m_RankID >= T_ARENA_RANK.FirstRankedID
            && user.GetHaveItemNum(ITEM_ID.ARENA_POINT) > 0;
        m_StarRecavery.Setup();
        m_EmblemContent.SetupNoResponse(user.m_T_USER_PROFILE);
        UpdateUserRank(rank.GetKnownRankID());
        TagFind_SetText("PLAYER_NAME", AppManager.GameData.PlayerName);
        TagFind_SetText("PLAYER_RANKING", hasPlace ? Text(rank.m_ProvisionalRankings) : "---");
        TagFind_SetText("ITEM_NUM_ARENA_POINT", Text(user.GetHaveItemNum(ITEM_ID.ARENA_POINT)));
        TagFind_SetText("ITEM_NUM_STAR", Text(user.GetHaveItemNum(ITEM_ID.STAR)));
        TagFind_SetText("ITEM_NUM_COIN", Text(user.GetCoin()));
        TagFind_SetText("ITEM_NUM_ENERGY", Text(user.GetEnergy()));
        TagFind_SetText("ITEM_NUM_ENERGY_PAY", Text(user.GetEnergyPay()));
        TagFind_SetText("ITEM_NUM_ENERGY_FREE", Text(user.GetEnergyFree()));
        TagFind_ItemBoost("ITEM_BOOST_COIN", ITEM_ID.BOOST_COIN);
        UpdateMenuBatch();
    }

    public void UpdateMenuBatch()
    {
        var user = AppManager.UserData;
        var isFree = !user.m_T_USER_PROFILE.IsInTutorial;
        TagFind_SetActive("BATCH_LOGIN_BONUS", IsNews(NEWS_FLAG_LOGIN_BONUS, NEWS_FLAG_LOGIN_PROMOTION, NEWS_FLAG_LOGIN_START_DASH));
        TagFind_SetActive("BATCH_INFORMATION", IsNews(NEWS_FLAG_INFOMATION));
        TagFind_SetActive(
            "BATCH_SHOP", isFree && IsNews(NEWS_FLAG_SHOP_ENERGY, NEWS_FLAG_SHOP_SPECIAL, NEWS_FLAG_SHOP_COIN, NEWS_FLAG_SHOP_EXCHANGE_ITEM));
        TagFind_SetActive("BATCH_SHOP_ENERGY", IsNews(NEWS_FLAG_SHOP_ENERGY));
        TagFind_SetActive("BATCH_SHOP_SPECIAL", IsNews(NEWS_FLAG_SHOP_SPECIAL));
        TagFind_SetActive("BATCH_SHOP_COIN", IsNews(NEWS_FLAG_SHOP_COIN));
        TagFind_SetActive("BATCH_SHOP_EXCHANGE", IsNews(NEWS_FLAG_SHOP_EXCHANGE_ITEM));
        TagFind_SetActive("BATCH_BATTLE", isFree && AppPlayerPrefs.Data.m_SpecialBatch);
        TagFind_SetActive("BATCH_SPECIAL", isFree && AppPlayerPrefs.Data.m_SpecialBatch);
        TagFind_SetActive("BATCH_MISSION", isFree && IsNews(NEWS_FLAG_QUEST));
        TagFind_SetActive("BATCH_PRESENT", isFree && IsNews(NEWS_FLAG_PRESENT));
        TagFind_SetActive("BATCH_TEAM", isFree && IsNews(NEWS_FLAG_TEAM));
        var friends = user.m_FRIEND_INFO;
        m_HeaderBatch_Social.Active =
            isFree && (Scene_MenuCube.ToastFriend || (friends.m_NumPending > 0 && !friends.IsFriendMax));
    }

    public int TagFind_SetText(string tag, string text)
    {
        foreach (var node in TagFind(tag))
        {
            node.Get<Label>().Text = text;
        }

        return TagFind(tag).Length;
    }

    public int TagFind_SetImage(string tag, Sprite sprite)
    {
        foreach (var node in TagFind(tag))
        {
            node.Get<Picture>().Sprite = sprite;
        }

        return TagFind(tag).Length;
    }

    public int TagFind_ItemBoost(string tag, int itemId)
    {
        foreach (var node in TagFind(tag))
        {
            node.Get<Menu_ItemBoostContent>().Setup(itemId);
        }

        return TagFind(tag).Length;
    }

    /// <summary>Shows or hides the children of the tagged nodes.</summary>
    public int TagFind_SetActive(string tag, bool on)
    {
        foreach (var child in TagFind(tag).SelectMany(node => node.Children))
        {
            child.Active = on;
        }

        return TagFind(tag).Length;
    }

    /// <summary>The first visible child of the tagged nodes.</summary>
    public Node? TagFind_GetActive(string tag) => TagFind(tag).Select(node => node.Children[0]).FirstOrDefault(child => child.ActiveInTree);

    /// <summary>Lets icons for a battle's gains fly to their counters.</summary>
    public void ShowGains(int coins, int stars, int points)
    {
        Menu_IconFly.Burst(ITEM_ID.COIN, default, TagFind("ITEM_NUM_COIN")[0].Position, CountIcons(coins));
        Menu_IconFly.Burst(ITEM_ID.STAR, default, m_StarRecavery.Node.Position, stars);
        Menu_IconFly.Burst(ITEM_ID.ARENA_POINT, default, TagFind("ITEM_NUM_ARENA_POINT")[0].Position, CountIcons(points));
    }

    private static int CountIcons(int gain) => Math.Min((gain + GainOfIcon - 1) / GainOfIcon, MostIcons);

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

    private void UpdateUserRank(int rank) =>
        TagFind_SetImage("PLAYER_RANK", AppManager.Resource.GetResAtlasSpr(eAtlas.ARENA_RANK, rank));

    /// <summary>Cached, because the header is redrawn after every server response.</summary>
    private Node[] TagFind(string tag)
    {
        if (!_findTagDict.TryGetValue(tag, out var nodes))
        {
            nodes = _findTagDict[tag] = [.. Node.SelfAndBelow().Where(node => node.Tag == tag)];
        }

        return nodes;
    }
}
