namespace Quillmoor.Records;

using RateMap = Dictionary<int, Dictionary<int, float>>;

/// <summary>Damage factors between features, from tap skills to features, and between units. Pairs without a row have 1.</summary>
public sealed class M_COMPATIBILITY_DICT() : DB_TASK_TEMPLATE("M_COMPATIBILITY")
{
    private static readonly Dictionary<int, float> Empty = [];

    public static M_COMPATIBILITY_DICT Instance { get; } = new();

    public RateMap m_Feature { get; private set; } = [];

    public RateMap m_FeatureTap { get; private set; } = [];

    public RateMap m_Unit { get; private set; } = [];

    public void InitList(IEnumerable<M_COMPATIBILITY> feature, IEnumerable<M_COMPATIBILITY> featureTap, IEnumerable<M_COMPATIBILITY> unit)
    {
        m_Feature = ListToDict(feature);
        m_FeatureTap = ListToDict(featureTap);
        m_Unit = ListToDict(unit);
        SetStateOK();
    }

    public override void ResponseJson(string json)
    {
        var answer = JsonOverlay.Read<Answer>(json);
        InitList(answer.M_COMPATIBILITY_FEATURE, answer.M_COMPATIBILITY_FEATURE_TAP, answer.M_COMPATIBILITY_UNIT);
    }

    public static RateMap ListToDict(IEnumerable<M_COMPATIBILITY> rows)
    {
        var map = new RateMap();
        foreach (var row in rows)
        {
            if (!map.TryGetValue(row.m_FromID, out var rates))
            {
                map.Add(row.m_FromID, rates = []);
            }

            if (!rates.TryAdd(row.m_ToID, row.m_Value))
            {
                RecordContext.LogError($"ListToDict error : From={row.m_FromID} / To={row.m_ToID}");
            }
        }

        return map;
    }

    public static float GetCompatibilityRate(RateMap map, int from, int to) =>
        map.TryGetValue(from, out var rates) && rates.TryGetValue(to, out var rate) ? rate : 1.0f;

    public float GetFeatureCompatibilityRate(int attacker, int defender) => GetCompatibilityRate(m_Feature, attacker, defender);

    public float GetTapFeatureCompatibilityRate(int tapSkill, int defender) => GetCompatibilityRate(m_FeatureTap, tapSkill, defender);

    public float GetUnitCompatibilityRate(int attackerID, int defenderID) => GetCompatibilityRate(m_Unit, attackerID, defenderID);

    /// <summary>All factors of one attacking unit. Read-only.</summary>
    public Dictionary<int, float> GetUnitAttribute(int unitID) => m_Unit.GetValueOrDefault(unitID, Empty);

    private sealed class Answer
    {
        public List<M_COMPATIBILITY> M_COMPATIBILITY_FEATURE = [];
        public List<M_COMPATIBILITY> M_COMPATIBILITY_FEATURE_TAP = [];
        public List<M_COMPATIBILITY> M_COMPATIBILITY_UNIT = [];
    }
}
