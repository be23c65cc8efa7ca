namespace Quillmoor.Records;

/// <summary>A short notice that the server hands along with any answer.</summary>
public sealed class Menu_ToastData
{
    /// <summary>What the notice's button opens.</summary>
    public int m_Command;

    public string m_Message = "";

    /// <summary>Until when the notice may be shown.</summary>
    public string m_Datetime = "";

    public bool m_IsEnableGoButton = true;
}
