using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>From the closed curtain to the first move: who meets whom, the way down to the field, and the call.</content>
[UsesAnimation("UI_battle_start", Sets = "pattern help start", Awaits = "zoom zoom_time end")]
[UsesAnimation("UI_battle_call", Sets = "pattern start", Awaits = "end")]
public sealed partial class Scene_Battle
{
    private const float CurtainSeconds = 0.3f;

    /// <summary>Everything that stands on the field; unseen until the call.</summary>
    public Group m_Node_Stage_Unit;

    /// <summary>What surrounds them: auras, shields and marks.</summary>
    public Group m_Node_Stage_Effect;

    private Node m_EventCall;
    private Animator m_IntroAnim;
    private bool m_FadeStartFlag;
    private bool m_ZoomCameraKick;

    private void BeginOpening()
    {
        RememberZoom();
        SetZoom(0);
        SetBlur(1);
        m_Node_Stage_Unit.Opacity = m_Node_Stage_Effect.Opacity = 0;
        SetupAnnouncements();
        m_Event_Battle_Guide = Event_Battle_Guide.Create(m_PopupNode);
        m_EventCall = BattleBanners.Make_UI_battle_call(this);
        MakeChancePanel();
        PrepareStageMusic();
        TutorialScriptInit();
        BattleInfoBegin();
        m_State = eState.INTRO;
    }

    private void PlayOpening()
    {
        var now = Context.SyncGetTimer();
        if (!m_FadeStartFlag)
        {
            m_FadeStartFlag = true;
            m_StateTime = now + CurtainSeconds;
            AppManager.Instance.FadeIn(CurtainSeconds);
        }

        if (now < m_StateTime)
        {
            return;
        }

        if (IsChanceOpening())
        {
            return;
        }

        if (m_IntroAnim is null)
        {
            m_EventUI = BattleBanners.Make_UI_battle_start(this);
            m_IntroAnim = m_EventUI.Get<Animator>();
            m_IntroAnim.SetBool("start", true);
        }

        MoveByTick(m_IntroAnim);
        if (m_IntroAnim.GetBool("end"))
        {
            SetZoom(1);
            SetBlur(0);
            AppManager.Instance.ClickEffectEnable = false;
            m_State = eState.INTRO_END;
        }
        else if (m_ZoomCameraKick)
        {
            var passed = (now - m_StateTime) / m_IntroAnim.GetFloat("zoom_time");
            var near = Util.easeInOutSine(Math.Min(passed, 1), 0, 1, 1);
            SetZoom(near);
            SetBlur(1 - near);
        }
        else if (m_IntroAnim.GetBool("zoom"))
        {
            m_ZoomCameraKick = true;
            m_StateTime = now;
        }
    }

    private void CallToBattle()
    {
        m_Node_Stage_Unit.Opacity = m_Node_Stage_Effect.Opacity = 1;
        m_EventCall.Active = true;
        var call = m_EventCall.Get<Animator>();
        call.SetInt("pattern", BattleBanners.CallPattern(Plan));
        call.SetBool("start", true);
        MoveByTick(call);
        m_Node_Info.SetBool("start", true);
        m_State = eState.START;
    }

    private void StartBattle()
    {
        var call = m_EventCall.Get<Animator>();
        MoveByTick(call);
        if (!call.GetBool("end"))
        {
            return;
        }

        CloseEventUI();
        m_EventCall.Destroy();
        Context.BattleStart();
        PlayStageMusic();
        TutorialStart();
        m_State = eState.MAIN;
    }
}
