namespace Quillmoor.Records;

/// <summary>A skill that another one brings about.</summary>
public sealed class LinkSkillInfo
{
    public string name = "";
    public SkillType m_SkillID;
}
