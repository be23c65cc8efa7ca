using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Gives the player's units the signs that they can be tapped by.</summary>
public sealed class TapSigns : Component, IBattleShow
{
    private readonly Dictionary<Battle_StageUnit, TapSign> _signs = [];

    public void UnitAdded(Battle_StageUnit unit)
    {
        if (unit.m_Player.m_PlayerNo == unit.Context.LocalPlayerNo && !unit.IsKing && !unit.IsSkillUnit)
        {
            var node = AppManager.Resource.Scene_Prefab("TapSign");
            node.SetParent(Node);
            var sign = node.Get<TapSign>();
            sign.Show(unit, this);
            _signs.Add(unit, sign);
        }
    }

    /// <summary>
    /// Whether a tap on the shown sign of another one of the troop reaches this sign's place, too: then it needn't show.
    /// </summary>
    /// <param name="reach">How far a finger reaches from a sign.</param>
    public bool IsServed(Battle_StageUnit unit, float reach)
    {
        foreach (var other in unit.m_Player.m_BattleUnitList)
        {
            if (other == unit)
            {
                return false;
            }

            if (other.m_UnitInfo == unit.m_UnitInfo && _signs.TryGetValue(other, out var sign) && sign.m_Look.Active
                && Vec2.Distance(other.m_Pos, unit.m_Pos) < reach)
            {
                return true;
            }
        }

        return false;
    }

    public void UnitRemoved(Battle_StageUnit unit)
    {
        if (_signs.Remove(unit, out var sign))
        {
            sign.Node.Destroy();
        }
    }
}
