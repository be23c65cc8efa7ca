namespace Quillmoor.Records;

/// <summary>The opponent in a battle against the computer.</summary>
public abstract partial class OpponentLayout
{
    public int StageID;

    /// <summary>Level of the computer player.</summary>
    public float AILV = 0.1f;

    public UnitInfo KING = new();

    /// <summary>Not in the battle when its level is 0, like <see cref="GUARD"/>.</summary>
    public UnitInfo HEALER = new();

    public UnitInfo GUARD = new();
    public BossInfo[] BOSS = [];

    /// <summary>Deck of the computer player.</summary>
    public UnitInfo[] UNIT = [];

    public ComputerTraits GetTraits() => new(AILV);

    protected static FeatureType FeatureOf(int unitID) => M_UNIT_PARAM_DICT.Instance.Find(unitID)?.m_Feature ?? FeatureType.NONE;
}
