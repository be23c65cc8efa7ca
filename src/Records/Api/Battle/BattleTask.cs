namespace Quillmoor.Records;

/// <summary>Reports one battle to the server.</summary>
public abstract class BattleTask : AnswerTask
{
    protected BattleTask(string mode, int userID, eBattleType type, string roomName) : base("Battle", mode)
    {
        SetParam(AppConfigParam.USER_ID, userID);
        SetParam(AppConfigParam.ID, (int)type);
        SetParam(AppConfigParam.BTL_ROOM, roomName);
    }

    public bool Request_Story(int chapter, int episode, int deckSlot)
    {
        SetParam(AppConfigParam.BTL_CHAPTER, chapter);
        SetParam(AppConfigParam.BTL_EPISODE, episode);
        SetParam(AppConfigParam.BTL_SLOT, deckSlot);
        return Request();
    }
}
