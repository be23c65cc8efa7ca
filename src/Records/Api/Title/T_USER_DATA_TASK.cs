namespace Quillmoor.Records;

/// <summary>A call whose answer is laid over the player's state.</summary>
public sealed class T_USER_DATA_TASK(T_USER_DATA userData, string api) : AppServerTask(api)
{
    public override void ResponseJson(string json) => userData.ResponseJson(json);
}
