namespace Quillmoor.Server;

/// <summary>Results of the check, with the numbers that clients expect.</summary>
public enum eNameCheck
{
    SUCCESS = 0,
    NULL = 1,
    BLANK = 2,
    LIMIT = 3,
    HIT = 4
}
