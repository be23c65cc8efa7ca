namespace Quillmoor.Records;

/// <summary>Ids of items with a meaning in the game's rules.</summary>
public static class ITEM_ID
{
    public const int MONEAY = 1;
    public const int GACHA = 2;
    public const int ARENA_POINT = 10;
    public const int COIN = 30;
    public const int STAR = 40;

    /// <summary>The sum of paid and free energy; never stored.</summary>
    public const int ENERGY = 100;

    public const int ENERGY_PAY = 110;

    /// <summary>The stored amount of paid energy.</summary>
    public const int ENERGY_PAY_NOW = 111;

    public const int ENERGY_FREE = 120;
    public const int EXCHANGE_ITEM = 201;
    public const int EXCHANGE_TICKET = 300;
    public const int HUNT_TICKET = 302;
    public const int QUICK_TICKET = 303;

    /// <summary>Represents a unit in a reward.</summary>
    public const int UNIT_DNA = 500;

    public const int KING_CHIP = 10000;
    public const int CHIP_RANGE_START = 10000;
    public const int CHIP_RANGE_END = 29999;
    public const int CLASS_UP = 30000;
    public const int BOOST_STORY = 40010;
    public const int BOOST_COIN = 40011;
    public const int BOOST_STAR = 40012;
    public const int OMAKE_CAPSULE = 50000;
    public const int EVENT_CAPSULE = 50200;
    public const int TREASURE_CAPSULE = 50100;
    public const int EVENT_BATTLE_CAPSULE = 50200;

    /// <summary>Its row contains the daily limit of battle rewards and the price of a reset.</summary>
    public const int REWARD_RESET = 90000;
}
