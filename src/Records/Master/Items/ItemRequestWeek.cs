namespace Quillmoor.Records;

/// <summary>
/// The days on which friends can be asked for an item. Its kind is the last digit of its id: 0 is available every day, others on some.
/// </summary>
public static class ItemRequestWeek
{
    /// <summary>The special kind of each day, from Sunday; 0 = none.</summary>
    private static readonly int[] SpecialKinds = [2, 0, 0, 1, 0, 1, 2];

    public static int GetExWeekItemRequest() => SpecialKinds[(int)AppDateTime.GetDaily().DayOfWeek];

    public static bool CheckWeekItemRequest(int itemID) => itemID % 10 is var kind && (kind == 0 || kind == GetExWeekItemRequest());
}
