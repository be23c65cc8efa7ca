namespace Quillmoor.Records;

/// <summary>The costs of upgrades, by pattern. Steps are found by the value before the upgrade.</summary>
public sealed class M_STEP_PTN_LIST() : DB_TASK_TEMPLATE("M_STEP_PTN")
{
    private Dictionary<int, List<M_STEP_PTN>> _patternList = [];

    public static M_STEP_PTN_LIST Instance { get; } = new();

    public void InitList(IEnumerable<M_STEP_PTN> rows)
    {
        _patternList = rows.GroupBy(row => row.m_Ptn).ToDictionary(pattern => pattern.Key, pattern => pattern.ToList());
        SetStateOK();
    }

    public override void ResponseJson(string json) => InitList(JsonHelper.TableListFromJson<M_STEP_PTN>(json));

    public M_STEP_PTN? FindStep(int pattern, int step) => _patternList.GetValueOrDefault(pattern)?.Find(row => row.m_Step == step);

    /// <summary>The highest value that a unit can reach.</summary>
    public int GetMaxStep(int pattern) => (_patternList.GetValueOrDefault(pattern)?.Count ?? 0) + 1;

    /// <summary>Each feature has separate materials for levels; the row contains only their last digit.</summary>
    public M_STEP_PTN? FindStep_Level(int pattern, int step, FeatureType feature)
    {
        var row = FindStep(pattern, step)?.Clone();
        if (row != null)
        {
            var materials = JsonHelper.ArryFromJson(row.m_Material_ItemIDJson);
            row.m_Material_ItemIDJson = JsonHelper.ArryToJson(materials.Select(id => (int)feature * 10 + id));
        }

        return row;
    }

    /// <summary>The copies with which a unit rises from a class to the next; 0 at the top.</summary>
    public int CountCopies(int pattern, int unitClass) =>
        FindStep(pattern, unitClass) is { } row ? JsonHelper.ArryFromJson(row.m_Material_ItemNumJson).FirstOrDefault() : 0;

    /// <summary>The unit's duplicates are used first: the returned counts are the number still needed and the full number.</summary>
    public M_STEP_PTN? FindStep_Class(int pattern, int step, int duplicates)
    {
        var row = FindStep(pattern, step)?.Clone();
        if (row != null)
        {
            var needed = CountCopies(pattern, step);
            row.m_Material_ItemNumJson = JsonHelper.ArryToJson([Math.Max(needed - duplicates, 0), needed]);
        }

        return row;
    }
}
