namespace Quillmoor.Records;

/// <summary>Badges, as bit numbers in the player's news flags.</summary>
public static class NewsFlag
{
    public const int NEWS_FLAG_INFOMATION = 0;
    public const int NEWS_FLAG_LOGIN_BONUS = 1;
    public const int NEWS_FLAG_LOGIN_PROMOTION = 2;

    /// <summary>A unit can be upgraded.</summary>
    public const int NEWS_FLAG_TEAM = 3;

    public const int NEWS_FLAG_HIGH_TOUCH_POP = 7;
    public const int NEWS_FLAG_QUEST = 8;
    public const int NEWS_FLAG_PRESENT = 9;
    public const int NEWS_FLAG_RANKING = 10;
    public const int NEWS_FLAG_SHOP_ENERGY = 16;
    public const int NEWS_FLAG_SHOP_COIN = 17;
    public const int NEWS_FLAG_SHOP_EXCHANGE_ITEM = 21;
    public const int NEWS_FLAG_SHOP_SPECIAL = 24;
    public const int NEWS_FLAG_LOGIN_START_DASH = 28;
}
