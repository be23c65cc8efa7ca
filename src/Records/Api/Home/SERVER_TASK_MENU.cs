namespace Quillmoor.Records;

/// <summary>Queries or claims the bonus that grows over time.</summary>
public sealed class SERVER_TASK_MENU() : PlayerTask("LoginBonus")
{
    private const string Take = "TimeBonus";

    /// <summary>Called with the bonus and whether it was just claimed; set while the home screen is shown.</summary>
    public static Action<GIFT_DATA, bool>? TimeBonusArrived { get; set; }

    public List<GIFT_DATA> m_TimeBonusList = [];
    public List<M_REWARD_APPLY> m_RewardList = [];

    public bool RequestTimeBonusList() => Request("TimeList");

    public bool RequestTimeBonusGet() => Request(Take);

    public override void ResponseJson(string json, T_USER_DATA player)
    {
        m_TimeBonusList = [];
        m_RewardList = [];
        base.ResponseJson(json, player);
        if (m_TimeBonusList.Count > 0)
        {
            TimeBonusArrived?.Invoke(m_TimeBonusList[0], GetParam()[AppConfigParam.MODE] == Take);
        }
    }

    private bool Request(string mode)
    {
        SetParam(AppConfigParam.MODE, mode);
        return Request();
    }
}
