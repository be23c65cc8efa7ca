using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>Sorting and filtering of the unit list, and the texts of values.</summary>
public sealed class UnitListTests
{
    [Theory]
    [InlineData(ESort.eSORT_LV, true, "3 1 2")]
    [InlineData(ESort.eSORT_LV, false, "2 1 3")]
    [InlineData(ESort.eSORT_COST, true, "2 1 3")]
    [InlineData(ESort.eSORT_ATTACK_SEC, true, "3 2 1")]
    [InlineData(ESort.eSORT_NUM, true, "1 2 3")]
    public void Units_are_ordered_by_a_value_and_then_by_their_ids(ESort key, bool ascending, string expected)
    {
        List<UNIT_INFO> units = [Unit(1, 4, 3, 90, 1), Unit(2, 4, 2, 30, 0), Unit(3, 1, 5, 20, 2)];
        UnitOrder.Sort(units, key, ascending);
        Assert.Equal(expected, string.Join(' ', units.Select(u => u.ID)));
    }

    [Fact]
    public void Names_are_sorted_phonetically()
    {
        string[] names = ["ウシ", "いぬ", "イタチ", "うさぎ", "王", "Zebra", "ape"];
        var units = names.Select((name, i) => Unit(i, 0, 0, 0, 0)).ToList();
        units.ForEach(unit => (unit.ParamCalc.m_Name_JP, unit.ParamCalc.m_Name_EN) = (names[unit.ID], names[unit.ID]));
        UnitOrder.Sort(units, ESort.eSORT_NAME, ascending: true);
        Assert.Equal(["ape", "Zebra", "イタチ", "いぬ", "うさぎ", "ウシ", "王"], units.Select(unit => unit.ParamCalc.GetName()));
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(1 << 5, true)]
    [InlineData(1 << 4, false)]
    [InlineData((1 << 10) | (1 << 11), true)]
    [InlineData((1 << 10) | (1 << 3), false)]
    public void A_filter_matches_any_option_of_each_group(uint filter, bool passes)
    {
        var archer = new M_UNIT_PARAM { m_AttackType = AttackType.ALL, m_MoveType = MoveType.SKY, m_Feature = FeatureType.LONG_RANGE };
        Assert.Equal(passes, UnitFilter.Passes(filter, archer));
    }

    [Theory]
    [InlineData(0, "----")]
    [InlineData(5, "Paralysis,Poison")]
    [InlineData(4095, "All effects")]
    public void Effects_are_listed(int bits, string expected)
    {
        RecordContext.Language = eLanguage.EN;
        Assert.Equal(expected, Menu_Profile_UnitStatus.GetST_String(bits));
    }

    /// <summary>It is in no column, so tables give it any name.</summary>
    [Fact]
    public void Damage_per_second_is_shown_whatever_its_name()
    {
        RecordContext.Language = eLanguage.EN;
        var value = new StatusData { m_StatsuNo = 53, m_StatsuStr = "m_AttackSec" };
        Assert.Equal("20/s", Menu_Profile_UnitStatus.GetValue_String(Unit(1, level: 1, cost: 1, attack: 30, seconds: 1.5f), value));
    }

    [Theory]
    [InlineData(1.45f, 12, 11)]
    [InlineData(1.5f, 12, 0)]
    [InlineData(9, 1, 0)]
    public void Photos_play_eight_frames_a_second(float seconds, int frames, int expected) =>
        Assert.Equal(expected, Menu_Profile_UnitPhotoPopup.FrameAt(seconds, frames));

    private static UNIT_INFO Unit(int id, int level, int cost, int attack, float seconds) => new()
    {
        m_UnitData = new T_UNIT_DATA { m_UnitID = id, m_Level = level },
        m_UnitParam_Calc = new M_UNIT_PARAM { m_UnitID = id, m_Cost = cost, m_AttackPower = attack, m_AttackSpeed = seconds },
    };
}
