namespace Quillmoor.Records;

public sealed class M_EVENT_DURN_DICT() : MasterDict<int, M_EVENT_DURN>("Setting/M_EVENT_DURN", "MatchData No", logMisses: true)
{
    public static M_EVENT_DURN_DICT Instance { get; } = new();

    protected override bool Prepare(M_EVENT_DURN row, out int key)
    {
        key = row.No;
        return true;
    }
}
