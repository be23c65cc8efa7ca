namespace Quillmoor.Server;

/// <summary>The result of a friendship request; clients have a text for each number.</summary>
public enum eFriendState
{
    DONE = 0,
    OWN_LIST_FULL = 1,
    OTHER_LIST_FULL = 2,
    IMPOSSIBLE = 3
}
