namespace Quillmoor.Records;

public enum ITEM_TYPE
{
    NORMAL = 0,
    BOOST = 1,
    CAPSULE = 2,
    RECOVERY = 3,
    DAYSPACK = 4,
    GIFTPACK = 5
}
