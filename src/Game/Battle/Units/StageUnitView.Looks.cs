using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>Animations for hits, taps, low hit points and death.</content>
[UsesAnimation("Stage_Unit", Sets = "appear darken damage damage_king flash loss dead gone tap_click tap_execute tap_king ghost dying1 dying2 frozen")]
[UsesAnimation("Stage_Unit", Sets = "target king weak")]
public sealed partial class StageUnitView
{
    private const float DyingBelow = 0.5f;
    private const float NearlyDeadBelow = 0.25f;

    /// <summary>Seconds for which a figure glows after its tap.</summary>
    private const float GlowAfterTap = 1;

    /// <summary>Speed at which a unit rises, in full heights per second.</summary>
    private const float TapRise = 3;

    public Animator m_Animator;

    private float _tapExecuteTime;

    /// <summary>Increases while the unit is about to use its tap skill.</summary>
    private float _tapOffsetYRate;

    public void SetColorAnim(ColorAnim anim)
    {
        switch (anim)
        {
            case ColorAnim.DAMAGE:
                m_Animator.SetTrigger("damage");
                m_Animator.SetTrigger("flash");
                break;
            case ColorAnim.DAMAGE_KING:
                m_Animator.SetTrigger("damage_king");
                m_Animator.SetTrigger("flash");
                break;
            case ColorAnim.TAP_EXECUTE_ON:
                // It glows while the pointer is on it, but only for a limited time after a tap.
                _tapExecuteTime = _tapExecuteTime > 0 ? _tapExecuteTime : float.PositiveInfinity;
                break;
            case ColorAnim.TAP_EXECUTE_OFF:
                _tapExecuteTime = 0;
                break;
            case ColorAnim.TARGET_ON or ColorAnim.HEAL_TARGET_ON or ColorAnim.GUARD_TARGET_ON:
                m_Animator.SetBool("target", true);
                break;
            case ColorAnim.TARGET_OFF or ColorAnim.HEAL_TARGET_OFF or ColorAnim.GUARD_TARGET_OFF:
                m_Animator.SetBool("target", false);
                break;
            case ColorAnim.TAP_KING_EXECUTE_ON or ColorAnim.TAP_KING_EXECUTE_OFF:
                m_Animator.SetBool("tap_king", anim == ColorAnim.TAP_KING_EXECUTE_ON);
                break;
            case ColorAnim.TAP_START:
                m_Animator.SetTrigger("tap_click");
                _tapExecuteTime = GlowAfterTap;
                break;
            case ColorAnim.DEAD:
                m_Animator.SetTrigger("dead");
                m_Animator.SetBool("gone", true);
                m_StatusRoot.Active = false;
                break;
            case ColorAnim.GHOST_ON or ColorAnim.GHOST_OFF:
                m_Animator.SetBool("ghost", anim == ColorAnim.GHOST_ON);
                break;
        }
    }

    /// <summary>The hit points of a hit arrive slightly later than its blow.</summary>
    public void ShowLoss() => m_Animator.SetTrigger("loss");

    /// <summary>Kings, healers and guards show how low their hit points are.</summary>
    private void UpdateMood()
    {
        _tapExecuteTime -= Delta;
        m_Animator.SetBool("tap_execute", _tapExecuteTime > 0);
        _tapOffsetYRate = Math.Clamp(_tapOffsetYRate + (_tapExecuteTime > 0 ? TapRise : -TapRise) * Delta, 0, 1);
        m_Animator.SetBool("frozen", Unit.m_FreezeTime > 0 || Unit.m_StoneTime > 0);
        m_Animator.SetBool("weak", _isWeak && !Unit.IsKing);
        if (Unit.IsSpecialUnit)
        {
            var share = Unit.GetHPPer();
            m_Animator.SetBool("king", Unit.IsKing);
            m_Animator.SetBool("dying1", share is < DyingBelow and >= NearlyDeadBelow);
            m_Animator.SetBool("dying2", share < NearlyDeadBelow);
        }
    }
}
