namespace Quillmoor.Server;

public enum eCounter
{
    SHOP = 0,
    LOTTERY = 1,
    GIFT = 2,
    MISSION = 3,
    CHANCE_BATTLE = 4,
    WATCHED_BATTLE = 5,
    DAYS_PACK = 6,
    DONATION = 7,
    CROSSOVER_WIN = 8
}
