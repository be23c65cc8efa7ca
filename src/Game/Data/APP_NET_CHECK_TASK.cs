using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Tells the server that the player is still here.</summary>
public sealed class APP_NET_CHECK_TASK : AppServerTask
{
    public APP_NET_CHECK_TASK()
        : base("LoadUser")
    {
        SetParam(AppConfigParam.MODE, "Check");
        m_MaskOn = false;
    }
}
