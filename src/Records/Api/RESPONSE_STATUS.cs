namespace Quillmoor.Records;

/// <summary>The status block that heads every answer of the server.</summary>
public sealed class RESPONSE_STATUS
{
    /// <summary>Nothing was done, because things have changed since the player looked. The data hold the player's whole state.</summary>
    public const int NotNow = 103;

    public int statusCode;
    public string DateTime = "";
    public string dispMessage = "";
    public int DEBUG_MODE;
    public int CASH_CTRL_VER;
    public int CASH_CTRL_SRC;
    public int TIME_MAGIC;
    public Menu_ToastData[] ToastDataList = [];
}
