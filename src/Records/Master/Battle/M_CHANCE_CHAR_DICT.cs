namespace Quillmoor.Records;

public sealed class M_CHANCE_CHAR_DICT() : MasterDict<int, M_CHANCE_CHAR>("Setting/M_CHANCE_CHAR", "m_UnitID", logMisses: true)
{
    public static M_CHANCE_CHAR_DICT Instance { get; } = new();

    /// <summary>Variants of a unit share its row.</summary>
    public override M_CHANCE_CHAR? Find(int unitID) => base.Find(M_UNIT_PARAM.GetOriginUnitID(unitID));

    protected override bool Prepare(M_CHANCE_CHAR row, out int key)
    {
        key = row.m_UnitID;
        return true;
    }
}
