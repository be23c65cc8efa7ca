namespace Quillmoor.Records;

/// <summary>A switch set by the server.</summary>
public sealed class CMS_SYSTEM
{
    public int m_SystemId;

    /// <summary>Above 0 = on.</summary>
    public int m_SystemStatus;
}
