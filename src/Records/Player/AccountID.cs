namespace Quillmoor.Records;

/// <summary>Account numbers: the low ones belong to computer players.</summary>
public static class AccountID
{
    public const int FirstPerson = 10001;
}
