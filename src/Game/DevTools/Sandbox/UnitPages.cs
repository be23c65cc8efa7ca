using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Pages on which developers change a unit's row in the tables. Whoever is put on the field afterwards has the new values, until the tables are
/// loaded again.
/// </summary>
public sealed class UnitPages
{
    /// <summary>How much of a unit's size its reach has at least.</summary>
    private const float LeastReach = 0.86f;

    private static readonly SkillType[] AttackSkills = [.. Enum.GetValues<SkillType>().Where(type => type is >= 0 and < SkillType.SKILL_LAST).Distinct()];

    private static readonly SecondAttackType[] Auras =
        [.. Enum.GetValues<SecondAttackType>().Where(type => type <= SecondAttackType.EF_SECOND_ATTACK_ATTACKPOWERUP_ATTR)];

    private static readonly Dictionary<SkillType, string> AttackNames = new()
    {
        [SkillType.ATTACK_SWORD] = "剣（単体）",
        [SkillType.ATTACK_SWORD_RANGE] = "剣（範囲）",
        [SkillType.ATTACK_BOW] = "弓（単体）",
        [SkillType.ATTACK_BOW_RANGE] = "弓（範囲）",
        [SkillType.ATTACK_SPEAR] = "槍（単体）",
        [SkillType.ATTACK_SPEAR_RANGE] = "槍（範囲）",
        [SkillType.ATTACK_BOMB] = "ボム",
        [SkillType.SPECIAL_DIVE] = "飛び込み",
        [SkillType.SPECIAL_HIDING] = "地下移動",
        [SkillType.ATTACK_ELECTRIC_RANGE] = "電気",
        [SkillType.ATTACK_ACHRO_RANGE] = "無属性",
        [SkillType.ATTACK_ICE_RANGE] = "氷",
        [SkillType.ATTACK_HEAL_RANGE] = "回復",
    };

    private static readonly Dictionary<SecondAttackType, string> AuraNames = new()
    {
        [SecondAttackType.EF_SECOND_ATTACK_HEAL] = "回復",
        [SecondAttackType.EF_SECOND_ATTACK_POISON] = "毒",
        [SecondAttackType.EF_SECOND_ATTACK_SLEEP] = "睡眠",
        [SecondAttackType.EF_SECOND_ATTACK_PARALYSIS_HEAL] = "麻痺＆回復",
        [SecondAttackType.EF_SECOND_ATTACK_SUBSTITUTION] = "身代わり",
        [SecondAttackType.EF_SECOND_ATTACK_BOMB] = "ばらまきボム",
        [SecondAttackType.EF_SECOND_ATTACK_ATTACKPOWERUP_ALL] = "攻撃力UP",
        [SecondAttackType.EF_SECOND_ATTACK_PARALYSIS] = "麻痺",
        [SecondAttackType.EF_SECOND_ATTACK_CONFUSION] = "混乱",
        [SecondAttackType.EF_SECOND_ATTACK_SPEEDDOWN] = "スピードダウン",
        [SecondAttackType.EF_SECOND_ATTACK_ATTACKPOWERUP_ATTR] = "攻撃力UP(同武器)",
    };

    private int _index;
    private int m_SelectSkill;

    /// <summary>The row that is changed.</summary>
    public M_UNIT_PARAM Unit => Units.FindIndex(_index);

    /// <summary>Turns to the row of a unit, if it has one.</summary>
    public void Choose(int unitID) => _index = Math.Max(Units.FindIdToIndex(unitID), 0);

    public IEnumerable<DevPage> All =>
    [
        new(Say("基本", "Unit"), () => [.. PageUnitHeader(), .. PageUnit00()]),
        new(Say("サイズ", "Size and attack"), () => [.. PageUnitHeader(), .. PageUnit01()]),
        new(Say("周辺影響", "Surroundings"), () => [.. PageUnitHeader(), .. PageUnit02()]),
        new(Say("耐性", "Resistance"), () => [.. PageUnitHeader(), .. PageUnit03()]),
        new(Say("スキル", "Skill"), () => [.. PageUnitHeader(), .. PageUnitSkill()]),
        new(Say("タップスキル", "Tap skill"), () => [.. PageUnitHeader(), .. PageUnitTapSkill()]),
        new(Say("セカンドスキル", "Second skill"), () => [.. PageUnitHeader(), .. PageUnitSecondSkill()]),
        new(Say("スキル検索", "Who has a skill"), PageUnit04),
    ];

    private static M_UNIT_PARAM_DICT Units => M_UNIT_PARAM_DICT.Instance;

    private FieldRows Fields => new(typeof(M_UNIT_PARAM), Unit);

    /// <summary>Chooses a unit out of all, or none.</summary>
    public static DevRow UnitRow(string name, Func<int> get, Action<int> set) => new()
    {
        Name = name,
        Value = () => Units.FindIndex(Units.FindIdToIndex(get()))?.GetName() ?? Say("無し", "none"),
        Step = by => set(Units.FindIndex(DevRow.Around(Units.FindIdToIndex(get()) + by, -1, Units.GetIndexMax()))?.m_UnitID ?? UNIT_DEBUG_DATA.NoUnit),
    };

    private static string Say(string japanese, string english) => RecordContext.Localized(japanese, english);

    /// <summary>One of the types that there are, by their order.</summary>
    private static DevRow TypeRow<T>(string name, Func<T> get, Action<T> set, T[] types, Dictionary<T, string> names)
        where T : struct, Enum => new()
    {
        Name = name,
        Value = () => Say(names.GetValueOrDefault(get(), "なし"), $"{get()}"),
        Step = by => set(types[DevRow.Around(Array.IndexOf(types, get()) + by, 0, types.Length)]),
    };

    private IEnumerable<DevRow> PageUnitHeader() =>
    [
        DevRow.Range(Say("ユニットIndex", "Unit"), () => _index, value => _index = value, 0, Units.GetIndexMax()),
        DevRow.Text(Say("ユニットID", "ID"), () => DevRow.Written(Unit.m_UnitID)),
        DevRow.Text(Say("ユニット名", "Name"), Unit.GetName),
    ];

    private IEnumerable<DevRow> PageUnit00()
    {
        var (unit, fields) = (Unit, Fields);
        return
        [
            Choice(Say("ユニットタイプ", "Kind"), nameof(unit.m_UnitType), 2, Say("ユニット", "Unit"), Say("スキル", "Skill"), Say("支援ユニット", "Supporter")),
            Choice(Say("配置種別", "Comes by"), nameof(unit.m_DisposeType), 2, Say("デッキ", "Deck"), Say("プログラム", "Program"), Say("キング", "King")),
            UnitRow(Say("サブユニット", "Calls"), () => unit.m_SubUnitID, id => unit.m_SubUnitID = id),
            fields.Row(nameof(unit.m_HPMaster), "HP"),
            fields.Row(nameof(unit.m_Weight), Say("密度(体重)", "Weight")),
            fields.Row(nameof(unit.m_AttackPower), Say("攻撃力", "Attack")),
            fields.Row(nameof(unit.m_AttackSpeed), Say("攻撃スピード", "Seconds per attack")),
            fields.Row(nameof(unit.m_AttackAnimTime), Say("攻撃アニメスピード", "Seconds of its motion")),
            Choice(
                Say("攻撃タイプ", "Targets"), nameof(unit.m_AttackType), 4,
                Say("地上", "Ground"), Say("地上/空中", "Ground and air"), Say("キング", "King"), Say("味方", "Friends")),
            AtLeast(Say("検索範囲", "Sight"), nameof(unit.m_AttackSearchRange), () => unit.m_AttackRange * AppManager.OneGridSize),
            AtLeast(Say("攻撃範囲", "Reach"), nameof(unit.m_AttackRange), () => unit.m_Size * LeastReach),
            fields.Row(nameof(unit.m_AttackDamageRange), Say("攻撃ダメージ範囲", "Range of damage")),
            fields.Row(nameof(unit.m_AttackThrowSpeed), Say("投擲スピード", "Speed of throws")),
            Choice(Say("移動タイプ", "Moves"), nameof(unit.m_MoveType), 2, Say("地上", "Ground"), Say("空中", "Air")),
            fields.Row(nameof(unit.m_TowerUnit), Say("タワーフラグ", "Tower")),
            fields.Row(nameof(unit.m_Cost), Say("コスト", "Cost")),
            fields.Row(nameof(unit.m_MoveSpeed), Say("移動スピード", "Speed")),
            fields.Row(nameof(unit.m_MoveWaitTime), Say("移動待機時間", "Seconds before it goes")),
            fields.Row(nameof(unit.m_SkillType), Say("スキルタイプ", "Skill type")),
            fields.Row(nameof(unit.m_TapSkillType), Say("タップスキルタイプ", "Tap skill type")),
            fields.Row(nameof(unit.m_SubSkillType), Say("サブスキルタイプ", "Sub-skill type")),
            fields.Row(nameof(unit.m_SecondAttackType), Say("セカンドスキルタイプ", "Second skill type")),
            fields.Row(nameof(unit.m_DeadSkillType), Say("死亡スキルタイプ", "Dying skill type")),
        ];

        // Some values are told apart, but not to be chosen.
        DevRow Choice(string name, string field, int choices, params string[] texts) =>
            DevRow.Choice(name, () => fields.GetInt(field), _ => { }, texts) with
            {
                Step = by => fields.SetInt(field, DevRow.Around(fields.GetInt(field) + by, 0, choices)),
            };

        DevRow AtLeast(string name, string field, Func<float> least) =>
            DevRow.Entry(name, DevEntry.Of(() => fields.GetFloat(field), value => fields.SetFloat(field, MathF.Max(value, least()))));
    }

    private IEnumerable<DevRow> PageUnit01()
    {
        var (unit, fields) = (Unit, Fields);
        return
        [
            fields.Row(nameof(unit.m_PutCount), Say("設置数", "Units per card")),
            fields.Row(nameof(unit.m_Size), Say("サイズ", "Size")),
            fields.Row(nameof(unit.m_CollisionSize), Say("コリジョンサイズ", "Body")),
            fields.Row(nameof(unit.m_HitCollisionSize), Say("ヒットコリジョンサイズ", "Body that is hit")),
            TypeRow(Say("攻撃タイプ", "Attack"), () => unit.m_SkillType, type => unit.m_SkillType = type, AttackSkills, AttackNames),
        ];
    }

    private IEnumerable<DevRow> PageUnit02()
    {
        var (unit, fields) = (Unit, Fields);
        return
        [
            TypeRow(Say("自己周辺影響攻撃", "Effect around it"), () => unit.m_SecondAttackType, type => unit.m_SecondAttackType = type, Auras, AuraNames),
            fields.Row(nameof(unit.m_SecondAttackRange), Say("自己周辺影響範囲", "Its range")),
            fields.Row(nameof(unit.m_SecondAttackBombCount), Say("ボム配置数", "Bombs")),
            fields.Row(nameof(unit.m_SecondAttackBombTimming), Say("ボム配置タイミング", "Seconds per bomb")),
            fields.Row(nameof(unit.m_SecondAttackBombAreaAng), Say("ボム配置範囲(角度)", "Angle of bombs")),
            fields.Row(nameof(unit.m_SecondAttackBombLength), Say("ボム投擲距離", "Way of bombs")),
            fields.Row(nameof(unit.m_SecondAttackBombRange), Say("ボム反応範囲", "Bombs feel as far")),
        ];
    }

    private IEnumerable<DevRow> PageUnit03()
    {
        var unit = Unit;
        return
        [
            Resists(Say("耐性：麻痺", "Paralysis"), ResistanceAttr.PARALYSIS),
            Resists(Say("耐性：混乱", "Confusion"), ResistanceAttr.CONFUSION),
            Resists(Say("耐性：スピードダウン", "Slowing"), ResistanceAttr.SPEEDDOWN),
            Resists(Say("耐性：毒", "Poison"), ResistanceAttr.POISON),
            Resists(Say("耐性：睡眠", "Sleep"), ResistanceAttr.SLEEP),
        ];

        DevRow Resists(string name, ResistanceAttr what) =>
            DevRow.Switch(name, () => (unit.m_ResistanceAttr & what) != 0, _ => unit.m_ResistanceAttr ^= what);
    }

    private IEnumerable<DevRow> PageUnitSkill() => Fields.Between(nameof(M_UNIT_PARAM.m_SkillType), nameof(M_UNIT_PARAM.m_AttackNockBackPower));

    private IEnumerable<DevRow> PageUnitTapSkill() => Fields.Between(nameof(M_UNIT_PARAM.m_TapSkillType), nameof(M_UNIT_PARAM.m_TapSkillBombThrowSpeed));

    private IEnumerable<DevRow> PageUnitSecondSkill() =>
        Fields.Between(nameof(M_UNIT_PARAM.m_SecondAttackType), nameof(M_UNIT_PARAM.m_SecondAttackSubUnitCount));

    /// <summary>Every unit that has a type of skill, and in which of its fields.</summary>
    private IEnumerable<DevRow> PageUnit04()
    {
        yield return DevRow.Entry(Say("検索スキルタイプ", "Type of skill"), DevEntry.Of(() => m_SelectSkill, value => m_SelectSkill = value));
        yield return DevRow.Press((Say("検索", "Search"), () => { }));
        foreach (var unit in Units.GetDictionary().Values.Where(_ => m_SelectSkill != 0))
        {
            (string Field, int Type)[] skills =
            [
                (nameof(unit.m_SkillType), (int)unit.m_SkillType), (nameof(unit.m_TapSkillType), (int)unit.m_TapSkillType),
                (nameof(unit.m_SubSkillType), (int)unit.m_SubSkillType), (nameof(unit.m_SecondAttackType), (int)unit.m_SecondAttackType),
                (nameof(unit.m_DeadSkillType), (int)unit.m_DeadSkillType),
            ];
            foreach (var (field, _) in skills.Where(skill => skill.Type == m_SelectSkill))
            {
                yield return DevRow.Text($"{unit.GetName()}.{field}");
            }
        }
    }
}
