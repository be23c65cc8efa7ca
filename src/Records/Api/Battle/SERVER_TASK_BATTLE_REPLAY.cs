namespace Quillmoor.Records;

/// <summary>Counts a view of a replay.</summary>
public sealed class SERVER_TASK_BATTLE_REPLAY() : AppServerTask("BattleReplay")
{
    public bool Request(long logID)
    {
        SetParam(AppConfigParam.ID, logID);
        SetThrowing();
        return Request();
    }
}
