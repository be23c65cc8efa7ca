namespace Quillmoor.Records;

/// <summary>Period of a limit on purchases or receipts.</summary>
public enum eBlockType
{
    NONE = 0,
    INDEFINITE = 1,
    PERIOD_DAY = 2,
    PERIOD_WEEK = 3,
    PERIOD_MONTH = 4
}
