namespace Quillmoor.Records;

/// <summary>An opponent with a number of its own, outside the story.</summary>
public abstract class ArrangedBattle : OpponentLayout
{
    public int No;

    /// <summary>How fast the computer player gains action power.</summary>
    public float CostSpeed = 1.0f;

    [Unread] public int BaseLV;

    /// <summary>Units that stand on the field when the battle starts.</summary>
    public UnitInfo[] START_UNIT = [];
}
