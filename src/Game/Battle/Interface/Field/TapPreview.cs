using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Shows what a tap skill would reach, while the finger still rests on its unit.</summary>
public sealed class TapPreview : Component
{
    public Lines m_TapCircle;
    public Lines m_TapLine;

    /// <summary>A guard calls everybody who stands there.</summary>
    public Node m_GuardArea;

    private Battle_StageUnit _unit;
    private Battle_StageUnit _friend;

    /// <param name="unit">Null when the finger rests on nobody.</param>
    public void Show(Battle_StageUnit unit)
    {
        if (_unit != unit)
        {
            _unit?.SetColorAnim(ColorAnim.TAP_EXECUTE_OFF);
            unit?.SetColorAnim(ColorAnim.TAP_EXECUTE_ON);
            _unit = unit;
        }

        var reach = unit is null or { IsSpecialUnit: true } ? default : unit.GetTapReach();
        m_TapCircle.Node.Active = reach.Radius > 0;
        m_TapLine.Node.Active = reach.LineEnd is not null;
        m_GuardArea.Active = unit is { IsGuard: true };
        if (reach.Radius > 0)
        {
            m_TapCircle.SetCircle(reach.Radius);
            m_TapCircle.Node.LocalPosition = new Vector3(Scene_Battle.Instance.ToView(reach.Center), 0);
        }

        if (reach.LineEnd is { } end)
        {
            m_TapLine.SetLine(new(Scene_Battle.Instance.ToView(unit.m_Pos), 0), new(Scene_Battle.Instance.ToView(end), 0));
        }

        if (_friend != reach.Friend)
        {
            _friend?.SetColorAnim(ColorAnim.HEAL_TARGET_OFF);
            reach.Friend?.SetColorAnim(ColorAnim.HEAL_TARGET_ON);
            _friend = reach.Friend;
        }
    }
}
