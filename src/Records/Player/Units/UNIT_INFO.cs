using MessagePack;

namespace Quillmoor.Records;

/// <summary>A specific unit with its master row and a copy of that row that includes its upgrades.</summary>
[MessagePackObject(true)]
public sealed partial class UNIT_INFO
{
    /// <summary>Higher levels aren't shown to players.</summary>
    public const int HighestShownLevel = 99;

    private const float ComputerUnitRate = 0.8f;

    /// <summary>Upper limit for the classes, levels and skill levels of any unit.</summary>
    private const uint MostSteps = 1000;

    /// <summary>This unit always counts as a root unit, no matter what summoned it.</summary>
    private const int AlwaysRootUnitID = 110034;

    /// <summary>The unit that summoned this one or that it is a copy of; 0 = itself.</summary>
    public int m_RootUnitID;

    /// <summary>Shared with the player's state until a battle set-up method clones it.</summary>
    public T_UNIT_DATA m_UnitData = new();

    public M_UNIT_PARAM m_UnitParam_Base = new();
    public M_UNIT_PARAM m_UnitParam_Calc = new();

    [IgnoreMember] public T_UNIT_DATA Data => m_UnitData;

    [IgnoreMember] public M_UNIT_PARAM ParamBase => m_UnitParam_Base;

    [IgnoreMember] public M_UNIT_PARAM ParamCalc => m_UnitParam_Calc;

    [IgnoreMember] public int ID => m_UnitData.m_UnitID;

    [IgnoreMember] public int Level => m_UnitData.m_Level;

    [IgnoreMember] public bool IsKing => m_UnitParam_Calc.IsKing;

    [IgnoreMember] public bool IsSkillUnit => m_UnitParam_Calc.IsSkillUnit;

    [IgnoreMember] public int HpMax => m_UnitParam_Calc.m_HPMaster;

    [IgnoreMember] public int Attack => m_UnitParam_Calc.m_AttackPower;

    [IgnoreMember]
    public float AttackSec => m_UnitParam_Calc.m_AttackPower / (m_UnitParam_Calc.m_AttackSpeed > 0 ? m_UnitParam_Calc.m_AttackSpeed : 1);

    [IgnoreMember] public int RootUnitID => m_RootUnitID != 0 ? m_RootUnitID : m_UnitParam_Base.m_UnitID;

    [IgnoreMember]
    public bool IsRootUnitID => RootUnitID == m_UnitParam_Base.m_UnitID || m_UnitParam_Base.m_UnitID == AlwaysRootUnitID;

    /// <summary>Sets the unit and its master row, by default the one with the unit's id.</summary>
    public void SetDataParam(T_UNIT_DATA unit, M_UNIT_PARAM? row = null)
    {
        m_UnitData = unit;
        m_UnitParam_Base = row
            ?? M_UNIT_PARAM_DICT.Instance.Find(unit.m_UnitID)
            ?? throw new KeyNotFoundException($"There is no master row for unit {unit.m_UnitID}.");
        UnitParamCalc();
    }

    /// <summary>
    /// Recalculates the unit's values from the tables, because another client only decides on the unit and its upgrades. Returns false when
    /// there can't be such a unit.
    /// </summary>
    public bool TakeParamFromTables()
    {
        if (m_UnitData is not { } unit
            || (uint)unit.m_ClassID > MostSteps
            || (uint)unit.m_Level > MostSteps
            || (uint)unit.m_Skill > MostSteps
            || M_UNIT_PARAM_DICT.Instance.Find(unit.m_UnitID) is not { } row)
        {
            return false;
        }

        SetDataParam(unit, row);
        return true;
    }

    public void UnitParamCalc()
    {
        var row = m_UnitParam_Base.Clone();
        row.m_ClassID = m_UnitData.m_ClassID;
        StepupData.CalcUpdate_UnitParam_FromClass(row, m_UnitData.m_ClassID - m_UnitParam_Base.m_ClassID);
        StepupData.CalcUpdate_UnitParam_FromLevel(row, m_UnitData.m_Level);
        StepupData.CalcUpdate_UnitParam_FromSkill(row, m_UnitData.m_Skill);
        m_UnitParam_Calc = row;
    }

    public void UnitDataClone() => m_UnitData = m_UnitData.Clone();

    public void BattleCalcSetup(int addedLevels) =>
        BattleCalcSetupLevel(m_UnitData.m_ClassID, m_UnitData.m_Level + addedLevels, m_UnitData.m_Skill);

    public void BattleCalcSetupLevelFix(int level) => BattleCalcSetupLevel(m_UnitData.m_ClassID, level, m_UnitData.m_Skill);

    public void BattleCalcSetupLevel(int unitClass, int level, int skill)
    {
        UnitDataClone();
        m_UnitData.m_ClassID = unitClass;
        m_UnitData.m_Level = level;
        m_UnitData.m_Skill = skill;
        UnitParamCalc();
    }

    /// <summary>Makes a computer player's unit slightly weaker than a player's.</summary>
    public void UnitAIParamCalc()
    {
        m_UnitParam_Calc.m_HPMaster = (int)(m_UnitParam_Calc.m_HPMaster * ComputerUnitRate);
        m_UnitParam_Calc.m_AttackPower = (int)(m_UnitParam_Calc.m_AttackPower * ComputerUnitRate);
    }

    /// <summary>Whether the member of the master row has the id of a unit that can be called: the table may lack it.</summary>
    public bool Calls(string memberName) =>
        m_UnitParam_Calc.GetMemberValue_Int(memberName) is not 0 and var id && M_UNIT_PARAM_DICT.Instance.IsID(id);

    /// <summary>Creates the unit that this one summons, given the member of the master row with its id; null if it calls nobody.</summary>
    public UNIT_INFO? CreateSubUnitInfo(string memberName = "")
    {
        if (memberName == "")
        {
            memberName = nameof(M_UNIT_PARAM.m_SubUnitID);
        }

        if (!Calls(memberName))
        {
            return null;
        }

        var unit = m_UnitData.Clone();
        unit.m_UnitID = m_UnitParam_Calc.GetMemberValue_Int(memberName);
        unit.m_Level = m_UnitParam_Base.CalcSubUnitLevel(memberName, m_UnitData);
        return Create(unit, RootUnitID);
    }

    public UNIT_INFO CreateCloneUnitInfo()
    {
        var unit = m_UnitData.Clone();
        unit.m_UnitID = m_UnitParam_Calc.m_UnitID;
        return Create(unit, m_RootUnitID);
    }

    private static UNIT_INFO Create(T_UNIT_DATA unit, int rootUnitID)
    {
        var info = new UNIT_INFO { m_RootUnitID = rootUnitID };
        info.SetDataParam(unit);
        return info;
    }
}
