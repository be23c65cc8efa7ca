namespace Quillmoor.Records;

/// <summary>A call whose answer also contains the changes to the player.</summary>
public abstract class PlayerTask(string api, string? mode = null) : AnswerTask(api, mode)
{
    public override void ResponseJson(string json, T_USER_DATA player)
    {
        ResponseJson(json);
        player.ResponseJson(json);
    }
}
