using Quillmoor.Records;

namespace Quillmoor.ContentBuilder;

/// <summary>
/// Cards for battles that have to cover all the rules: the game's own cards with other attacks, tap skills and death skills. Together they
/// have every attack and every tap skill, including those that no card of the game has yet.
/// </summary>
public static class MixedCards
{
    private const int FirstID = 50000;

    /// <summary>Skill types from here on aren't attacks of a unit.</summary>
    private const SkillType EndOfAttacks = SkillType.EF_SUPPORT_ATTACK_AURA;

    public static M_UNIT_PARAM[] Make()
    {
        var rows = M_UNIT_PARAM_DICT.Instance.GetDictionary().Values;
        var cards = rows.Where(row => row.m_DisposeType == DisposeType.DECK).ToArray();
        var called = rows.Where(row => row.m_DisposeType == DisposeType.PROGRAM && !row.IsKing && !row.IsBoss).ToArray();
        var attacks = M_SKILL_DATA_DICT.Instance.GetDictionary().Keys.Where(type => type < EndOfAttacks).ToArray();
        var taps = Enum.GetValues<TapSkillType>();
        return [.. Enumerable.Range(0, Math.Max(attacks.Length, taps.Length)).Select(Mix)];

        M_UNIT_PARAM Mix(int number)
        {
            var row = Pick(cards, number).Clone();
            row.m_UnitID = FirstID + number;
            row.m_StatePosType = Pick(Enum.GetValues<StatePosType>(), number);
            row.m_SkillType = Pick(attacks, number);
            row.m_TapSkillType = Pick(taps, number);
            row.m_SecondAttackType = Pick(Enum.GetValues<SecondAttackType>(), number);
            row.m_SubSkillType = Pick(Enum.GetValues<SubSkillType>(), number);
            row.m_DeadSkillType = Pick(Enum.GetValues<DeadSkillType>(), number);
            row.m_ResistanceAttr = number % 10 == 0 ? ResistanceAttr.REFLECTION : row.m_ResistanceAttr;
            row.m_TapSkillSubUnitID = row.m_SecondAttackSubUnitID = row.m_DeadSkillSubUnitID = Pick(called, number).m_UnitID;
            row.m_TapSkillSubUnitCount = row.m_SecondAttackSubUnitCount = row.m_DeadSkillSubUnitCount = 2;
            GiveStrength(row);
            return row;
        }
    }

    private static T Pick<T>(T[] all, int number) => all[number % all.Length];

    /// <summary>Without these values, the skills that a card gains would have no effect.</summary>
    public static void GiveStrength(M_UNIT_PARAM row)
    {
        row.m_SkillReactionTime = row.m_SubSkillReactionTime = row.m_SecondAttackReactionTime = row.m_DeadSkillReactionTime = 3;
        row.m_SkillReactionValue = row.m_SubSkillReactionValue = row.m_SecondAttackReactionValue = row.m_DeadSkillReactionValue = 1.3f;
        row.m_SkillDamageTiming = row.m_SubSkillDamageTiming = row.m_SecondAttackDamageTiming = row.m_DeadSkillDamageTiming = 0.5f;
        row.m_SkillDamageValue = row.m_SubSkillDamageValue = row.m_SecondAttackDamageValue = row.m_DeadSkillDamageValue = 20;
        row.m_SubSkillRange = row.m_SecondAttackRange = row.m_DeadSkillRange = 4;
        row.m_SubSkillThreshold = row.m_SecondAttackThreshold = row.m_DeadSkillThreshold = 0.5f;
        row.m_SecondAttackTiming = row.m_SecondAttackBombRange = row.m_SecondAttackBombLength = 2;
        row.m_SecondAttackBombCount = 3;
        row.m_SecondAttackBombTimming = 0.5f;
        row.m_SecondAttackBombDamage = 50;
        row.m_SecondAttackBombAreaAng = 60;
        row.m_SecondAttackBombAliveTime = 1;
    }
}
