using System.Reflection;
using MessagePack;

namespace Quillmoor.Records;

/// <summary>
/// The master row of a unit: its values at the row's class, level 1 and skill level 1, and how they grow. Rows are shared and must not be
/// changed; <see cref="UNIT_INFO"/> uses its own copy.
/// </summary>
[MessagePackObject(true)]
public sealed partial class M_UNIT_PARAM
{
    private static readonly Dictionary<string, FieldInfo> Members =
        typeof(M_UNIT_PARAM).GetFields(BindingFlags.Public | BindingFlags.Instance).ToDictionary(field => field.Name);

    /// <summary>The lowest seven decimal digits of a variant's id are the id of its base unit.</summary>
    public int m_UnitID;

    /// <summary>The unit that this one summons or turns into by default.</summary>
    public int m_SubUnitID;

    public string m_Name_JP = "****";
    public string m_Name_EN = "****";

    /// <summary>The class of the base values.</summary>
    public int m_ClassID;

    /// <summary>0 marks a start unit, 2 a secret unit.</summary>
    public int m_StageID;

    [Unread] public PersonalityType m_PersonalityType;

    /// <summary>Release date; empty = released.</summary>
    public string m_OpenDatetime = "";

    public DisposeType m_DisposeType;
    [Unread] public float m_KingRange = 3;
    public FeatureType m_Feature;

    // Cost patterns of the upgrades.
    public int m_PTN_ID_Class;
    public int m_PTN_ID_Level;
    public int m_PTN_ID_Skill;

    public UnitType m_UnitType;

    // Not 0 = yes.
    public int m_BossUnit;
    public int m_KingUnit;
    public int m_TowerUnit;
    public int m_AttackNearEnemyResearch;

    public int m_Cost;

    /// <summary>Number of units that one card places.</summary>
    public int m_PutCount;

    public float m_Size;
    public float m_Weight;
    public float m_CollisionSize;
    public float m_HitCollisionSize;
    public SizeType m_SizeType;
    public StatePosType m_StatePosType;

    public MoveType m_MoveType;
    public float m_WindSensitive;
    public float m_MoveSpeed;
    public float m_MoveWaitTime;

    public int m_HPMaster;

    // Hit points lost over time, and how often.
    public float m_LifeSub;
    public float m_LifeSubTimming;

    public SkillType m_SkillType;
    public float m_SkillReactionValue;
    public float m_SkillReactionTime;
    [Unread] public float m_SkillContinuationTime;
    public float m_SkillDamageTiming;
    public float m_SkillDamageValue;

    public AttackType m_AttackType;
    public int m_AttackPower;

    /// <summary>Seconds between two attacks.</summary>
    public float m_AttackSpeed;

    public float m_AttackAnimTime = 1;
    public float m_AttackSearchRange;
    public float m_AttackRange;
    public float m_AttackDamageRange;
    public float m_AttackThrowSpeed;
    public float m_AttackNockBackPower;

    public SubSkillType m_SubSkillType;
    public float m_SubSkillReactionValue;
    public float m_SubSkillReactionTime;
    public float m_SubSkillDamageTiming;
    public float m_SubSkillDamageValue;
    public float m_SubSkillRange;
    public float m_SubSkillThreshold;

    public SecondAttackType m_SecondAttackType;
    public float m_SecondAttackReactionValue;
    public float m_SecondAttackReactionTime;
    public float m_SecondAttackDamageTiming;
    public float m_SecondAttackDamageValue;
    public float m_SecondAttackRange;
    public float m_SecondAttackThreshold;
    [Unread] public int m_SecondAttackAttribute;
    public float m_SecondAttackDeadSpeed;
    public float m_SecondAttackLifeSub;
    public float m_SecondAttackReturnHealValue;
    public float m_SecondAttackReturnHealTime;
    public float m_SecondAttackReturnHealTiming;
    public float m_SecondAttackReturnPowerupValue;
    [Unread] public float m_SecondAttackReturnPowerupTime;
    public int m_SecondAttackBombCount;
    [Unread] public float m_SecondAttackBombTimming;
    public float m_SecondAttackBombAreaAng;
    public float m_SecondAttackBombLength;
    [Unread] public float m_SecondAttackBombRange;
    [Unread] public float m_SecondAttackBombAliveTime;
    [Unread] public float m_SecondAttackBombDamage;
    public float m_SecondAttackTiming;
    public float m_SecondAttackSpeedValue;
    public int m_SecondAttackSubUnitID;
    public int m_SecondAttackSubUnitCount;

    [Unread] public SkillType m_BornSkillType;
    [Unread] public float m_BornSkillThreshold;
    [Unread] public float m_BornSkillReactionValue;
    [Unread] public float m_BornSkillReactionTime;
    [Unread] public float m_BornSkillDamageTiming;
    [Unread] public float m_BornSkillDamageValue;
    [Unread] public float m_BornSkillRange;

    public DeadSkillType m_DeadSkillType;
    [Unread] public float m_DeadSkillThreshold;
    public float m_DeadSkillReactionValue;
    public float m_DeadSkillReactionTime;
    public float m_DeadSkillDamageTiming;
    public float m_DeadSkillDamageValue;
    public float m_DeadSkillRange;
    public int m_DeadSkillSubUnitID;
    public int m_DeadSkillSubUnitCount;

    public TapSkillType m_TapSkillType;
    [Unread] public AttackType m_TapSkillAttackType;
    [Unread] public int m_TapSkillMax = 1;
    public float m_TapSkillDelayTime = 0.4f;
    public float m_TapSkillTapTiming = 3;
    public float m_TapSkillAttackDamageRange = 5;
    public float m_TapSkillAttackDamageWidth = 3;
    public float m_TapSkillAttackThrowSpeed = 20;
    public float m_TapSkillAttackNockBackPower;
    public float m_TapSkillAttackThrowRange = 30;
    public float m_TapSkillReactionValue = 1.5f;
    public float m_TapSkillReactionTime = 3;
    public float m_TapSkillContinuationTime;
    public float m_TapSkillDamageTiming = 1;
    public float m_TapSkillDamageValue;
    public float m_TapSkillRange;
    public int m_TapSkillSubUnitID;

    /// <summary>Level of the summoned unit before it grows with the skill level.</summary>
    public int m_TapSkillSubUnitLevel = 1;

    public int m_TapSkillSubUnitCount;
    public int m_TapSkillBombCount = 3;
    public float m_TapSkillBombAreaAng = 45;
    public float m_TapSkillBombLength = 1.5f;
    public float m_TapSkillBombRange = 2;
    public float m_TapSkillBombAliveTime = 1;
    public float m_TapSkillBombDamage = 5;
    public float m_TapSkillBombThrowSpeed = 3;

    public ResistanceAttr m_ResistanceAttr;
    [Unread] public STAttr m_STAttr;

    // Changes of the values with each class, level and skill level.
    public string m_ClassUp_StatusTable = "";
    public string m_LevelUp_StatusTable = "";
    public string m_SkillUp_StatusTable = "";

    /// <summary>The pattern of values shown on the screens.</summary>
    public int m_StatusDispPtn;

    public string m_TapSkill_ShortInfo_JP = "";
    public string m_TapSkill_ShortInfo_EN = "";
    public string m_Ability_ShortInfo_JP = "";
    public string m_Ability_ShortInfo_EN = "";

    [IgnoreMember] public bool IsLevelUp => m_LevelUp_StatusTable != "";

    [IgnoreMember] public bool IsSkillUp => m_SkillUp_StatusTable != "";

    [IgnoreMember] public bool IsStartUnit => m_StageID == 0;

    [IgnoreMember] public bool IsSecretUnit => m_StageID == 2;

    [IgnoreMember] public bool IsBoss => m_BossUnit != 0;

    [IgnoreMember] public bool IsKing => m_KingUnit != 0;

    /// <summary>The first king, healer and guard, which every player has.</summary>
    [IgnoreMember] public bool Is3Roles => m_UnitID is 1 or 3 or 5;

    [IgnoreMember] public bool IsNormalUnit => m_UnitType == UnitType.UNIT;

    [IgnoreMember] public bool IsSkillUnit => m_UnitType == UnitType.SKILL;

    [IgnoreMember] public bool IsTowerUnit => m_TowerUnit == 1;

    [IgnoreMember] public bool IsFlyUnit => m_MoveType == MoveType.SKY;

    /// <summary>False for healing cards, which target the player's own team.</summary>
    [IgnoreMember]
    public bool IsMainTargetOpponentTeam =>
        !IsSkillUnit
        || m_SkillType is not (SkillType.ATTACK_HEAL_RANGE or SkillType.ATTACK_HEAL or SkillType.ITEM_HEAL_A or SkillType.ITEM_HEAL_B);

    [IgnoreMember] public bool IsOpenDatetime => DateText.IsNowWithin(m_OpenDatetime, "");

    /// <summary>Released within the next 24 hours.</summary>
    [IgnoreMember]
    public bool IsComingSoon =>
        !IsOpenDatetime && DateText.TryParse(m_OpenDatetime, out var open) && RecordContext.Now() >= open.AddDays(-1);

    public static int GetOriginUnitID(int unitID) => unitID % 10000000;

    public string GetName() => RecordContext.Localized(m_Name_JP, m_Name_EN);

    public string GetTapSkillShortInfo() => RecordContext.Localized(m_TapSkill_ShortInfo_JP, m_TapSkill_ShortInfo_EN);

    public string GetAbilityShortInfo() => RecordContext.Localized(m_Ability_ShortInfo_JP, m_Ability_ShortInfo_EN);

    public AttackType GetAttackType() => m_AttackType;

    /// <summary>The scale of the unit's sprite; the small pictures are half the size of the high-resolution ones.</summary>
    public float GetSpriteSize(bool highResolution) => highResolution ? m_Size : m_Size * 2;

    public M_UNIT_PARAM Clone() => (M_UNIT_PARAM)MemberwiseClone();

    public bool IsMember(string name) => Members.ContainsKey(name);

    public bool IsMemberType_Int(string name) => TypeOf(name) == typeof(int);

    public bool IsMemberType_Float(string name) => TypeOf(name) == typeof(float);

    /// <summary>The value of the named member, truncated to an integer.</summary>
    public int GetMemberValue_Int(string name) =>
        Members[name].GetValue(this) switch
        {
            float value => (int)value,
            var value => (int)value!
        };

    public float GetMemberValue_Float(string name) =>
        Members[name].GetValue(this) switch
        {
            float value => value,
            var value => (int)value!
        };

    public void SetMemberValue(string name, int value) => Members[name].SetValue(this, value);

    public void SetMemberValue(string name, float value) => Members[name].SetValue(this, value);

    /// <summary>The level of a unit that this one summons through the named member.</summary>
    public int CalcSubUnitLevel(string memberName, T_UNIT_DATA unit) =>
        memberName == nameof(m_TapSkillSubUnitID) ? CalcTapSkillSubUnitLevel(unit) : unit.m_Level;

    /// <summary>Grows with the skill level if the row says so; otherwise it is the summoner's level.</summary>
    public int CalcTapSkillSubUnitLevel(T_UNIT_DATA unit)
    {
        var growth = StepupData.MakeStepupDataList(m_SkillUp_StatusTable)
            .Find(line => line.m_StatsuStr == nameof(m_TapSkillSubUnitLevel));
        return growth?.CalcInt32(this, unit.m_Skill - 1) ?? unit.m_Level;
    }

    private static Type? TypeOf(string name) => Members.GetValueOrDefault(name)?.FieldType;
}
