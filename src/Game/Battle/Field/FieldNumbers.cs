using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Numbers above units that are damaged or healed, and for action power.</summary>
public sealed class FieldNumbers : Component, IBattleShow
{
    private const float AboveHead = 0.1f;

    /// <summary>Above the names of new units, and the king's hit points.</summary>
    private const float AbovePlate = 1.3f;

    /// <summary>In front of all units.</summary>
    private const float Nearer = 30;

    public void PushMessage_Damage(Battle_StageUnit unit, int damage)
    {
        if (Scene_Battle.Instance.bDebugDamageNum)
        {
            Make("unit_mssage_num", unit.GetPosHead()).Get<Battle_UnitNum>().SetDamage(damage, Scene_Battle.Instance.IsOwnSide(unit));
        }
    }

    public void PushMessage_Heal(Battle_StageUnit unit, int heal) =>
        Make("unit_mssage_num", unit.GetPosHead()).Get<Battle_UnitNum>().SetHeal(heal, Scene_Battle.Instance.IsOwnSide(unit));

    public void PushMessage_PlusCost(Battle_Player player, Spot at, int points) =>
        Make("unit_push_cost", at with { Height = AbovePlate }).Get<Battle_UnitNum>().SetCost(points);

    /// <summary>Shows the local player the card's cost.</summary>
    public void CardLeavesHand(Battle_Player player, UNIT_INFO card, Vec2 pos)
    {
        if (player == Scene_Battle.Instance.m_MyPlayer)
        {
            Make("unit_push_cost", new Spot(pos, AbovePlate)).Get<Battle_UnitNum>().SetCost(-card.ParamCalc.m_Cost);
        }
    }

    private Node Make(string template, Spot at)
    {
        var node = AppManager.Resource.Scene_Prefab(template);
        node.SetParent(Node);
        node.LocalPosition = Scene_Battle.Instance.ToView(at with { Height = at.Height + AboveHead }, Nearer);
        return node;
    }
}
