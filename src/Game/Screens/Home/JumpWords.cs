namespace Quillmoor.Game;

/// <summary>The words after a jump's name: "Pop:ProfileUnit:12:0" has the words 12 and 0.</summary>
public sealed record JumpWords(IReadOnlyList<string> All)
{
    public int Count => All.Count;

    /// <param name="without">Returned when the word is missing or not a number.</param>
    public int Number(int at, int without) => Util.IntTryParseDef(All.ElementAtOrDefault(at), without);
}
