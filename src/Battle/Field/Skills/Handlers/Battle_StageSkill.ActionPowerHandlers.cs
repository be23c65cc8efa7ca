using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Operations that gain action power, which flies from the unit to its player.</summary>
public sealed partial class Battle_StageSkill
{
    private const float EdgeOfField = 6;

    private Battle_Player? _costPlusPlayer;
    private int _costPlusValue;

    private void SendActionPower(Battle_StageUnit unit)
    {
        Context.Show.PlaySE("SE_BT_skill_731_launch");
        var edge = new Vec2(0, m_Player.GetFieldSide() == eFieldSide.BACK ? EdgeOfField : -EdgeOfField);
        var gift = m_StageUnit.m_Player.CreateSkill(SkillType.GUARD, unit, edge, _commonAttackDamageRange, seFlag: true);
        gift._costPlusPlayer = m_Player;
        gift._costPlusValue = BattleMath.ToInt(_commonReactionValue);
        if (gift.GetEffect(0) is { } effect)
        {
            effect.m_Small = unit.m_CurrentUnitParam.m_SizeType == SizeType.SMALL;
        }

        gift.SetTarget(null, edge, _commonAttackThrowSpeed);
        gift.Release();
    }
}
