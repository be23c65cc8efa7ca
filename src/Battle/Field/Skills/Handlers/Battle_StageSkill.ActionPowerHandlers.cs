using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Operations that win action power: it flies from the unit to its player.</summary>
public sealed partial class Battle_StageSkill
{
    private const float EdgeOfField = 6;

    private Battle_Player m_CostPlusPlayer;
    private int m_CostPlusValue;

    private void SendActionPower(Battle_StageUnit unit)
    {
        Context.Show.PlaySE("SE_BT_skill_731_launch");
        var edge = new Vec2(0, m_Player.GetFieldSide() == eFieldSide.BACK ? EdgeOfField : -EdgeOfField);
        var gift = m_StageUnit.m_Player.CreateSkill(SkillType.GUARD, unit, edge, m_CommonAttackDamageRange, seFlag: true);
        gift.m_CostPlusPlayer = m_Player;
        gift.m_CostPlusValue = BattleMath.ToInt(m_CommonReactionValue);
        if (gift.GetEffect(0) is { } effect)
        {
            effect.m_Small = unit.m_CurrentUnitParam.m_SizeType == SizeType.SMALL;
        }

        gift.SetTarget(null, edge, m_CommonAttackThrowSpeed);
        gift.Release();
    }
}
