namespace Quillmoor.Server;

/// <summary>The numbers that clients know as results of the check.</summary>
public enum eNameCheck
{
    SUCCESS = 0,
    NULL = 1,
    BLANK = 2,
    LIMIT = 3,
    HIT = 4
}
