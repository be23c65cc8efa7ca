using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Pages on which developers change a unit's row in the tables. Units placed afterwards have the new values, until the tables are reloaded.
/// </summary>
public sealed class UnitPages
{
    /// <summary>Minimum reach, as a fraction of the unit's size.</summary>
    private const float LeastReach = 0.86f;

    private static readonly SkillType[] AttackSkills =
        [.. Enum.GetValues<SkillType>().Where(type => type is >= 0 and < SkillType.SKILL_LAST).Distinct()];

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

    private readonly FieldRows _fields;

    private int _index;
    private int _selectSkill;

    public UnitPages() => _fields = new FieldRows(typeof(M_UNIT_PARAM), () => Unit);

    /// <summary>The row to change.</summary>
    public M_UNIT_PARAM Unit => Units.FindIndex(_index)!;

    /// <summary>Selects the row of a unit, if it has one.</summary>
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

    /// <summary>Selects any unit, or none.</summary>
    public static DevRow UnitRow(string name, Func<int> get, Action<int> set) => new()
    {
        Name = name,
        Value = () => Units.FindIndex(Units.FindIdToIndex(get()))?.GetName() ?? Say("無し", "none"),
        Step = by => set(
            Units.FindIndex(DevRow.Around(Units.FindIdToIndex(get()) + by, -1, Units.GetIndexMax()))?.m_UnitID ?? UNIT_DEBUG_DATA.NoUnit),
    };

    /// <summary>The same by the unit's ID. Unknown IDs change nothing.</summary>
    public static DevRow IDRow(Func<int> get, Action<int> set)
    {
        var entry = DevEntry.Of(get, id =>
        {
            if (Units.IsID(id))
            {
                set(id);
            }
        });
        return DevRow.Entry(Say("ユニットID", "ID"), entry with { Read = () => get() < 0 ? "-" : DevRow.Written(get()) });
    }

    private static string Say(string japanese, string english) => RecordContext.Localized(japanese, english);

    /// <summary>Selects one of the existing types, in their order.</summary>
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
        IDRow(() => Unit.m_UnitID, Choose),
        DevRow.Text(Say("ユニット名", "Name"), () => Unit.GetName()),
    ];

    private IEnumerable<DevRow> PageUnit00()
    {
        return
        [
            Choice(Say("ユニットタイプ", "Kind"), nameof(Unit.m_UnitType), 2, Say("ユニット", "Unit"), Say("スキル", "Skill"), Say("支援ユニット", "Supporter")),
            Choice(Say("配置種別", "Comes by"), nameof(Unit.m_DisposeType), 2, Say("デッキ", "Deck"), Say("プログラム", "Program"), Say("キング", "King")),
            UnitRow(Say("サブユニット", "Calls"), () => Unit.m_SubUnitID, id => Unit.m_SubUnitID = id),
            _fields.Row(nameof(Unit.m_HPMaster), "HP"),
            _fields.Row(nameof(Unit.m_Weight), Say("密度(体重)", "Weight")),
            _fields.Row(nameof(Unit.m_AttackPower), Say("攻撃力", "Attack")),
            _fields.Row(nameof(Unit.m_AttackSpeed), Say("攻撃スピード", "Seconds per attack")),
            _fields.Row(nameof(Unit.m_AttackAnimTime), Say("攻撃アニメスピード", "Seconds of its motion")),
            Choice(
                Say("攻撃タイプ", "Targets"), nameof(Unit.m_AttackType), 4,
                Say("地上", "Ground"), Say("地上/空中", "Ground and air"), Say("キング", "King"), Say("味方", "Friends")),
            AtLeast(Say("検索範囲", "Sight"), nameof(Unit.m_AttackSearchRange), () => Unit.m_AttackRange * AppManager.OneGridSize),
            AtLeast(Say("攻撃範囲", "Reach"), nameof(Unit.m_AttackRange), () => Unit.m_Size * LeastReach),
            _fields.Row(nameof(Unit.m_AttackDamageRange), Say("攻撃ダメージ範囲", "Range of damage")),
            _fields.Row(nameof(Unit.m_AttackThrowSpeed), Say("投擲スピード", "Speed of throws")),
            Choice(Say("移動タイプ", "Moves"), nameof(Unit.m_MoveType), 2, Say("地上", "Ground"), Say("空中", "Air")),
            _fields.Row(nameof(Unit.m_TowerUnit), Say("タワーフラグ", "Tower")),
            _fields.Row(nameof(Unit.m_Cost), Say("コスト", "Cost")),
            _fields.Row(nameof(Unit.m_MoveSpeed), Say("移動スピード", "Speed")),
            _fields.Row(nameof(Unit.m_MoveWaitTime), Say("移動待機時間", "Seconds before it goes")),
            _fields.Row(nameof(Unit.m_SkillType), Say("スキルタイプ", "Skill type")),
            _fields.Row(nameof(Unit.m_TapSkillType), Say("タップスキルタイプ", "Tap skill type")),
            _fields.Row(nameof(Unit.m_SubSkillType), Say("サブスキルタイプ", "Sub-skill type")),
            _fields.Row(nameof(Unit.m_SecondAttackType), Say("セカンドスキルタイプ", "Second skill type")),
            _fields.Row(nameof(Unit.m_DeadSkillType), Say("死亡スキルタイプ", "Dying skill type")),
        ];

        // Some values are displayed but can't be selected.
        DevRow Choice(string name, string field, int choices, params string[] texts) =>
            DevRow.Choice(name, () => _fields.GetInt(field), _ => { }, texts) with
            {
                Step = by => _fields.SetInt(field, DevRow.Around(_fields.GetInt(field) + by, 0, choices)),
            };

        DevRow AtLeast(string name, string field, Func<float> least) =>
            DevRow.Entry(name, DevEntry.Of(() => _fields.GetFloat(field), value => _fields.SetFloat(field, MathF.Max(value, least()))));
    }

    private IEnumerable<DevRow> PageUnit01() =>
    [
        _fields.Row(nameof(Unit.m_PutCount), Say("設置数", "Units per card")),
        _fields.Row(nameof(Unit.m_Size), Say("サイズ", "Size")),
        _fields.Row(nameof(Unit.m_CollisionSize), Say("コリジョンサイズ", "Body")),
        _fields.Row(nameof(Unit.m_HitCollisionSize), Say("ヒットコリジョンサイズ", "Body that is hit")),
        TypeRow(Say("攻撃タイプ", "Attack"), () => Unit.m_SkillType, type => Unit.m_SkillType = type, AttackSkills, AttackNames),
    ];

    private IEnumerable<DevRow> PageUnit02() =>
    [
        TypeRow(Say("自己周辺影響攻撃", "Effect around it"), () => Unit.m_SecondAttackType, type => Unit.m_SecondAttackType = type, Auras, AuraNames),
        _fields.Row(nameof(Unit.m_SecondAttackRange), Say("自己周辺影響範囲", "Its range")),
        _fields.Row(nameof(Unit.m_SecondAttackBombCount), Say("ボム配置数", "Bombs")),
        _fields.Row(nameof(Unit.m_SecondAttackBombTimming), Say("ボム配置タイミング", "Seconds per bomb")),
        _fields.Row(nameof(Unit.m_SecondAttackBombAreaAng), Say("ボム配置範囲(角度)", "Angle of bombs")),
        _fields.Row(nameof(Unit.m_SecondAttackBombLength), Say("ボム投擲距離", "Way of bombs")),
        _fields.Row(nameof(Unit.m_SecondAttackBombRange), Say("ボム反応範囲", "Bombs feel as far")),
    ];

    private IEnumerable<DevRow> PageUnit03()
    {
        return
        [
            Resists(Say("耐性：麻痺", "Paralysis"), ResistanceAttr.PARALYSIS),
            Resists(Say("耐性：混乱", "Confusion"), ResistanceAttr.CONFUSION),
            Resists(Say("耐性：スピードダウン", "Slowing"), ResistanceAttr.SPEEDDOWN),
            Resists(Say("耐性：毒", "Poison"), ResistanceAttr.POISON),
            Resists(Say("耐性：睡眠", "Sleep"), ResistanceAttr.SLEEP),
        ];

        DevRow Resists(string name, ResistanceAttr what) =>
            DevRow.Switch(name, () => (Unit.m_ResistanceAttr & what) != 0, _ => Unit.m_ResistanceAttr ^= what);
    }

    private IEnumerable<DevRow> PageUnitSkill() => _fields.Between(nameof(M_UNIT_PARAM.m_SkillType), nameof(M_UNIT_PARAM.m_AttackNockBackPower));

    private IEnumerable<DevRow> PageUnitTapSkill() =>
        _fields.Between(nameof(M_UNIT_PARAM.m_TapSkillType), nameof(M_UNIT_PARAM.m_TapSkillBombThrowSpeed));

    private IEnumerable<DevRow> PageUnitSecondSkill() =>
        _fields.Between(nameof(M_UNIT_PARAM.m_SecondAttackType), nameof(M_UNIT_PARAM.m_SecondAttackSubUnitCount));

    /// <summary>Lists all units that have a type of skill, with the field that contains it.</summary>
    private IEnumerable<DevRow> PageUnit04()
    {
        yield return DevRow.Entry(Say("検索スキルタイプ", "Type of skill"), DevEntry.Of(() => _selectSkill, value => _selectSkill = value));
        yield return DevRow.Press((Say("検索", "Search"), () => { }));
        foreach (var unit in Units.GetDictionary().Values.Where(_ => _selectSkill != 0))
        {
            (string Field, int Type)[] skills =
            [
                (nameof(unit.m_SkillType), (int)unit.m_SkillType), (nameof(unit.m_TapSkillType), (int)unit.m_TapSkillType),
                (nameof(unit.m_SubSkillType), (int)unit.m_SubSkillType), (nameof(unit.m_SecondAttackType), (int)unit.m_SecondAttackType),
                (nameof(unit.m_DeadSkillType), (int)unit.m_DeadSkillType),
            ];
            foreach (var (field, _) in skills.Where(skill => skill.Type == _selectSkill))
            {
                yield return DevRow.Text($"{unit.GetName()}.{field}");
            }
        }
    }
}
