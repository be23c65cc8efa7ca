namespace Quillmoor.Records;

/// <summary>Stores a replay, without waiting for the answer.</summary>
public sealed class SERVER_TASK_BATTLE_REPLAY_SAVE : AppServerTask
{
    public SERVER_TASK_BATTLE_REPLAY_SAVE(string roomName, string replay) : base("Battle")
    {
        SetParam(AppConfigParam.MODE, "Replay");
        SetParam(AppConfigParam.BTL_ROOM, roomName);
        SetParam(AppConfigParam.BTL_REPLAY_VER, VersionManager.Battle);
        SetParam(AppConfigParam.BTL_REPLAY_DATA, replay);
        SetThrowing();
    }
}
