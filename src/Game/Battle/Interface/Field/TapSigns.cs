using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Gives the player's units the signs that they can be tapped by, and ends the glow of a tap.</summary>
public sealed class TapSigns : Component, IBattleShow
{
    private const float GlowTime = 1;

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

    public void SetColorAnim(Battle_StageUnit unit, ColorAnim anim)
    {
        if (anim == ColorAnim.TAP_START)
        {
            After(GlowTime, () => unit.SetColorAnim(ColorAnim.TAP_EXECUTE_OFF));
        }
    }
}
