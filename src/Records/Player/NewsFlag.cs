namespace Quillmoor.Records;

/// <summary>Badges, as bit numbers in the player's news flags.</summary>
public static class NewsFlag
{
    public const int Information = 0;
    public const int LoginBonus = 1;
    public const int Campaign = 2;

    /// <summary>A unit can be upgraded.</summary>
    public const int Growth = 3;

    public const int HighTouch = 7;
    public const int Mission = 8;
    public const int Present = 9;
    public const int Ranking = 10;
    public const int ShopEnergy = 16;
    public const int ShopCoin = 17;
    public const int ShopExchange = 21;
    public const int ShopSpecial = 24;
    public const int StartDash = 28;
}
