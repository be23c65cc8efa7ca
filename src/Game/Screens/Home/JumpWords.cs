namespace Quillmoor.Game;

/// <summary>What a jump says behind its name: "Pop:ProfileUnit:12:0" has the words 12 and 0.</summary>
public sealed record JumpWords(IReadOnlyList<string> All)
{
    public int Count => All.Count;

    /// <param name="without">Stands for a word that is missing or is no number.</param>
    public int Number(int at, int without) => Util.IntTryParseDef(All.ElementAtOrDefault(at), without);
}
