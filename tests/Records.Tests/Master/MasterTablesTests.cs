using Newtonsoft.Json.Linq;

namespace Quillmoor.Records.Tests;

[Collection(SharedTables.Name)]
public sealed class MasterTablesTests : IDisposable
{
    public void Dispose() => MasterTables.Load([]);

    private static void Load(string tables) => MasterTables.Load(JObject.Parse(tables));

    [Fact]
    public void One_object_fills_all_tables_and_replaces_old_rows()
    {
        Load(
            """
            {"M_ITEM":[{"m_ItemID":30}],"M_STAGE":[{"m_StageID":1}],"M_SKILL_DATA":[{"m_SkillName":"GUARD"}],
             "M_TUTORIAL_BATTLE_STAGE":[{"StageName":"001","Script":[{"Command":"MASK"}]}],"M_SYSTEM_SETTING":{"SAME_USER_COUNT":7}}
            """);
        var kept = M_ITEM_DICT.Instance.Find(30);

        Assert.Equal(1, M_STAGE_LIST.Instance.GetCount());
        Assert.True(M_SKILL_DATA_DICT.Instance.IsID(SkillType.GUARD));
        Assert.Equal(eTutorialCommand.MASK, M_TUTORIAL_BATTLE_STAGE_DICT.Instance.Find("001")!.Script[0].m_eCommand);
        Assert.Equal(7, M_SYSTEM.Setting.SAME_USER_COUNT);

        Load("""{"M_ITEM":[{"m_ItemID":40}]}""");
        Assert.Equal([40], M_ITEM_DICT.Instance.GetDictionary().Keys);
        Assert.Equal(30, kept!.m_ItemID);
        Assert.False(M_SKILL_DATA_DICT.Instance.IsID(SkillType.GUARD));
        Assert.Equal(7, M_SYSTEM.Setting.SAME_USER_COUNT);
    }

    [Fact]
    public void Settings_load_by_label_and_the_last_duplicate_wins()
    {
        new M_SETTING_JSON_TASK().ResponseJson(
            """
            {"M_SETTING_JSON":[{"m_Label":"M_SKILL_DATA","m_Json":"[{\"m_SkillName\":\"GUARD\"}]"},{"m_Label":"M_NEWS","m_Json":"["},
             {"m_Label":"M_EVENT_DURN","m_Json":"[{\"No\":3}]"},{"m_Label":"M_SKILL_DATA","m_Json":"[{\"m_SkillName\":\"HEALER\"}]"}]}
            """);

        Assert.Equal([SkillType.HEALER], M_SKILL_DATA_DICT.Instance.GetDictionary().Keys);
        Assert.Equal(1, M_EVENT_DURN_DICT.Instance.Find(3)!.StageID);
    }

    [Fact]
    public void A_story_stage_sorts_unit_ids_and_levels_by_feature()
    {
        Load(
            """
            {"M_UNIT_PARAM":[{"m_UnitID":11,"m_Feature":1},{"m_UnitID":12,"m_Feature":2},{"m_UnitID":13,"m_Feature":3}],
             "M_STORY_BATTLE_STAGE":[{"StageName":"001_002","BOSS":[{"LV":10}],"SERIF":[{"TYPE_NAME":"TARGET_HP","SIDE_NAME":"BACK"}],
              "GIMMICK":[{"GimmickTypeName":"WIND"},{"GimmickTypeName":"QUAKE"},{}],
              "UNIT":[{"ID":13,"LV":3,"CLASS_LV":7},{"ID":11,"LV":1,"CLASS_LV":8},{"ID":12,"LV":2,"CLASS_LV":9}]}]}
            """);
        var stage = M_STORY_BATTLE_STAGE_DICT.Instance.Find(1, 2)!;
        stage.Setup();
        stage.Setup();

        Assert.Equal([(11, 1, 7), (12, 2, 8), (13, 3, 9)], stage.UNIT.Select(unit => (unit.ID, unit.LV, unit.CLASS_LV)));
        Assert.Equal((SERIF_EXEC_TYPE.TARGET_HP, eFieldSide.BACK), (stage.SERIF[0].TYPE, stage.SERIF[0].SIDE));
        Assert.Equal([eGimmickType.WIND, eGimmickType.NUM, eGimmickType.FLOOR_DAMAGE], stage.GIMMICK.Select(gimmick => gimmick.GimmickType));
        Assert.Equal(1, stage.GetUnitFeatureList()[FeatureType.DEFENSE]);
        Assert.Equal(5, stage.GetRecommendLv());
    }

    [Fact]
    public void Variants_of_a_unit_share_its_animation()
    {
        Load("""{"M_UNIT_ANIM":[{"m_UnitID":110034,"m_ShadowScale":{"x":2,"y":3}}]}""");

        var row = M_UNIT_ANIM_DICT.Instance.Find(20110034);
        Assert.Equal(new System.Numerics.Vector2(2, 3), row!.m_ShadowScale);
        Assert.Same(row, M_UNIT_ANIM_DICT.Instance.Find(110034));
        Assert.Null(M_UNIT_ANIM_DICT.Instance.Find(1));
    }

    [Fact]
    public void The_opponent_of_a_tag_match_is_sent_whole()
    {
        var sent = new M_TAG_MATCH_DATA { No = 3, StageID = 2, BOSS = [new BossInfo { ID = 9 }], START_UNIT = [new UnitInfo { ID = 4 }] };

        Assert.True(azSerializer.TryDeserialize<M_TAG_MATCH_DATA>(azSerializer.Serialize(sent), out var received));
        Assert.Equal((3, 2, 9, 4), (received!.No, received.StageID, received.BOSS[0].ID, received.START_UNIT[0].ID));
    }
}
