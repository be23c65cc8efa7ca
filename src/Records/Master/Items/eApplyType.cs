namespace Quillmoor.Records;

/// <summary>The type of something that is granted or paid; it determines the meaning of the id.</summary>
public enum eApplyType
{
    NONE = 0,
    ITEM = 10,
    UNIT = 20,
    UNIT_CLASS = 21,
    EMBLEM = 30,

    /// <summary>A set of rewards.</summary>
    GROUP_SET = 100,

    /// <summary>One reward drawn from a group.</summary>
    GROUP_RANDOM = 200
}
