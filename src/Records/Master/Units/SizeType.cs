namespace Quillmoor.Records;

public enum SizeType
{
    NORMAL = 0,
    SMALL = 1,
    BIG = 2
}
