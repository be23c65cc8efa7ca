using Quillmoor.Records;

namespace Quillmoor.Battle;

public sealed partial class Battle_StageUnit
{
    /// <summary>
    /// Runs the operation requested by the command that created the unit. The name comes from another client, so only known operations run.
    /// </summary>
    public void ExtExec(EXT_CREATE_INFO info)
    {
        if (info is { m_FuncName: "ExtItemDamageDownExec", m_Param.Length: >= 2 })
        {
            SetItemAttackDownTime(info.m_Param[0], info.m_Param[1]);
        }
        else
        {
            RecordContext.Log($"Not Defined func :{info.m_FuncName}");
        }
    }
}
