namespace Quillmoor.Records;

public sealed class M_TAG_MATCH_DATA_DICT() : MasterDict<int, M_TAG_MATCH_DATA>("Setting/M_TAG_MATCH_DATA", "MatchData No", logMisses: true)
{
    public static M_TAG_MATCH_DATA_DICT Instance { get; } = new();

    protected override bool Prepare(M_TAG_MATCH_DATA row, out int key)
    {
        key = row.No;
        return true;
    }
}
