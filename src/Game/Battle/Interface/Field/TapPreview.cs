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

    /// <summary>Who would be healed, or drawn to the guard.</summary>
    private readonly HashSet<Battle_StageUnit> _targets = [];

    private Battle_StageUnit _unit;

    /// <param name="unit">Null when the finger rests on nobody.</param>
    public void Show(Battle_StageUnit unit)
    {
        if (_unit != unit)
        {
            MarkTargets([]);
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

        MarkTargets(FindTargets(unit, reach.Friend));
    }

    private static List<Battle_StageUnit> FindTargets(Battle_StageUnit unit, Battle_StageUnit friend)
    {
        if (unit is { IsHealer: true })
        {
            friend = unit.m_Player.GetHealTargetUnit(unit, auto: false);
        }

        List<Battle_StageUnit> found = friend is null ? [] : [friend];
        if (unit is { IsGuard: true })
        {
            foreach (var opponent in unit.m_Player.GetOpponentTeam().GetBattleUnitList())
            {
                if (unit.IsIntruder(opponent))
                {
                    found.Add(opponent);
                }
            }
        }

        return found;
    }

    private void MarkTargets(List<Battle_StageUnit> targets)
    {
        var (on, off) = _unit is { IsGuard: true }
            ? (ColorAnim.GUARD_TARGET_ON, ColorAnim.GUARD_TARGET_OFF)
            : (ColorAnim.HEAL_TARGET_ON, ColorAnim.HEAL_TARGET_OFF);
        foreach (var unit in _targets.Except(targets).ToArray())
        {
            _targets.Remove(unit);
            unit.SetColorAnim(off);
        }

        foreach (var unit in targets.Where(_targets.Add))
        {
            unit.SetColorAnim(on);
        }
    }
}
