namespace Quillmoor.Records;

public sealed class M_SKILL_DATA_DICT() : MasterDict<SkillType, M_SKILL_DATA>("Setting/M_SKILL_DATA", "m_SkillID", logMisses: true)
{
    public static M_SKILL_DATA_DICT Instance { get; } = new();

    protected override bool Prepare(M_SKILL_DATA row, out SkillType key)
    {
        row.Setup();
        key = row.m_SkillID;
        return MemberName<SkillType>.TryFind(row.m_SkillName, out _);
    }
}
