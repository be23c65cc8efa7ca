using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// The sign above a unit that the player can tap, shown once its name has gone. For healers and guards it also shows the recharge time.
/// </summary>
[UsesAnimation("TapSign", Sets = "ready")]
public sealed class TapSign : Component
{
    /// <summary>Healers and guards are tapped on their figure, and taps are accepted up to this distance above it.</summary>
    private const float AboveHead = 0.3f;

    /// <summary>
    /// Above the head, the sign would cover the opponent and seem to belong to it. Here it only covers the unit's own back.
    /// </summary>
    private const float BelowBody = 0.2f;

    /// <summary>In front of the surrounding figures.</summary>
    private const float Nearer = 20;

    /// <summary>
    /// Distance at which units of a group share one sign, and the larger one at which each gets its own again; both are slightly less than
    /// a tap's reach.
    /// </summary>
    private const float Together = 0.6f;

    private const float Apart = 0.68f;

    /// <summary>Greyness of the icon while a healer or guard is ready, but a tap would have no effect.</summary>
    private const float Idle = 0.5f;

    public Picture m_Icon;
    public Picture m_Recharge;
    public Node m_Look;
    public Animator m_Animator;
    public Sprite m_SkillIcon;
    public Sprite m_HealerIcon;
    public Sprite m_GuardIcon;

    private TapSigns _signs;
    private Battle_StageUnit _unit;
    private bool _wasCharged;

    /// <summary>Healer and guard are both ready at the start, and one sound is enough then.</summary>
    private bool _isHeard;

    /// <summary>Offset that keeps it clear of other signs.</summary>
    public Vector2 Aside { get; set; }

    public bool MakesRoom => m_Look.Active && !_unit.IsSpecialUnit;

    public Vector2 Place => new(Node.LocalPosition.X, Node.LocalPosition.Y);

    public static Spot PlaceOf(Battle_StageUnit unit)
    {
        if (!unit.IsSpecialUnit)
        {
            var body = unit.GetPosBody();
            return body with { Height = body.Height - BelowBody };
        }

        var head = unit.GetPosHead();
        return head with { Height = head.Height + AboveHead };
    }

    public void Show(Battle_StageUnit unit, TapSigns signs)
    {
        _signs = signs;
        _unit = unit;
        _isHeard = unit.IsHealer;
        m_Icon.Sprite = unit.IsHealer ? m_HealerIcon : unit.IsGuard ? m_GuardIcon : m_SkillIcon;
        OnStep();
    }

    protected override void OnStep()
    {
        var scene = Scene_Battle.Instance;
        var figure = scene.m_UnitViews.Find(_unit);
        Node.LocalPosition = scene.ToView(PlaceOf(_unit), Nearer) + new Vector3(Aside + scene.m_UnitViews.AsideOf(_unit), 0);
        var size = figure?.SizeInCrowd ?? 1;
        Node.LocalScale = new Vector3(size, size, 1);
        var isReady = _unit.m_TapExecFlg && _unit.IsExecTap();
        var isIntroduced = figure is { IsPlateShown: true };
        m_Look.Active = _unit.Context.Phase == eBattlePhase.Main && !_unit.IsFalling && !isIntroduced
            && (_unit.IsSpecialUnit || (isReady && !_signs.IsServed(_unit, m_Look.Active ? Together : Apart)));
        var uncharged = Math.Max(
            _unit.m_HealerExecTime / _unit.Context.Tuning.m_HealerExecTime, _unit.m_GuardExecTime / _unit.Context.Tuning.m_GuardExecTime);
        m_Recharge.Fill = 1 - uncharged;
        var isCalling = isReady && _unit.HasUseForTap();
        m_Icon.Grey = isCalling ? 0 : 1;

        // A healer who found nobody to heal takes no tap for a moment, but stays charged.
        var isCharged = uncharged == 0 && _unit.m_TapExecFlg;
        m_Recharge.Grey = isCharged && !isCalling ? Idle : 0;
        m_Animator.SetBool("ready", isCalling);
        var isShownCharged = isCharged && m_Look.Active;
        if (isShownCharged && !_wasCharged)
        {
            TellReady();
        }

        _wasCharged = isShownCharged;
    }

    private void TellReady()
    {
        if (_isHeard && _unit.IsSpecialUnit && _unit.m_Player.IsHuman)
        {
            _unit.PlaySE("SE_BT_hgready");
        }

        _isHeard = true;
    }
}
