namespace Quillmoor.Records;

/// <summary>A switch that the server sets.</summary>
public sealed class CMS_SYSTEM
{
    public int m_SystemId;

    /// <summary>Above 0 = on.</summary>
    public int m_SystemStatus;
}
