namespace Quillmoor.Records;

/// <summary>Sends the log of a battle.</summary>
public sealed class SERVER_TASK_BATTLE_LOG : AppServerTask
{
    public SERVER_TASK_BATTLE_LOG(string log) : base("Battle")
    {
        IsOptional = true;
        m_MaskOn = false;
        SetParam(AppConfigParam.MODE, "Log");
        logUtils.SetBattleLog(this, log);
    }
}
