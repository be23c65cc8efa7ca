using Quillmoor.Records;

namespace Quillmoor.ContentBuilder.Tests;

[Collection("Master tables")]
public sealed class TableCheckTests : IDisposable
{
    private readonly DirectoryInfo _content = Directory.CreateTempSubdirectory();

    public void Dispose() => _content.Delete(recursive: true);

    [Fact]
    public void Dangling_references_are_reported()
    {
        var tables = _content.CreateSubdirectory("tables").FullName;
        File.WriteAllText(
            Path.Combine(tables, "M_ITEM.yaml"),
            """
            - { m_ItemID: 30, m_Request_Num: 5 }
            - { m_ItemID: 30 }
            - { m_ItemID: 10011, m_TypeValue: 3002, m_Request_Num: 10 }
            - { m_ItemID: 2, m_Attr: 2 }
            - { m_ItemID: 50000, m_Attr: 2 }
            - { m_ItemID: 300 }
            """);
        File.WriteAllText(
            Path.Combine(tables, "M_ITEM_REWARD.yaml"),
            "- { m_ItemID: 30, m_ApplyTypeJson: [ITEM, EMBLEM], m_ApplyIDJson: [30, 5], m_ApplyNumJson: [1, 1] }");
        File.WriteAllText(
            Path.Combine(tables, "M_GIFT.yaml"),
            "- { m_GiftID: 2, m_ApplyTypeJson: [GROUP_SET, GROUP_SET], m_ApplyIDJson: [1, 9], m_ApplyNumJson: [1, 1] }");
        File.WriteAllText(
            Path.Combine(tables, "M_GIFT_REWARD.yaml"),
            """
            - { m_GroupID: 1, m_ApplyType: ITEM, m_ApplyID: 30, m_ApplyNum: 5 }
            - { m_GroupID: 2, m_ApplyType: GROUP_SET, m_ApplyID: 3, m_ApplyNum: 1 }
            - { m_GroupID: 3, m_ApplyType: ITEM, m_ApplyID: 2, m_ApplyNum: 1 }
            """);
        File.WriteAllText(
            Path.Combine(tables, "M_GACHA.yaml"),
            "- { m_GachaID: 7, m_ConsumeItem: 300, m_BlockNum: 3, m_ApplyTypeJson: [GROUP_RANDOM], m_ApplyIDJson: [2], m_ApplyNumJson: [1] }");
        File.WriteAllText(Path.Combine(tables, "M_GACHA_STAMP.yaml"), "- { m_GachaID: 8 }");
        File.WriteAllText(
            Path.Combine(tables, "M_SHOP.yaml"),
            "- { m_ShopID: 5, m_ConsumeItem: 300, m_ApplyTypeJson: [GROUP_RANDOM], m_ApplyIDJson: [2], m_ApplyNumJson: [1] }");
        File.WriteAllText(
            Path.Combine(tables, "M_QUEST.yaml"),
            """
            - { m_QuestID: 1, m_TypeNumJson: [1], m_ApplyTypeJson: [UNIT_CLASS], m_ApplyIDJson: [1], m_ApplyNumJson: [1] }
            - { m_QuestID: 2, m_Type: BATTLE_WON, m_TypeID: 11, m_TypeNumJson: [1, 2], m_ApplyTypeJson: [ITEM], m_ApplyIDJson: [30], m_ApplyNumJson: [1] }
            - { m_QuestID: 3, m_Type: BATTLE_WON, m_TypeID: 2, m_TypeNumJson: [1], m_ApplyTypeJson: [ITEM], m_ApplyIDJson: [30], m_ApplyNumJson: [1] }
            - { m_QuestID: 4, m_Type: CARD_PLAYED, m_TypeID: 8, m_TypeNumJson: [1], m_ApplyTypeJson: [ITEM], m_ApplyIDJson: [30], m_ApplyNumJson: [1] }
            - { m_QuestID: 5, m_Type: DAY_PLAYED, m_TypeNumJson: [1], m_ApplyTypeJson: [ITEM], m_ApplyIDJson: [30], m_ApplyNumJson: [1],
                m_JumpStr: Tab:SHOP/Pop:ShopCoins }
            """);
        File.WriteAllText(Path.Combine(tables, "M_ARENA_BATTLE.yaml"), "- { m_RankID: 1, m_StageID: 4 }");
        File.WriteAllText(Path.Combine(tables, "M_ARENA_RANK_REWARD.yaml"), "- { m_RankID: 2 }");
        File.WriteAllText(Path.Combine(tables, "M_CHANCE_SYSTEM.yaml"), "- { m_ChanceID: 2, m_ChanceType: BONUS_TEAM, m_ChanceValue: 1 }");
        File.WriteAllText(Path.Combine(tables, "M_EVENT_BATTLE.yaml"), "- { m_EventID: 1, m_HelpUnitTable: [17, 18] }");
        File.WriteAllText(Path.Combine(tables, "M_EVENT_BANNER.yaml"), "- { m_ID: 101, m_SubID: 2, m_BannerLink: Tab:SHOPS }");
        File.WriteAllText(Path.Combine(tables, "M_COMPETITIONS.yaml"), "- { m_TotalList: [1000, 3000], m_UseTicketNum: [1] }");
        File.WriteAllText(
            Path.Combine(tables, "M_SKILL_DATA.yaml"),
            "- { m_SkillName: ATTACK_SWORD, m_HitEffect: [{ name: hit_cut }], m_StartEffect: [{ name: charge }], m_FinishExecFunc: [{ name: Damge }] }");

        File.WriteAllText(
            Path.Combine(tables, "M_UNIT_PARAM.yaml"),
            """
            - { m_UnitID: 17, m_MoveType: SKY, m_ClassID: 1, m_StatusDispPtn: 1, m_ClassUp_StatusTable: "*:1:1.1:m_HPMaster" }
            - { m_UnitID: 10000017, m_ClassID: 1, m_StatusDispPtn: 1, m_ClassUp_StatusTable: "*:1:1.1:m_TapSkillMax", m_SubUnitID: 18,
                m_DisposeType: PROGRAM }
            """);
        File.WriteAllText(
            Path.Combine(tables, "M_STEP_PTN.yaml"),
            "- { m_Ptn: 1, m_Step: 1, m_Material_ItemIDJson: [30, 10001], m_Material_ItemNumJson: [5] }");
        File.WriteAllText(Path.Combine(tables, "M_UNIT_BOOT.yaml"), "- { m_UnitID: 18 }");
        File.WriteAllText(Path.Combine(tables, "T_USER_DATA.yaml"), "{ m_T_UNIT: [{ m_UnitID: 18 }], m_T_ITEM: [{ m_ItemID: 31 }] }");
        File.WriteAllText(
            Path.Combine(tables, "M_COMPATIBILITY_UNIT.yaml"),
            "[{ m_FromID: 10000017, m_ToID: 17, m_Value: 1.5 }, { m_FromID: 17, m_ToID: 10000017, m_Value: 1.5 }]");
        File.WriteAllText(Path.Combine(tables, "M_COMPATIBILITY_FEATURE.yaml"), "- { m_FromID: 0, m_ToID: 0, m_Value: 0.5 }");
        File.WriteAllText(Path.Combine(tables, "M_UNIT_ANIM.yaml"), "- { m_UnitID: 17 }");
        File.WriteAllText(Path.Combine(tables, "M_CLASS.yaml"), "- { m_ClassID: 1 }");
        File.WriteAllText(Path.Combine(tables, "M_UNIT_PTN_STATUS.yaml"), "- { m_Ptn: 1 }");
        File.WriteAllText(Path.Combine(tables, "M_STAGE.yaml"), "- { m_StageID: 1 }");
        File.WriteAllText(Path.Combine(tables, "M_STORY_BATTLE.yaml"), "- { m_Chapter: 2, m_Episode: 1 }");
        File.WriteAllText(
            Path.Combine(tables, "M_STORY_BATTLE_STAGE.yaml"),
            """
            - { StageName: 002_001, StageID: 1, KING: { LV: 0 }, HEALER: { LV: 0 }, GUARD: { LV: 0 },
                SERIF: [{ TYPE_NAME: START, STRING: [Halt!, mesHalt] }] }
            """);

        Assert.Equal(
            [
                "error m_ItemID:30",
                "Not Defined func :SkillExecDamge",
                "M_UNIT_PARAM 17: there is no profile 17",
                "M_UNIT_PARAM 17: there is no growth pattern 0",
                "M_UNIT_PARAM 10000017: there is no unit value m_TapSkillMax",
                "M_UNIT_PARAM 10000017: there is no unit 18",
                "M_COMPATIBILITY_UNIT 10000017: it never hits 17, which flies",
                "M_COMPATIBILITY_UNIT 17: it isn't strong against 10000017, whose type resists it",
                "M_STORY_BATTLE_STAGE 002_001: there is no text mesHalt",
                "M_UNIT_BOOT: there is no unit 18",
                "M_STEP_PTN 1: step 1 needs materials that exist, each with a count",
                "T_USER_DATA: there is no unit 18",
                "T_USER_DATA: there is no item 31",
                "M_ITEM 30: friends could ask for it; it needs another kind",
                "M_ITEM 10011: friends ask for 10, which isn't a number of gifts of 3",
                "M_ITEM_REWARD 30: there is no emblem 5",
                "M_GIFT 2: there is no reward group 9",
                "M_QUEST 1: there is no kind of mission 0",
                "M_QUEST 1: its window can't show UNIT_CLASS",
                "M_QUEST 2: there is no BATTLE_WON of kind 11",
                "M_QUEST 2: it needs goals, and a reward for each",
                "M_QUEST 3: there is no BATTLE_WON of kind 2",
                "M_QUEST 4: there is no CARD_PLAYED of kind 8",
                "M_QUEST 5: there is no jump Pop:ShopCoins",
                "M_ARENA_RANK_REWARD: there is no rank 2",
                "M_SHOP 5: it can only be shown with an m_IconName",
                "M_GACHA_STAMP: there is no lottery 8",
                "M_GACHA 7: each button needs a price and prizes",
                "M_GACHA 7: players always earn its tickets and can't use them elsewhere, so it needs no limit and no end",
                "M_GACHA 7: a capsule holds one thing, but GROUP_SET 3 brings several",
                "M_ITEM 50000: there is no reward group 50000",
                "M_GIFT_REWARD 2: the group contains itself",
                "M_GIFT_REWARD 3: the group contains itself",
                "M_CHANCE_SYSTEM 2: there is no opponent 1",
                "M_EVENT_BATTLE 1: there is no unit 18",
                "M_EVENT_BANNER 101-2: there is no jump Tab:SHOPS",
                "M_EVENT_BANNER 101-2: there is no event battle 2",
                "M_COMPETITIONS: each prize plan needs a price, and each number of players a minimum",
                "M_STORY_BATTLE 2-1: its battle needs 3 leaders with levels, or nobody can complete it",
                "M_STORY_BATTLE 2-1: there is no reward group 201",
                "M_ARENA_BATTLE 1: there is no stage 4",
                "M_SKILL_DATA ATTACK_SWORD: there is no effect charge",
                "M_SKILL_DATA ATTACK_SWORD: there is no operation Damge; SkillExec lists all"
            ],
            new TableCheck(TableFiles.Read(_content.FullName), ["hit_cut"]).Run());
    }

    [Theory]
    [InlineData("- m_SkillName: ATTACK_ACCUM_ACHRO_HOLY\n", "M_UNIT_PARAM 29: its skill EF_FLARE_BOMB has no row in M_SKILL_DATA")]
    [InlineData(
        "- m_SkillName: EF_FLARE_BOMB\n  m_StartExecFunc: [{ name: BowAStart }, { name: Damage }]\n",
        "M_SKILL_DATA EF_FLARE_BOMB: Damage acts on a unit, and at the start there is none")]
    public void Skills_without_effect_in_a_battle_are_reported(string row, string fault)
    {
        foreach (var file in Directory.GetFiles(ProjectFolder.Content, "*.yaml", SearchOption.AllDirectories))
        {
            var copy = new FileInfo(Path.Combine(_content.FullName, Path.GetRelativePath(ProjectFolder.Content, file)));
            copy.Directory!.Create();
            File.WriteAllText(copy.FullName, File.ReadAllText(file).Replace("- m_SkillName: EF_FLARE_BOMB\n", row, StringComparison.Ordinal));
        }

        var tables = TableFiles.Read(_content.FullName);
        var effects = tables.Rows<M_SKILL_DATA>(nameof(M_SKILL_DATA))
            .SelectMany(skill => new[] { skill.m_StartEffect, skill.m_LandingEffect, skill.m_StartHitEffect, skill.m_HitEffect, skill.m_ExtEffect })
            .SelectMany(shown => shown)
            .Select(effect => effect.name)
            .ToHashSet();

        Assert.Equal([fault], new TableCheck(tables, effects).Run());
    }
}
