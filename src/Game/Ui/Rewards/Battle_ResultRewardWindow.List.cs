using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>The progress of the list from reward to reward.</content>
public partial class Battle_ResultRewardWindow
{
    /// <summary>Whether a window lies over this one, such as the page of a unit in the list.</summary>
    private bool IsCovered
    {
        get
        {
            var popups = AppManager.GetPopupNode;
            var above = Node.IsWithin(popups) ? Node.Parent!.Children.Skip(Node.ChildIndex + 1) : popups.Children;
            return above.Any(node => node.Find<Menu_PopupWindowBase>() is { } window and not Menu_MessagePopup && window.IsAlive());
        }
    }

    private void SetupContentList()
    {
        switch (_rewardStep)
        {
            case eRewardStep.BEGIN:
                World.FindFirst<IScenePopups>()?.RefreshAll();
                _rewardStep = eRewardStep.NEXT;
                break;
            case eRewardStep.NEXT when !IsCovered:
                _delayWait = _isTap ? -1 : _delayWait - Time.Delta;
                if (_delayWait < 0)
                {
                    ShowNext(_rewardList[_rewardCount]);
                }

                break;
            case eRewardStep.REVEAL when _popUnit is null || !_popUnit.Node.IsAlive() || _popUnit.IsAnimLoop:
                _rewardStep = eRewardStep.REVEAL_TAP;
                break;
            case eRewardStep.REVEAL_OUT:
                if (_popUnit is null || !_popUnit.Node.IsAlive())
                {
                    PlaceUnit();
                }
                else if (_popUnit.IsAnimOut)
                {
                    _popUnit.Node.Destroy();
                }

                break;
            case eRewardStep.UNIT when IsLastSettled:
                _rewardStep = eRewardStep.NEXT;
                break;
        }
    }

    private void ShowNext(M_REWARD_APPLY reward)
    {
        if (!reward.IsUnit)
        {
            SetupContentCreate();
        }
        else if (reward.IsUnit_New && !_isTap && PopupUnit(reward))
        {
            _rewardStep = eRewardStep.REVEAL;
        }
        else
        {
            PlaceUnit();
        }
    }

    private bool PopupUnit(M_REWARD_APPLY reward)
    {
        // The list continues even while the player reads an explanation.
        AppManager.GetHelpWindow.Get<HelpWindow>().CloseWindow();
        _popUnit = ScreenCalls.RevealUnit?.Invoke(AppManager.GetPopupNode, reward);
        return _popUnit is not null;
    }

    private void PlaceUnit()
    {
        SetupContentCreate();
        _delayWait = 0;
        _rewardStep = eRewardStep.UNIT;
    }

    private void SetupContentCreate()
    {
        var reward = _rewardList[_rewardCount];
        var node = m_ContentTemplate.Copy(_listNode.Children[_rewardCount]);
        node.LocalPosition = Vector3.Zero;
        node.Active = true;
        _lastContent = node.Get<Battle_ResultRewardContent>();
        _lastContent.Setup(reward, 0, 1, dataFlag: true, isEnableHelp: true);
        _lastContent.Tap(_isTap);
        _lastContent.SetTapImage(m_TapImage);
        _rewardCount++;
        _rewardEnd = _rewardCount >= _rewardMax;
        _delayWait = _rewardEnd ? 0
            : reward.IsUnit_New || _rewardList[_rewardCount].IsUnit_New ? PauseAroundUnits
            : Pause;
    }
}
