using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Animates on an icon what a reward does to a unit: its copies count up, it rises by a class, or it turns into an item.</summary>
public sealed class Menu_IconReward : Component, IHoldsPlayer
{
    private const float FlipSeconds = 0.3f;

    private Menu_IconCommon _iconCommon;
    private Node? _autoClassUpWindow;
    private eState _state;
    private M_REWARD_APPLY _reward;
    private Picture? _tapImage;
    private double _changeTime;
    private Vector3 _fromScale;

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
        _state = eState.WAIT;
        _iconCommon = icon;
        _reward = reward;
        _fromScale = icon.Node.LocalScale;
        icon.Setup_M_REWARD_APPLY(reward, main_icon: true, param_icon: false);
    }

    public bool IsEnd() => _state == eState.END;

    public M_REWARD_APPLY GetReward() => _reward;

    /// <summary>
    /// The picture that receives the taps of the whole screen; it lets them through while the player looks at the new class.
    /// </summary>
    public void SetTapImage(Picture image) => _tapImage = image;

    public void StartPush()
    {
        if (_state != eState.WAIT)
        {
            return;
        }

        if (_iconCommon.m_UnitInfo is null)
        {
            _state = eState.END;
        }
        else if (_reward.IsUnit_Over)
        {
            _state = eState.UNIT_ITEM_CHANGE;
            _changeTime = Time.Now;
        }
        else
        {
            var hasRisen = _reward.GetUnit_Overlap() > 0 && _iconCommon.Push_GACHA(root: true, gacha: false);
            _state = hasRisen ? eState.UNIT_CLASS_UP_1 : eState.END;
        }
    }

    protected override void OnStep()
    {
        switch (_state)
        {
            case eState.UNIT_CLASS_UP_1 when _iconCommon.IsEnd_GACHA():
                AppManager.GetHelpWindow.Get<HelpWindow>().CloseWindow();
                _autoClassUpWindow = ScreenCalls.ShowClassUp?.Invoke(_iconCommon.m_UnitInfo!);
                SetScreenTaps(false);
                _state = eState.UNIT_CLASS_UP_2;
                break;
            case eState.UNIT_CLASS_UP_2 when !_autoClassUpWindow.IsAlive():
                SetScreenTaps(true);
                _iconCommon.StartClass_GACHA();
                _state = eState.UNIT_CLASS_UP_3;
                break;
            case eState.UNIT_CLASS_UP_3 when _iconCommon.IsStartClass_GACHA():
                _iconCommon.ChangeClass_GACHA(gacha: false);
                _state = eState.UNIT_CLASS_UP_4;
                break;
            case eState.UNIT_CLASS_UP_4 when _iconCommon.IsEnd_GACHA():
                _state = eState.END;
                break;
            case eState.UNIT_ITEM_CHANGE:
                Flip(Time.Since(_changeTime) / FlipSeconds);
                break;
        }
    }

    private void Flip(float done)
    {
        var eased = done < 1 ? Util.easeInOutCubic(done, 0, 1, 1) : 1;
        if (eased >= 0.5f)
        {
            _iconCommon.Change_ItemGACHA(bar: true);
        }

        _iconCommon.Node.LocalScale = _fromScale with { X = _fromScale.X * 2 * MathF.Abs(0.5f - eased) };
        if (done >= 1)
        {
            _state = eState.END;
        }
    }

    private void SetScreenTaps(bool enable)
    {
        if (_tapImage.IsAlive())
        {
            _tapImage.TakesTaps = enable;
        }
    }
}
