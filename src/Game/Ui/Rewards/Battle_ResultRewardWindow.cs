using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Shows the player's rewards one after another, and presents new units in between. A tap speeds it up; after the end, a tap closes it.
/// </summary>
public partial class Battle_ResultRewardWindow : Battle_ResultBaseWindow
{
    private const float Pause = 0.2f;
    private const float PauseAroundUnits = 1.2f;

    public Label m_LogoText;

    /// <summary>Child k contains the places for k rewards; the last child serves all larger numbers.</summary>
    public Node m_ItemNode;

    /// <summary>The parent of windows that open while the list is shown.</summary>
    public Node m_PopupNode;

    public Node m_ContentTemplate;

    /// <summary>Says that there were more rewards than fit.</summary>
    public Node m_TextOver;

    public Picture m_TapImage;

    private Node _listNode;
    private float _delayWait;
    private bool _isTap;
    private bool _rewardEnd;
    private eRewardStep _rewardStep;
    private int _rewardCount;
    private int _rewardMax;
    private List<M_REWARD_APPLY> _rewardList;
    private IUnitReveal? _popUnit;
    private Battle_ResultRewardContent? _lastContent;

    private enum eRewardStep
    {
        BEGIN = 0,
        NEXT = 1,
        REVEAL = 2,
        REVEAL_TAP = 3,
        REVEAL_OUT = 4,
        UNIT = 5,
    }

    /// <summary>Whether the player has closed the list.</summary>
    public bool IsTapEnd { get; private set; }

    private bool IsLastSettled => !_lastContent.IsAlive() || _lastContent.IsNext;

    private IEnumerable<Battle_ResultRewardContent> Entries =>
        _listNode.IsAlive() ? _listNode.AllBelow<Battle_ResultRewardContent>() : [];

    public void SetupAll(List<M_REWARD_APPLY> rewards, string logo)
    {
        SetupWindow(logo);
        SetupList(rewards);
        IsTapEnd = false;
    }

    public void SetupWindow(string logo)
    {
        m_LogoText.Text = M_MESSAGE_MULTI_DICT.GetText(logo);
        m_TextOver.Active = false;
        m_ContentTemplate.Active = false;
    }

    public void SetupList(List<M_REWARD_APPLY> rewards)
    {
        // Windows opened from now on belong to the list, not to the screen below it.
        World.FindFirst<IScenePopups>()?.SetPopupNode(m_PopupNode);
        _rewardList = RewardOrder.Arrange(rewards);
        _rewardCount = 0;
        _rewardEnd = _rewardList.Count == 0;
        _rewardStep = eRewardStep.BEGIN;
        if (_rewardEnd)
        {
            return;
        }

        _listNode = m_ItemNode.Children[Math.Min(_rewardList.Count, m_ItemNode.Children.Count - 1)];
        _rewardMax = Math.Min(_rewardList.Count, _listNode.Children.Count);
        if (_rewardMax < _rewardList.Count)
        {
            m_TextOver.Active = true;
            m_TextOver.Find<Animator>()?.SetBool("in", true);
        }
    }

    /// <summary>A tap anywhere.</summary>
    public void ClickOk()
    {
        if (IsFade())
        {
            return;
        }

        if (_rewardEnd)
        {
            if (IsLastSettled)
            {
                EndClose();
            }
        }
        else if (!_isTap)
        {
            Hurry();
        }
    }

    public void EndClose()
    {
        if (IsTapEnd)
        {
            return;
        }

        _rewardEnd = true;
        IsTapEnd = true;
        foreach (var entry in Entries)
        {
            entry.Out(1);
        }

        World.FindFirst<IScenePopups>()?.LeavePopupNode(m_PopupNode);
        ClickClose();
        AppManager.Audio.PlaySE(eResSE.SE_WIN_CLOSE);
    }

    protected override void OnStep()
    {
        base.OnStep();
        var items = m_ItemNode.Get<Group>();
        items.Opacity = Group.Opacity;
        if (!IsFade() && _rewardList is not null && !_rewardEnd)
        {
            SetupContentList();
        }

        // A new unit covers the icons but lets taps through to the list: the icons must not open explanations in front of it.
        items.TakesTaps = _popUnit is null || !_popUnit.Node.IsAlive();
    }

    private void Hurry()
    {
        switch (_rewardStep)
        {
            case eRewardStep.NEXT or eRewardStep.UNIT:
                _isTap = true;
                foreach (var entry in Entries)
                {
                    entry.Tap(true);
                }

                break;
            case eRewardStep.REVEAL when _popUnit?.Node.IsAlive() == true:
                _popUnit.SetAnimSkip();
                _rewardStep = eRewardStep.REVEAL_TAP;
                break;
            case eRewardStep.REVEAL_TAP:
                if (_popUnit?.Node.IsAlive() == true)
                {
                    _popUnit.SetAnimOut();
                }

                _rewardStep = eRewardStep.REVEAL_OUT;
                break;
        }
    }
}
