using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Plays on an icon what a reward does to a unit: its copies count up, it rises by a class, or it turns into an item.</summary>
public sealed class Menu_IconReward : Component, IHoldsPlayer
{
    private const float FlipSeconds = 0.3f;

    private Menu_IconCommon m_IconCommon;
    private Node m_AutoClassUpWindow;
    private eState m_State;
    private M_REWARD_APPLY m_Reward;
    private Picture m_TapImage;
    private float m_ChangeTime;
    private Vector3 m_FromScl;

    private enum eState
    {
        WAIT = 0,
        UNIT_CLASS_UP_1 = 1,
        UNIT_CLASS_UP_2 = 2,
        UNIT_CLASS_UP_3 = 3,
        UNIT_CLASS_UP_4 = 4,
        UNIT_ITEM_CHANGE = 5,
        END = 6,
    }

    public void Setup(Menu_IconCommon icon, M_REWARD_APPLY reward)
    {
        m_State = eState.WAIT;
        m_IconCommon = icon;
        m_Reward = reward;
        m_FromScl = icon.Node.LocalScale;
        icon.Setup_M_REWARD_APPLY(reward, main_icon: true, param_icon: false);
    }

    public bool IsEnd() => m_State == eState.END;

    public M_REWARD_APPLY GetReward() => m_Reward;

    /// <summary>What takes the taps of the whole screen; it lets them pass while the player looks at the new class.</summary>
    public void SetTapImage(Picture image) => m_TapImage = image;

    public void StartPush()
    {
        if (m_State != eState.WAIT)
        {
            return;
        }

        if (m_IconCommon.m_UnitInfo is null)
        {
            m_State = eState.END;
        }
        else if (m_Reward.IsUnit_Over)
        {
            m_State = eState.UNIT_ITEM_CHANGE;
            m_ChangeTime = Time.Now;
        }
        else
        {
            var hasRisen = m_Reward.GetUnit_Overlap() > 0 && m_IconCommon.Push_GACHA(root: true, gacha: false);
            m_State = hasRisen ? eState.UNIT_CLASS_UP_1 : eState.END;
        }
    }

    protected override void OnStep()
    {
        switch (m_State)
        {
            case eState.UNIT_CLASS_UP_1 when m_IconCommon.IsEnd_GACHA():
                AppManager.GetHelpWindow.Get<HelpWindow>().CloseWindow();
                m_AutoClassUpWindow = ScreenCalls.ShowClassUp?.Invoke(m_IconCommon.m_UnitInfo);
                SetScreenTaps(false);
                m_State = eState.UNIT_CLASS_UP_2;
                break;
            case eState.UNIT_CLASS_UP_2 when !m_AutoClassUpWindow.IsAlive():
                SetScreenTaps(true);
                m_IconCommon.StartClass_GACHA();
                m_State = eState.UNIT_CLASS_UP_3;
                break;
            case eState.UNIT_CLASS_UP_3 when m_IconCommon.IsStartClass_GACHA():
                m_IconCommon.ChangeClass_GACHA(gacha: false);
                m_State = eState.UNIT_CLASS_UP_4;
                break;
            case eState.UNIT_CLASS_UP_4 when m_IconCommon.IsEnd_GACHA():
                m_State = eState.END;
                break;
            case eState.UNIT_ITEM_CHANGE:
                Flip((Time.Now - m_ChangeTime) / FlipSeconds);
                break;
        }
    }

    private void Flip(float done)
    {
        var eased = done < 1 ? Util.easeInOutCubic(done, 0, 1, 1) : 1;
        if (eased >= 0.5f)
        {
            m_IconCommon.Change_ItemGACHA(bar: true);
        }

        m_IconCommon.Node.LocalScale = m_FromScl with { X = m_FromScl.X * 2 * MathF.Abs(0.5f - eased) };
        if (done >= 1)
        {
            m_State = eState.END;
        }
    }

    private void SetScreenTaps(bool enable)
    {
        if (m_TapImage.IsAlive())
        {
            m_TapImage.TakesTaps = enable;
        }
    }
}
