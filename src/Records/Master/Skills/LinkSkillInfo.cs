namespace Quillmoor.Records;

/// <summary>A skill triggered by another one.</summary>
public sealed class LinkSkillInfo
{
    public string name = "";
    public SkillType m_SkillID;
}
