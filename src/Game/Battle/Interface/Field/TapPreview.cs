using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Shows what the tap skills of the units under the pointer would reach, before it is released.</summary>
public sealed class TapPreview : Component
{
    /// <summary>Copied for each further unit.</summary>
    public TapReachView m_Reach;

    /// <summary>The guard provokes all opponents in this area.</summary>
    public FieldGuide m_GuardArea;

    private readonly List<TapReachView> _reaches = [];
    private readonly HashSet<(Battle_StageUnit Unit, ColorAnim On)> _lit = [];

    /// <param name="isHeld">Otherwise the units light up, but nothing shows around them.</param>
    public void Show(List<Battle_StageUnit> units, bool isHeld)
    {
        while (_reaches.Count < units.Count)
        {
            _reaches.Add(_reaches.Count == 0 ? m_Reach : m_Reach.Node.Copy(Node).Get<TapReachView>());
        }

        for (var i = 0; i < _reaches.Count; i++)
        {
            _reaches[i].Show(isHeld && i < units.Count ? units[i] : null);
        }

        m_GuardArea.IsShown = isHeld && units.Exists(static unit => unit.IsGuard);
        LightUp([.. units.Select(static unit => (unit, ColorAnim.TAP_EXECUTE_ON)), .. units.SelectMany(FindTargets)]);
    }

    /// <summary>Units that would be healed or provoked.</summary>
    private static IEnumerable<(Battle_StageUnit Unit, ColorAnim On)> FindTargets(Battle_StageUnit unit)
    {
        if (unit.IsGuard)
        {
            return unit.m_Player.GetOpponentTeam().GetBattleUnitList().ToArray()
                .Where(unit.IsIntruder)
                .Select(static opponent => (opponent, ColorAnim.GUARD_TARGET_ON));
        }

        var friend = unit.IsHealer ? unit.m_Player.GetHealTargetUnit(unit, auto: false) : unit.GetTapReach().Friend;
        return friend is null ? [] : [(friend, ColorAnim.HEAL_TARGET_ON)];
    }

    private void LightUp(HashSet<(Battle_StageUnit Unit, ColorAnim On)> wanted)
    {
        foreach (var (unit, on) in _lit.Except(wanted).ToArray())
        {
            // Each value is followed by the one that ends it.
            _lit.Remove((unit, on));
            unit.SetColorAnim(on + 1);
        }

        foreach (var (unit, on) in wanted.Where(_lit.Add))
        {
            unit.SetColorAnim(on);
        }
    }
}
