namespace Quillmoor.Records.Tests;

public class SkillMasterTests
{
    private static M_SKILL_DATA_DICT Load(string json)
    {
        var skills = new M_SKILL_DATA_DICT();
        skills.InitJson(json);
        return skills;
    }

    [Fact]
    public void By_default_a_skill_hits_every_opponent_in_range()
    {
        var row = Load("""[{"m_SkillName":"ATTACK_SWORD"}]""").Find(SkillType.ATTACK_SWORD)!;

        Assert.Equal(
            (AliveType.TIME, eSkillMode.NORMAL, eTeamType.OPPONENT, eTargetType.NONE, eOmitType.NONE, eUnitSelectType.RANGE),
            (row.m_eAliveType, row.m_eSkillMode, row.m_eTargetTeam, row.m_eTargetType, row.m_eOmitType, row.m_eSelectType));
        Assert.Equal((3.0f, 1.0f), (row.m_Interval, row.m_ShadowSize));
        Assert.Empty(row.m_HitEffect);
    }

    [Fact]
    public void Names_in_a_row_are_resolved_while_it_loads()
    {
        var row = Load(
            """
            [{"m_SkillName":"ATTACK_BOW","m_AliveType":"HOMING","m_TargetTeam":"ALL","m_NextLinkSkill":[{"name":"ATTACK_BOMB"}],
              "m_FinishExecFunc":[{"name":"Damage"},{"name":"damage"},{"name":"None"}],
              "m_HitEffect":[{"name":"a","parent":"zoom","createpos":"king","side":"MY"},{"name":"b","parent":"Zoom"},{"name":"c"}]}]
            """).Find(SkillType.ATTACK_BOW)!;

        Assert.Equal((AliveType.HOMING, eTeamType.ALL), (row.m_eAliveType, row.m_eTargetTeam));
        Assert.Equal(SkillType.ATTACK_BOMB, row.m_NextLinkSkill[0].m_SkillID);
        Assert.Equal([SkillExec.Damage, SkillExec.None, SkillExec.None], row.m_FinishExecFunc.Select(f => f.Exec));
        Assert.Equal(
            [(4, 5, eEffectViewSide.MY), (0, 0, eEffectViewSide.EVERY), (0, 0, eEffectViewSide.EVERY)],
            row.m_HitEffect.Select(e => (e.parent_index, e.createpos_index, e.e_side)));
    }

    [Fact]
    public void Faulty_rows_are_skipped()
    {
        var skills = Load(
            """
            [{"m_SkillName":"NO_SUCH_SKILL"},{"m_SkillName":"GUARD","m_AliveTime":1,"m_AliveType":"SIDEWAYS"},
             {"m_SkillName":"GUARD","m_AliveTime":2},{"m_SkillName":"HEALER"}]
            """);

        Assert.Equal([SkillType.GUARD, SkillType.HEALER], skills.GetDictionary().Keys);
        Assert.Equal(1, skills.Find(SkillType.GUARD)!.m_AliveTime);
        Assert.Null(skills.Find(SkillType.ATTACK_SWORD));
    }

    [Fact]
    public void Compatibility_defaults_to_one_and_the_first_duplicate_wins()
    {
        var rates = new M_COMPATIBILITY_DICT();
        rates.ResponseJson(
            """
            {"M_COMPATIBILITY_FEATURE":[{"m_FromID":1,"m_ToID":2,"m_Value":1.5},{"m_FromID":1,"m_ToID":2,"m_Value":2}],
             "M_COMPATIBILITY_FEATURE_TAP":[{"m_FromID":1,"m_ToID":2,"m_Value":0.5}],
             "M_COMPATIBILITY_UNIT":[{"m_FromID":7,"m_ToID":8,"m_Value":3}]}
            """);

        Assert.Equal(1.5f, rates.GetFeatureCompatibilityRate(1, 2));
        Assert.Equal(1f, rates.GetFeatureCompatibilityRate(2, 1));
        Assert.Equal(0.5f, rates.GetTapFeatureCompatibilityRate(1, 2));
        Assert.Equal(3f, rates.GetUnitAttribute(7)[8]);
        Assert.Same(rates.GetUnitAttribute(1), rates.GetUnitAttribute(2));
    }
}
