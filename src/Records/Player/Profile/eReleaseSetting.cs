namespace Quillmoor.Records;

/// <summary>Who can see the link to a player's account at another service.</summary>
public enum eReleaseSetting
{
    All = 0,
    Friend = 1,
    Close = 2
}
