namespace Quillmoor.Records;

/// <summary>The banners of the battle menu.</summary>
public sealed class SERVER_TASK_MENU_BATTLE_EVENT_BANNER() : AnswerTask("EventBanner")
{
    public List<M_EVENT_BANNER_PLUS> m_M_EVENT_BANNER_PLUS = [];
    public List<M_EVENT_BANNER> m_M_EVENT_BANNER_LIST = [];
    public M_EVENT_BANNER m_M_EVENT_BANNER = new();

    public bool RequestCheck() => Request();
}
