namespace Quillmoor.Records;

/// <summary>An operation of the skill object. Skill rows name it without the prefix "SkillExec".</summary>
public sealed class FuncInfo
{
    public string name = "";

    /// <summary>The operation to run; <see cref="SkillExec.None"/> when the row names an unknown one.</summary>
    public SkillExec Exec { get; private set; }

    public void Bind()
    {
        Exec = MemberName<SkillExec>.TryFind(name, out var exec) ? exec : SkillExec.None;
        if (Exec == SkillExec.None)
        {
            RecordContext.LogError("Not Defined func :SkillExec" + name);
        }
    }
}
