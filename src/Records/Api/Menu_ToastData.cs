namespace Quillmoor.Records;

/// <summary>A short notification that the server attaches to any answer.</summary>
public sealed class Menu_ToastData
{
    /// <summary>The screen that the notification's button opens.</summary>
    public int m_Command;

    public string m_Message = "";

    /// <summary>The time until which the notification may be shown.</summary>
    public string m_Datetime = "";

    public bool m_IsEnableGoButton = true;
}
