using MessagePack;

namespace Quillmoor.Records;

/// <summary>One concrete unit together with its master row and a copy of that row in which its growth is worked out.</summary>
[MessagePackObject(true)]
public sealed partial class UNIT_INFO
{
    /// <summary>Players aren't told of higher ones.</summary>
    public const int HighestShownLevel = 99;

    private const float ComputerUnitRate = 0.8f;

    /// <summary>No unit has that many classes, levels or skill levels.</summary>
    private const uint MostSteps = 1000;

    /// <summary>This unit heads its own line, whatever it was summoned by.</summary>
    private const int AlwaysRootUnitID = 110034;

    /// <summary>The unit that a summoned or copied unit comes from; 0 = itself.</summary>
    public int m_RootUnitID;

    /// <summary>Shared with the player's state until one of the battle set-ups makes its own copy.</summary>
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

    /// <summary>Takes the unit and the given master row, or the one of the unit's id.</summary>
    public void SetDataParam(T_UNIT_DATA unit, M_UNIT_PARAM? row = null)
    {
        m_UnitData = unit;
        m_UnitParam_Base = row
            ?? M_UNIT_PARAM_DICT.Instance.Find(unit.m_UnitID)
            ?? throw new KeyNotFoundException($"There is no master row for unit {unit.m_UnitID}.");
        UnitParamCalc();
    }

    /// <summary>
    /// Another machine says which unit comes and how far it has grown; what such a unit can do stands in the tables. False when there can't
    /// be such a unit.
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

    /// <summary>Makes a unit of the computer player a little weaker than a player's.</summary>
    public void UnitAIParamCalc()
    {
        m_UnitParam_Calc.m_HPMaster = (int)(m_UnitParam_Calc.m_HPMaster * ComputerUnitRate);
        m_UnitParam_Calc.m_AttackPower = (int)(m_UnitParam_Calc.m_AttackPower * ComputerUnitRate);
    }

    /// <summary>The unit that this one summons; the member of the master row names it.</summary>
    public UNIT_INFO CreateSubUnitInfo(string memberName = "")
    {
        if (memberName == "")
        {
            memberName = nameof(M_UNIT_PARAM.m_SubUnitID);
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
