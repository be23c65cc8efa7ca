namespace Quillmoor.Records;

/// <summary>Claims the day's login bonuses.</summary>
public sealed class SERVER_TASK_LOGIN() : PlayerTask("LoginBonus", "LoginList")
{
    public List<GIFT_DATA> m_LoginBonusList = [];
    public List<GIFT_DATA> m_CampaignBonusList = [];
    public List<GIFT_DATA> m_StartDashBonusList = [];
    public List<string> m_LoginBonusPeriod = [];
    public List<M_GIFT_REWARD_LIST> m_LoginBonusReward = [];
    public List<M_GIFT_REWARD_LIST> m_CampaignBonusReward = [];
    public List<M_GIFT_REWARD_LIST> m_StartDashBonusReward = [];
}
