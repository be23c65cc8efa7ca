namespace Quillmoor.Records;

public enum PersonalityType
{
    NONE = 0,
    GOOGLOCKING = 1,
    SEXY = 2
}
