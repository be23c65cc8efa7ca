namespace Quillmoor.Records;

/// <summary>The opponent of a crossover event's battle.</summary>
public sealed class M_EVENT_DURN : ArrangedBattle
{
    public M_EVENT_DURN()
    {
        StageID = 1;
    }
}
