namespace Quillmoor.Records;

/// <summary>Keeps the session alive while the player is idle.</summary>
public sealed class APP_NET_CHECK_TASK : AppServerTask
{
    public APP_NET_CHECK_TASK() : base("LoadUser")
    {
        SetParam(AppConfigParam.MODE, "Check");
        m_MaskOn = false;
    }
}
