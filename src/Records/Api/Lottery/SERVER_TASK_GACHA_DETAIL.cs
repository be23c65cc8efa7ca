namespace Quillmoor.Records;

/// <summary>Reports that the player has viewed a lottery.</summary>
public sealed class SERVER_TASK_GACHA_DETAIL() : AppServerTask("Gacha")
{
    public bool RequestID(int gachaID)
    {
        SetParam(AppConfigParam.MODE, "Detail");
        SetParam(AppConfigParam.ID, gachaID);
        return Request();
    }
}
