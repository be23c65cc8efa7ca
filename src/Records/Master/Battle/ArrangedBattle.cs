namespace Quillmoor.Records;

/// <summary>A numbered opponent outside the story.</summary>
public abstract class ArrangedBattle : OpponentLayout
{
    public int No;

    /// <summary>How fast the computer player gains action power.</summary>
    public float CostSpeed = 1.0f;

    [Unread] public int BaseLV;

    /// <summary>Units on the field at the start of the battle.</summary>
    public UnitInfo[] START_UNIT = [];
}
