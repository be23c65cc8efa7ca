namespace Quillmoor.Records;

public sealed class M_UNIT_ANIM_DICT() : MasterDict<int, M_UNIT_ANIM>("Setting/M_UNIT_ANIM", "m_UnitID")
{
    public static M_UNIT_ANIM_DICT Instance { get; } = new();

    /// <summary>Variants of a unit share its row.</summary>
    public override M_UNIT_ANIM? Find(int unitID) => base.Find(M_UNIT_PARAM.GetOriginUnitID(unitID));

    protected override bool Prepare(M_UNIT_ANIM row, out int key)
    {
        key = row.m_UnitID;
        return true;
    }
}
