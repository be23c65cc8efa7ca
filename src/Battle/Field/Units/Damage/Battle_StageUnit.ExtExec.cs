using Quillmoor.Records;

namespace Quillmoor.Battle;

public sealed partial class Battle_StageUnit
{
    /// <summary>Runs what a command asked for when the unit was created. The name comes from a peer: only known operations run.</summary>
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
