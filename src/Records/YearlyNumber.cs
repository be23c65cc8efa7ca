namespace Quillmoor.Records;

/// <summary>
/// Numbers of yearly events. Each repetition gets a higher number, so that players start again and are told about it; its pictures and
/// rules are those of the first year.
/// </summary>
public static class YearlyNumber
{
    /// <summary>Numbers of the first year are below it. The digits from the sixth on are flags.</summary>
    private const int Step = 1000;

    private const int Marks = 100_000;

    /// <param name="years">0 for the first year.</param>
    public static int After(int first, int years) => first + (years * Step);

    public static int First(int number) => (number / Marks * Marks) + (number % Step);
}
