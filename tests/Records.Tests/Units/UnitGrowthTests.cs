namespace Quillmoor.Records.Tests;

[Collection(SharedTables.Name)]
public class UnitGrowthTests
{
    private static UNIT_INFO Info(M_UNIT_PARAM row, int unitClass = 1, int level = 1, int skill = 1)
    {
        var info = new UNIT_INFO();
        info.SetDataParam(new T_UNIT_DATA { m_UnitID = row.m_UnitID, m_ClassID = unitClass, m_Level = level, m_Skill = skill }, row);
        return info;
    }

    [Theory]
    [InlineData("+:1:10:m_HPMaster", 1, 100)]
    [InlineData("+:1:10:m_HPMaster", 5, 140)]
    [InlineData("-:2:10:m_HPMaster", 6, 80)]
    [InlineData("+:-1:10:m_HPMaster", 3, 80)]
    [InlineData("+:0:10:m_HPMaster", 9, 100)]
    [InlineData("*:2:1.1:m_HPMaster", 6, 121)]
    [InlineData("+:1:0.3:m_HPMaster", 4, 100)]
    [InlineData("+:1:10:m_HPMaster\r\n*:1:2:m_HPMaster", 2, 220)]
    [InlineData("+:1:10\n+:x:10:m_HPMaster\n+:1:10:m_Name_JP\n+:1:10:m_Nothing", 5, 100)]
    public void Growth_tables_apply_line_by_line(string table, int level, int expected)
    {
        var row = new M_UNIT_PARAM { m_HPMaster = 100, m_ClassID = 1, m_LevelUp_StatusTable = table };
        Assert.Equal(expected, Info(row, level: level).HpMax);
        Assert.Equal(100, row.m_HPMaster);
    }

    [Fact]
    public void Whole_numbers_are_rounded_down_and_fractions_kept()
    {
        var row = new M_UNIT_PARAM
        {
            m_AttackPower = 50,
            m_MoveSpeed = 1,
            m_ClassID = 1,
            m_HPMaster = 20110035,
            m_LevelUp_StatusTable = "*:2:1.1:m_AttackPower\n*:1:1.1:m_MoveSpeed\n+:9:1:m_HPMaster"
        };
        var grown = Info(row, level: 6).ParamCalc;
        Assert.Equal((60, 20110035), (grown.m_AttackPower, grown.m_HPMaster));
        Assert.Equal(1.6105102f, grown.m_MoveSpeed);
    }

    [Fact]
    public void Class_level_and_skill_grow_in_order()
    {
        var row = new M_UNIT_PARAM
        {
            m_HPMaster = 100,
            m_ClassID = 2,
            m_ClassUp_StatusTable = "+:1:10:m_HPMaster",
            m_LevelUp_StatusTable = "*:1:2:m_HPMaster",
            m_SkillUp_StatusTable = "+:1:1:m_HPMaster"
        };
        Assert.Equal(241, Info(row, unitClass: 4, level: 2, skill: 2).HpMax);
        Assert.Equal(90, Info(row, unitClass: 1).HpMax);
        Assert.Equal(4, Info(row, unitClass: 4).ParamCalc.m_ClassID);
    }

    [Fact]
    public void Battle_set_up_keeps_the_owned_unit_as_is()
    {
        var row = new M_UNIT_PARAM { m_HPMaster = 999, m_AttackPower = 1, m_ClassID = 1, m_LevelUp_StatusTable = "+:1:1:m_HPMaster" };
        var info = Info(row);
        var owned = info.Data;
        info.BattleCalcSetup(2);
        Assert.Equal((1001, 3, 1), (info.HpMax, info.Level, owned.m_Level));

        info.BattleCalcSetupLevelFix(1);
        info.UnitAIParamCalc();
        Assert.Equal((799, 0, 0f), (info.HpMax, info.Attack, info.AttackSec));
    }

    [Fact]
    public void Summoned_units_inherit_class_skill_and_root()
    {
        M_UNIT_PARAM_DICT.Instance.InitList(
        [
            new M_UNIT_PARAM
            {
                m_UnitID = 7, m_ClassID = 1, m_SubUnitID = 8, m_TapSkillSubUnitID = 9, m_TapSkillSubUnitLevel = 2,
                m_SkillUp_StatusTable = "+:1:3:m_TapSkillSubUnitLevel"
            },
            new M_UNIT_PARAM { m_UnitID = 8, m_ClassID = 1 },
            new M_UNIT_PARAM { m_UnitID = 9, m_ClassID = 1 }
        ]);
        var summoner = new UNIT_INFO();
        summoner.SetDataParam(new T_UNIT_DATA { m_UnitID = 7, m_ClassID = 2, m_Level = 20, m_Skill = 3 });

        var sub = summoner.CreateSubUnitInfo()!;
        var tapped = summoner.CreateSubUnitInfo("m_TapSkillSubUnitID")!;
        var nested = sub.CreateCloneUnitInfo();

        Assert.Equal((8, 20, 2, 3, 7), (sub.ID, sub.Level, sub.Data.m_ClassID, sub.Data.m_Skill, sub.RootUnitID));
        Assert.Equal((9, 8), (tapped.ID, tapped.Level));
        Assert.Equal((8, 7, false), (nested.ID, nested.RootUnitID, nested.IsRootUnitID));
        Assert.Throws<KeyNotFoundException>(() => new UNIT_INFO().SetDataParam(new T_UNIT_DATA { m_UnitID = 99 }));
    }

    [Fact]
    public void A_unit_is_serialised_completely()
    {
        var row = new M_UNIT_PARAM { m_UnitID = 5, m_ClassID = 1, m_SkillType = SkillType.ATTACK_ACHRO, m_MoveSpeed = 0.1f };
        var sent = Info(row);
        Assert.True(azSerializer.TryDeserialize<UNIT_INFO>(azSerializer.Serialize(sent), out var read));
        Assert.Equal(JsonOverlay.Write(sent), JsonOverlay.Write(read!));
    }

    [Theory]
    [InlineData("", true, false)]
    [InlineData("2020-01-10 12:00:00", true, false)]
    [InlineData("2020-01-11 12:00:00", false, true)]
    [InlineData("2020-01-11 12:00:01", false, false)]
    public void Releases_are_announced_a_day_before(string release, bool open, bool soon)
    {
        var clock = RecordContext.Now;
        RecordContext.Now = () => new DateTime(2020, 1, 10, 12, 0, 0);
        var row = new M_UNIT_PARAM { m_OpenDatetime = release };
        Assert.Equal((open, soon), (row.IsOpenDatetime, row.IsComingSoon));
        RecordContext.Now = clock;
    }
}
