namespace Quillmoor.Records;

/// <summary>The very first call: asks whether to use other hosts.</summary>
public sealed class SERVER_TASK_BOOT : AnswerTask
{
    public CMS_REDIRECT m_RedirectData = new();
    public CMS_SYSTEM m_System = new();

    public SERVER_TASK_BOOT() : base("Boot", "RedirectCheck")
    {
        SetParam(AppConfigParam.BUNDLE_ID, VersionManager.Date);
        SetParam(AppConfigParam.VERSION, VersionManager.Sum);
        SetParam(AppConfigParam.OS_TYPE, 1);
        SetParam(AppConfigParam.BD_TYPE, 1);
    }
}
