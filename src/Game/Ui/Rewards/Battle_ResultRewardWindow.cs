using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Shows what the player gained, one thing after another. New units are presented in between. A tap hurries, the next one after the end
/// closes.
/// </summary>
public partial class Battle_ResultRewardWindow : Battle_ResultBaseWindow
{
    private const float Pause = 0.2f;
    private const float PauseAroundUnits = 1.2f;

    public Label m_LogoText;

    /// <summary>Child k holds the places for k rewards; the last one serves all larger numbers.</summary>
    public Node m_ItemNode;

    /// <summary>Where windows open while the list shows.</summary>
    public Node m_PopupNode;

    public Node m_ContentTemplate;

    /// <summary>Tells that there was more than there is room for.</summary>
    public Node m_TextOver;

    public Picture m_TapImage;

    private Node m_ListNode;
    private Node m_BackNode;
    private float m_DelayWait;
    private bool m_IsTap;
    private bool m_RewardEnd;
    private eRewardStep m_RewardStep;
    private int m_RewardCount;
    private int m_RewardMax;
    private List<M_REWARD_APPLY> m_RewardList;
    private IUnitReveal m_PopUnit;
    private Battle_ResultRewardContent m_LastContent;

    private enum eRewardStep
    {
        BEGIN = 0,
        NEXT = 1,
        REVEAL = 2,
        REVEAL_TAP = 3,
        REVEAL_OUT = 4,
        UNIT = 5,
    }

    /// <summary>The player has closed the list.</summary>
    public bool IsTapEnd { get; private set; }

    private bool IsLastSettled => !m_LastContent.IsAlive() || m_LastContent.IsNext;

    private IEnumerable<Battle_ResultRewardContent> Entries =>
        m_ListNode.IsAlive() ? m_ListNode.AllBelow<Battle_ResultRewardContent>() : [];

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
        if (World.FindFirst<IScenePopups>() is { } scene && !m_BackNode.IsAlive())
        {
            // What opens from here on belongs to the list, not to the screen below it.
            m_BackNode = scene.GetPopupNode();
            scene.SetPopupNode(m_PopupNode);
        }

        m_RewardList = RewardOrder.Arrange(rewards);
        m_RewardCount = 0;
        m_RewardEnd = m_RewardList.Count == 0;
        m_RewardStep = eRewardStep.BEGIN;
        if (m_RewardEnd)
        {
            return;
        }

        m_ListNode = m_ItemNode.Children[Math.Min(m_RewardList.Count, m_ItemNode.Children.Count - 1)];
        m_RewardMax = Math.Min(m_RewardList.Count, m_ListNode.Children.Count);
        if (m_RewardMax < m_RewardList.Count)
        {
            m_TextOver.Active = true;
            m_TextOver.Get<Animator>()?.SetBool("in", true);
        }
    }

    /// <summary>A tap anywhere.</summary>
    public void ClickOk()
    {
        if (IsFade())
        {
            return;
        }

        if (m_RewardEnd)
        {
            if (IsLastSettled)
            {
                EndClose();
            }
        }
        else if (!m_IsTap)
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

        m_RewardEnd = true;
        IsTapEnd = true;
        foreach (var entry in Entries)
        {
            entry.Out(1);
        }

        GiveBackPopups();
        ClickClose();
        AppManager.Audio.PlaySE(eResSE.SE_WIN_CLOSE);
    }

    protected override void OnStep()
    {
        base.OnStep();
        var items = m_ItemNode.Get<Group>();
        items.Opacity = Group.Opacity;
        if (!IsFade() && m_RewardList is not null && !m_RewardEnd)
        {
            SetupContentList();
        }

        // A new unit covers the icons but leaves taps to the list: they must not explain themselves in front of it.
        items.TakesTaps = m_PopUnit is null || !m_PopUnit.Node.IsAlive();
    }

    protected override void OnDestroy()
    {
        GiveBackPopups();
        base.OnDestroy();
    }

    private void GiveBackPopups()
    {
        if (m_BackNode.IsAlive() && World.FindFirst<IScenePopups>() is { } scene)
        {
            scene.SetPopupNode(m_BackNode);
        }

        m_BackNode = null;
    }

    private void Hurry()
    {
        switch (m_RewardStep)
        {
            case eRewardStep.NEXT or eRewardStep.UNIT:
                m_IsTap = true;
                foreach (var entry in Entries)
                {
                    entry.Tap(true);
                }

                break;
            case eRewardStep.REVEAL when m_PopUnit.Node.IsAlive():
                m_PopUnit.SetAnimSkip();
                m_RewardStep = eRewardStep.REVEAL_TAP;
                break;
            case eRewardStep.REVEAL_TAP:
                if (m_PopUnit.Node.IsAlive())
                {
                    m_PopUnit.SetAnimOut();
                }

                m_RewardStep = eRewardStep.REVEAL_OUT;
                break;
        }
    }
}
