namespace Quillmoor.Records;

public enum FeatureType
{
    NONE = 0,
    SHORT_RANGE = 1,
    LONG_RANGE = 2,
    DEFENSE = 3,
    FLOATING = 4,
    PARTY = 5,
    TOWER = 6,
    ITEM = 7,
    NUM = 8
}
