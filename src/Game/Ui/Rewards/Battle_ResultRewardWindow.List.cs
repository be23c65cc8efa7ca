using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>The list as it goes on from reward to reward.</content>
public partial class Battle_ResultRewardWindow
{
    private void SetupContentList()
    {
        switch (m_RewardStep)
        {
            case eRewardStep.BEGIN:
                World.FindFirst<IScenePopups>()?.RefreshAll();
                m_RewardStep = eRewardStep.NEXT;
                break;
            case eRewardStep.NEXT:
                m_DelayWait = m_IsTap ? -1 : m_DelayWait - Time.Delta;
                if (m_DelayWait < 0)
                {
                    ShowNext(m_RewardList[m_RewardCount]);
                }

                break;
            case eRewardStep.REVEAL when !m_PopUnit.Node.IsAlive() || m_PopUnit.IsAnimLoop:
                m_RewardStep = eRewardStep.REVEAL_TAP;
                break;
            case eRewardStep.REVEAL_OUT:
                if (!m_PopUnit.Node.IsAlive())
                {
                    PlaceUnit();
                }
                else if (m_PopUnit.IsAnimOut)
                {
                    m_PopUnit.Node.Destroy();
                }

                break;
            case eRewardStep.UNIT when IsLastSettled:
                m_RewardStep = eRewardStep.NEXT;
                break;
        }
    }

    private void ShowNext(M_REWARD_APPLY reward)
    {
        if (!reward.IsUnit)
        {
            SetupContentCreate();
        }
        else if (reward.IsUnit_New && !m_IsTap && PopupUnit(reward))
        {
            m_RewardStep = eRewardStep.REVEAL;
        }
        else
        {
            PlaceUnit();
        }
    }

    private bool PopupUnit(M_REWARD_APPLY reward)
    {
        // The list goes on by itself while the player reads about an icon.
        AppManager.GetHelpWindow.Get<HelpWindow>().CloseWindow();
        m_PopUnit = ScreenCalls.RevealUnit?.Invoke(AppManager.GetPopupNode, reward);
        return m_PopUnit is not null;
    }

    private void PlaceUnit()
    {
        SetupContentCreate();
        m_DelayWait = 0;
        m_RewardStep = eRewardStep.UNIT;
    }

    private void SetupContentCreate()
    {
        var reward = m_RewardList[m_RewardCount];
        var node = m_ContentTemplate.Copy(m_ListNode.Children[m_RewardCount]);
        node.LocalPosition = Vector3.Zero;
        node.Active = true;
        m_LastContent = node.Get<Battle_ResultRewardContent>();
        m_LastContent.Setup(reward, 0, 1, dataFlag: true, isEnableHelp: true);
        m_LastContent.Tap(m_IsTap);
        m_LastContent.SetTapImage(m_TapImage);
        m_RewardCount++;
        m_RewardEnd = m_RewardCount >= m_RewardMax;
        m_DelayWait = m_RewardEnd ? 0
            : reward.IsUnit_New || m_RewardList[m_RewardCount].IsUnit_New ? PauseAroundUnits
            : Pause;
    }
}
