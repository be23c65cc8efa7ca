using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>From the closed curtain to the start: the opponents, zooming in on the field, and the call.</content>
[UsesAnimation("UI_battle_start", Sets = "pattern help start", Awaits = "zoom zoom_time end")]
[UsesAnimation("UI_battle_call", Sets = "pattern start", Awaits = "end")]
public sealed partial class Scene_Battle
{
    private const float CurtainSeconds = 0.3f;
    private const float UnitSeconds = 0.2f;

    /// <summary>All units on the field; invisible until the call.</summary>
    public Group m_Node_Stage_Unit;

    /// <summary>The units' effects: auras, shields and marks.</summary>
    public Group m_Node_Stage_Effect;

    private Node _eventCall;
    private Animator _introAnim;
    private bool _hasFadeStarted;
    private bool _zoomCameraKick;

    private void BeginOpening()
    {
        RememberZoom();
        SetZoom(0);
        SetBlur(1);
        m_Node_Stage_Unit.Opacity = m_Node_Stage_Effect.Opacity = 0;
        SetupAnnouncements();
        m_Event_Battle_Guide = Util.Create<Event_Battle_Guide>(m_PopupNode);
        _eventCall = BattleBanners.Make_UI_battle_call(this);
        MakeOpeningBanner();
        MakeChancePanel();
        PrepareStageMusic();
        TutorialScriptInit();
        BattleInfoBegin();
        m_State = eState.INTRO;
    }

    /// <summary>Its veil already lies over the field when the curtain opens.</summary>
    private void MakeOpeningBanner()
    {
        _eventUI = BattleBanners.Make_UI_battle_start(this);
        _introAnim = _eventUI.Get<Animator>();
        MoveByTick(_introAnim);
    }

    private void PlayOpening()
    {
        var now = Context.SyncGetTimer();
        if (!_hasFadeStarted)
        {
            _hasFadeStarted = true;
            _stateTime = now + CurtainSeconds;
            AppManager.Instance.FadeIn(CurtainSeconds);
        }

        if (now < _stateTime)
        {
            return;
        }

        if (IsChanceOpening())
        {
            return;
        }

        _introAnim.SetBool("start", true);
        MoveByTick(_introAnim);
        if (_introAnim.GetBool("end"))
        {
            SetZoom(1);
            SetBlur(0);
            AppManager.Instance.ClickEffectEnable = false;
            m_State = eState.INTRO_END;
        }
        else if (_zoomCameraKick)
        {
            var passed = (now - _stateTime) / _introAnim.GetFloat("zoom_time");
            var near = Util.easeInOutSine(Math.Min(passed, 1), 0, 1, 1);
            SetZoom(near);
            SetBlur(1 - near);
        }
        else if (_introAnim.GetBool("zoom"))
        {
            _zoomCameraKick = true;
            m_Voices.CallFighters();
            _stateTime = now;
        }
    }

    private void CallToBattle()
    {
        _stateTime = Context.SyncGetTimer();
        _eventCall.Active = true;
        var call = _eventCall.Get<Animator>();
        call.SetInt("pattern", BattleBanners.CallPattern(Plan));
        call.SetBool("start", true);
        MoveByTick(call);
        m_Node_Info.SetBool("start", true);
        m_State = eState.START;
    }

    private void StartBattle()
    {
        m_Node_Stage_Unit.Opacity = m_Node_Stage_Effect.Opacity = Math.Min((Context.SyncGetTimer() - _stateTime) / UnitSeconds, 1);
        var call = _eventCall.Get<Animator>();
        MoveByTick(call);
        if (!call.GetBool("end"))
        {
            return;
        }

        CloseEventUI();
        _eventCall.Destroy();
        Context.BattleStart();
        PlayStageMusic();
        TutorialStart();
        m_State = eState.MAIN;
    }
}
