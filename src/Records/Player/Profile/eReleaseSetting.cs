namespace Quillmoor.Records;

/// <summary>Who may follow a link to a player's account elsewhere.</summary>
public enum eReleaseSetting
{
    All = 0,
    Friend = 1,
    Close = 2
}
