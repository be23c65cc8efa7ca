namespace Quillmoor.Records;

/// <summary>Accounts by their numbers: the low ones belong to the players that the computer plays.</summary>
public static class AccountID
{
    public const int FirstPerson = 10001;
}
