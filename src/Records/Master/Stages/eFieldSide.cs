namespace Quillmoor.Records;

/// <summary>The two sides of a battlefield.</summary>
public enum eFieldSide
{
    FRONT = 0,
    BACK = 1,
    NUM = 2
}
