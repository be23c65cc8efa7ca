namespace Quillmoor.Records;

/// <summary>The status block at the start of every answer.</summary>
public sealed class RESPONSE_STATUS
{
    /// <summary>The call was rejected, because the player's view was outdated. The data contain the player's whole state.</summary>
    public const int NotNow = 103;

    public int statusCode;
    public string DateTime = "";
    public string dispMessage = "";
    public int DEBUG_MODE;
    public int CASH_CTRL_VER;

    /// <summary>
    /// The date of the server's version, for a client of this game that has just started. Others would take it for a newer version of theirs.
    /// </summary>
    public int CASH_CTRL_SRC;

    /// <summary>The server's <see cref="VersionManager.Sum"/>.</summary>
    public int CASH_CTRL_SUM = VersionManager.Sum;

    public int TIME_MAGIC;
    public Menu_ToastData[] ToastDataList = [];
}
