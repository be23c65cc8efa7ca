namespace Quillmoor.Records;

/// <summary>The answer that carries one table alone.</summary>
internal sealed class TableAnswer<TRow>
{
    public List<TRow> TABLE_LIST = [];

    public static List<TRow> Read(string json) => JsonOverlay.Read<TableAnswer<TRow>>(json).TABLE_LIST;
}
