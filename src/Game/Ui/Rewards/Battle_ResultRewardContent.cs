using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>One reward of a list: its icon pops up with its count, and units show the progress made by their copies.</summary>
[UsesAnimation(Sets = "get tap open limit_max end", Awaits = "ready wait")]
public sealed partial class Battle_ResultRewardContent : Component, IHoldsPlayer
{
    public Label m_TextName;
    public Node m_TextNum;

    /// <summary>Says where the reward is when the player can't hold more.</summary>
    public Label m_TextLimit;

    /// <summary>Shines behind the icon.</summary>
    public Node m_Light;

    /// <summary>The parent of the icon.</summary>
    public Node m_iconCommon;

    private Menu_IconReward _iconReward;
    private eState _state = eState.FRAME;
    private float _startTime;

    private enum eState
    {
        PAUSE = 0,
        FRAME = 1,
        FADE_IN = 2,
        WAIT = 3,
        OPEN_WAIT = 4,
        ICON_WAIT = 5,
    }

    public bool IsReady => Animator.GetBool("ready");

    public bool IsWait => Animator.GetBool("wait");

    /// <summary>Everything is shown, and the next reward may follow.</summary>
    public bool IsNext => _state == eState.WAIT;

    private Animator Animator => Node.Get<Animator>();

    private Label Count => m_TextNum.Get<Label>();

    public static Battle_ResultRewardContent Create(Node parent)
    {
        var node = AppManager.Resource.Global_Prefab(nameof(Battle_ResultRewardContent));
        Util.SetParentAndLayer(node, parent);
        return node.Get<Battle_ResultRewardContent>();
    }

    public static Battle_ResultRewardContent CreateSetup(Node parent)
    {
        var content = Create(parent);
        Menu_IconCommon.CreateRep(content.m_iconCommon);
        return content;
    }

    /// <param name="delay">Seconds until it opens.</param>
    /// <param name="scale">Divides the shown count.</param>
    /// <param name="dataFlag">False greys it out: there is no such reward.</param>
    public void Setup(M_REWARD_APPLY reward, float delay, int scale, bool dataFlag, bool isEnableHelp)
    {
        _startTime = delay;
        Tap(false);
        Animator.SetBool("get", true);
        var icon = m_iconCommon.FindBelow<Menu_IconCommon>() ?? Menu_IconCommon.CreateRep(m_iconCommon);
        _iconReward = icon.Node.GetOrAdd<Menu_IconReward>();
        _iconReward.Setup(icon, reward);
        icon.m_IsEnableHelp = isEnableHelp;
        if ((Node.Find<Group>() ?? Node.Children[0].Find<Group>()) is { } group)
        {
            group.TakesTaps = isEnableHelp;
        }

        if (!dataFlag || reward.m_ApplyNum == 0)
        {
            icon.SetColor_Gray();
            Count.Tint = Util.OnOffTint(false);
        }

        m_TextName.Text = reward.GetName();
        ShowCount(reward, scale, icon);
        Animator.Advance(0);
    }

    public void Tap(bool enable) => Animator.SetBool("tap", enable);

    public void Out(int kind) => Animator.SetInt("end", kind);

    public void SetTapImage(Picture image) => _iconReward.SetTapImage(image);

    /// <summary>For stamp cards: no count, no light.</summary>
    public void SetupStampMode()
    {
        m_TextNum.Active = false;
        m_Light.Destroy();
    }

    protected override void OnStep()
    {
        switch (_state)
        {
            case eState.FRAME:
                _state = eState.FADE_IN;
                break;
            case eState.FADE_IN:
                _startTime -= Time.Delta;
                if (_startTime < 0)
                {
                    Open();
                }

                break;
            case eState.OPEN_WAIT when IsWait:
                _iconReward.StartPush();
                _state = eState.ICON_WAIT;
                break;
            case eState.ICON_WAIT when _iconReward.IsEnd():
                _state = eState.WAIT;
                break;
        }
    }

    private void Open()
    {
        Animator.SetBool("open", true);
        if (_iconReward.GetReward().IsUnit)
        {
            _state = eState.OPEN_WAIT;
        }
        else
        {
            _iconReward.StartPush();
            _state = eState.WAIT;
        }
    }

    private void ShowCount(M_REWARD_APPLY reward, int scale, Menu_IconCommon icon)
    {
        var count = reward.m_ApplyNum > 0 ? reward.m_ApplyNum : reward.GetTotalNum();
        if (reward is { m_ApplyType: eApplyType.ITEM, m_ApplyID: ITEM_ID.ENERGY, remainStop: > 0 })
        {
            string Line(int id, int number) =>
                string.Create(CultureInfo.InvariantCulture, $"{M_ITEM_DICT.Instance.Find(id)?.GetName()}:x{number:D}");

            count += reward.remainStop;
            icon.SetHelpBodyLabel(HelpLabel.Direct(string.Join(
                '\n',
                M_ITEM_DICT.Instance.Find(ITEM_ID.ENERGY)?.GetInfo(),
                Line(ITEM_ID.ENERGY_PAY, reward.m_ApplyNum),
                Line(ITEM_ID.ENERGY_FREE, reward.remainStop))));
        }

        Count.Text = string.Create(CultureInfo.InvariantCulture, $"x{count / scale}");
        if (reward is { m_ApplyType: eApplyType.ITEM, m_ApplyNum: 0 })
        {
            var isCapsule = reward.GetItem()?.GetItemType() == ITEM_TYPE.CAPSULE;
            m_TextLimit.Text = M_MESSAGE_MULTI_DICT.GetText(isCapsule ? "mesReward_MaxCapsule" : "mesReward_Waits");
            Animator.SetBool("limit_max", true);
        }
    }
}
