namespace Quillmoor.Records;

/// <summary>Reports that a battle never began, though its start was reported: the others didn't come.</summary>
public sealed class SERVER_TASK_BATTLE_CALL_OFF : BattleTask
{
    public SERVER_TASK_BATTLE_CALL_OFF(int userID, eBattleType type, string roomName) : base("CallOff", userID, type, roomName)
    {
        IsOptional = true;
        m_MaskOn = false;
    }
}
