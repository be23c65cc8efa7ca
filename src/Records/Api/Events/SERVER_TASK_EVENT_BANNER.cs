namespace Quillmoor.Records;

/// <summary>The banners of the home screen.</summary>
public sealed class SERVER_TASK_EVENT_BANNER() : AnswerTask("EventBanner")
{
    public List<M_EVENT_BANNER_PLUS> m_M_EVENT_BANNER_PLUS = [];

    public bool RequestData() => Request();
}
