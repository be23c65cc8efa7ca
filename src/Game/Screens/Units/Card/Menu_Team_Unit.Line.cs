using System.Globalization;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>The line below the portrait: the level, or the value that the list is sorted by.</content>
public sealed partial class Menu_Team_Unit
{
    public Node m_LevelNode;
    public Label m_LevelText;
    public Image_Change m_LevelPlate;
    public Label m_SLevelText;
    public Image_Change m_SLevelPlate;

    /// <summary>Leaders' cards don't have one.</summary>
    public Menu_Team_Unit_Sort? m_SortLine;

    /// <summary>Shown while the unit can be improved.</summary>
    public Node m_Growth;

    private ESort _sort = ESort.eSORT_NUM;

    public void RefreshSort(ESort key)
    {
        _sort = key;
        RefreshCore(isReload: false);
    }

    private void RefreshLine(bool isOwned)
    {
        var unit = m_UnitInfo!;
        SetTextPlate(m_LevelText, isOwned ? unit.Level : 0);
        SetTextPlate(m_SLevelText, isOwned && unit.ParamCalc.IsSkillUp ? unit.Data.m_Skill : 0);
        m_LevelPlate.ChangeIndex(unit.IsLevelMax ? 1 : 0);
        m_SLevelPlate.ChangeIndex(
            unit.IsSkillMax || (!unit.ParamCalc.IsSkillUp && unit.IsLevelMax && unit.IsRankMax) ? 1 : 0);
        m_Growth.Active = IsGrowthBatch();
        if (m_SortLine.IsAlive())
        {
            m_LevelNode.Active = !m_SortLine.Show(unit, _sort);
        }
    }

    private static void SetTextPlate(Label label, int value)
    {
        label.Text = value == 0 ? "-" : value.ToString(CultureInfo.InvariantCulture);
        label.Tint = value == 0 ? Grey : Rgba.White;
    }
}
