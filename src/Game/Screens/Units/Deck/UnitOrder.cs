using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The values by which the unit list can be sorted.</summary>
public enum ESort
{
    eSORT_CLASS = 0,
    eSORT_LV = 1,
    eSORT_COST = 2,
    eSORT_KIND = 3,
    eSORT_HP = 4,
    eSORT_ATTACK_SEC = 5,
    eSORT_NAME = 6,
    eSORT_NUM = 7,
}

/// <summary>Sorts units by one of their values, and equal ones by id to keep the order stable.</summary>
public static class UnitOrder
{
    public static void Sort(List<UNIT_INFO> units, ESort key, bool ascending) =>
        units.Sort(ascending ? (a, b) => SortExec(key, a, b) : (a, b) => SortExec(key, b, a));

    public static int SortExec(ESort key, UNIT_INFO a, UNIT_INFO b)
    {
        var order = key switch
        {
            ESort.eSORT_CLASS => a.Data.m_ClassID.CompareTo(b.Data.m_ClassID),
            ESort.eSORT_LV => a.Level.CompareTo(b.Level),
            ESort.eSORT_COST => a.ParamCalc.m_Cost.CompareTo(b.ParamCalc.m_Cost),
            ESort.eSORT_KIND => a.ParamCalc.m_Feature.CompareTo(b.ParamCalc.m_Feature),
            ESort.eSORT_HP => a.ParamCalc.m_HPMaster.CompareTo(b.ParamCalc.m_HPMaster),
            ESort.eSORT_ATTACK_SEC => a.AttackSec.CompareTo(b.AttackSec),
            ESort.eSORT_NAME => CompareNames(a.ParamCalc.GetName(), b.ParamCalc.GetName()),
            _ => 0,
        };
        return order != 0 ? order : a.ID.CompareTo(b.ID);
    }

    /// <summary>Compares names by pronunciation, ignoring which kana they are written in.</summary>
    private static int CompareNames(string a, string b) => string.Compare(Sound(a), Sound(b), StringComparison.OrdinalIgnoreCase);

    private static string Sound(string name)
    {
        const int fromKatakanaToHiragana = 'ぁ' - 'ァ';
        return string.Concat(name.Select(c => c is >= 'ァ' and <= 'ヶ' ? (char)(c + fromKatakanaToHiragana) : c));
    }
}
