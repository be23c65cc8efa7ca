namespace Quillmoor.Records;

/// <summary>
/// Numbers of what comes again every year. Each time has a higher one, so that players begin anew and see that there is something new; its
/// pictures and rules are those of the first time.
/// </summary>
public static class YearlyNumber
{
    /// <summary>Numbers of the first time stay below it. The digits from the sixth on are marks.</summary>
    private const int Step = 1000;

    private const int Marks = 100_000;

    /// <param name="years">0 for the first time.</param>
    public static int After(int first, int years) => first + (years * Step);

    public static int First(int number) => (number / Marks * Marks) + (number % Step);
}
