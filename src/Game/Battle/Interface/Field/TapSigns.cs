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
            sign.Show(unit);
            _signs.Add(unit, sign);
        }
    }

    public void UnitRemoved(Battle_StageUnit unit)
    {
        if (_signs.Remove(unit, out var sign))
        {
            sign.Node.Destroy();
        }
    }
}
