using System.Reflection;
using Quillmoor.Records;

namespace Quillmoor.ContentBuilder;

/// <summary>
/// Loads the tables as the client does and finds errors in them: unreadable values, unknown names, references to missing rows.
/// </summary>
/// <param name="effects">The templates of the bundle "effect".</param>
public sealed partial class TableCheck(TableFiles tables, IReadOnlyCollection<string> effects)
{
    private readonly List<string> _faults = [.. tables.Faults];

    private readonly HashSet<int> _profiles =
        [.. tables.Rows<M_UNIT_PROFILE>(nameof(M_UNIT_PROFILE)).Select(profile => profile.m_UnitID)];

    /// <summary>One line for each fault. The tables stay loaded.</summary>
    public IReadOnlyList<string> Run()
    {
        var logError = RecordContext.LogError;
        RecordContext.LogError = _faults.Add;
        MasterTables.Load(tables.Tables);
        M_MESSAGE_MULTI_DICT.System.InitList(tables.Rows<M_MESSAGE_MULTI>(TableFiles.SystemMessages));
        foreach (var unit in M_UNIT_PARAM_DICT.Instance.GetDictionary().Values)
        {
            CheckUnit(unit);
        }

        foreach (var feud in tables.Rows<M_COMPATIBILITY>("M_COMPATIBILITY_UNIT"))
        {
            CheckFeud(feud);
        }

        foreach (var stage in M_STORY_BATTLE_STAGE_DICT.Instance.GetDictionary().Values)
        {
            stage.Setup();
            CheckOpponent($"M_STORY_BATTLE_STAGE {stage.StageName}", stage);
            CheckUnits($"M_STORY_BATTLE_STAGE {stage.StageName}", stage.ADD_UNIT);
            CheckTexts($"M_STORY_BATTLE_STAGE {stage.StageName}", stage.SERIF.SelectMany(line => line.STRING));
        }

        foreach (var introduced in tables.Rows<M_UNIT_BOOT>(nameof(M_UNIT_BOOT)))
        {
            Expect(M_UNIT_PARAM_DICT.Instance.IsID(introduced.m_UnitID), "M_UNIT_BOOT", "unit", introduced.m_UnitID);
        }

        CheckGrowth();
        CheckNewPlayers();
        CheckRequests();
        CheckRewards();
        CheckEvents();
        CheckStages();
        CheckEffects();
        CheckOperations();
        RecordContext.LogError = logError;
        if (_faults.Count == 0)
        {
            TryUnits();
        }

        return _faults;
    }

    private void CheckUnit(M_UNIT_PARAM unit)
    {
        var row = $"M_UNIT_PARAM {unit.m_UnitID}";
        Expect(Enum.IsDefined(unit.m_SkillType), row, "kind of skill", (int)unit.m_SkillType);
        Expect(Enum.IsDefined(unit.m_TapSkillType), row, "kind of tap skill", (int)unit.m_TapSkillType);
        if (unit.m_ClassUp_StatusTable == "")
        {
            _faults.Add($"{row}: m_ClassUp_StatusTable is empty");
        }

        foreach (var growth in new[] { unit.m_ClassUp_StatusTable, unit.m_LevelUp_StatusTable, unit.m_SkillUp_StatusTable }
            .SelectMany(StepupData.MakeStepupDataList))
        {
            Expect(
                typeof(M_UNIT_PARAM).GetField(growth.m_StatsuStr)?.IsDefined(typeof(UnreadAttribute)) == false,
                row,
                "unit value",
                growth.m_StatsuStr);
        }

        Expect(M_CLASS_LIST.Instance.FindID(unit.m_ClassID) != null, row, "class", unit.m_ClassID);
        Expect(M_UNIT_PTN_STATUS_LIST.Instance.FindID(unit.m_StatusDispPtn) != null, row, "status pattern", unit.m_StatusDispPtn);
        Expect(unit.IsSkillUnit || M_UNIT_ANIM_DICT.Instance.Find(unit.m_UnitID) != null, row, "animation", unit.m_UnitID);
        var isVariant = M_UNIT_PARAM.GetOriginUnitID(unit.m_UnitID) != unit.m_UnitID;
        Expect(isVariant || _profiles.Contains(unit.m_UnitID), row, "profile", unit.m_UnitID);
        Expect(unit.m_SkillType == SkillType.NONE || M_SKILL_DATA_DICT.Instance.IsID(unit.m_SkillType), row, "skill", unit.m_SkillType);
        foreach (var id in new[] { unit.m_SubUnitID, unit.m_TapSkillSubUnitID, unit.m_DeadSkillSubUnitID, unit.m_SecondAttackSubUnitID })
        {
            Expect(id == 0 || M_UNIT_PARAM_DICT.Instance.IsID(id), row, "unit", id);
        }

        foreach (var pattern in new[] { unit.m_PTN_ID_Class, unit.m_PTN_ID_Level, unit.m_PTN_ID_Skill }.Distinct())
        {
            var canGrow = M_STEP_PTN_LIST.Instance.GetMaxStep(pattern) > 1;
            Expect(canGrow || unit.m_DisposeType == DisposeType.PROGRAM, row, "growth pattern", pattern);
        }
    }

    /// <summary>Nobody gets past a step that is missing or can't be paid.</summary>
    private void CheckGrowth()
    {
        var steps = M_STEP_PTN_LIST.Instance;
        foreach (var pattern in tables.Rows<M_STEP_PTN>(nameof(M_STEP_PTN)).Select(step => step.m_Ptn).Distinct())
        {
            for (var step = 1; step < steps.GetMaxStep(pattern); step++)
            {
                if (UNIT_INFO.Materials(steps.FindStep(pattern, step))?.All(material => IsMaterial(material.ID)) != true)
                {
                    _faults.Add($"M_STEP_PTN {pattern}: step {step} needs materials that exist, each with a count");
                }
            }
        }

        // Levels need materials of the unit's feature, of which the table only has the last digit.
        static bool IsMaterial(int id) => M_ITEM_DICT.Instance.IsID(id) || M_ITEM_DICT.Instance.IsID(id + ((int)FeatureType.SHORT_RANGE * 10));
    }

    /// <summary>What every new player has.</summary>
    private void CheckNewPlayers()
    {
        var player = JsonOverlay.Read<T_USER_DATA>(tables.Tables[nameof(T_USER_DATA)]?.ToString());
        player.MemberJsonToArray();
        foreach (var unit in player.m_T_DECK.SelectMany(deck => deck.m_UnitID).Concat(player.m_T_UNIT.Select(unit => unit.m_UnitID)).Distinct())
        {
            Expect(unit == 0 || M_UNIT_PARAM_DICT.Instance.IsID(unit), "T_USER_DATA", "unit", unit);
        }

        foreach (var item in player.m_T_ITEM)
        {
            Expect(M_ITEM_DICT.Instance.IsID(item.m_ItemID), "T_USER_DATA", "item", item.m_ItemID);
        }
    }

    /// <summary>The window of a unit names those that it is strong against.</summary>
    private void CheckFeud(M_COMPATIBILITY feud)
    {
        var (unit, prey) = (M_UNIT_PARAM_DICT.Instance.Find(feud.m_FromID), M_UNIT_PARAM_DICT.Instance.Find(feud.m_ToID));
        Expect(unit != null, "M_COMPATIBILITY_UNIT", "unit", feud.m_FromID);
        Expect(prey != null, "M_COMPATIBILITY_UNIT", "unit", feud.m_ToID);
        if (unit == null || prey == null)
        {
            return;
        }

        var rate = feud.m_Value * M_COMPATIBILITY_DICT.Instance.GetFeatureCompatibilityRate((int)unit.m_Feature, (int)prey.m_Feature);
        if (unit.m_AttackType == AttackType.GROUND && prey.IsFlyUnit)
        {
            _faults.Add($"M_COMPATIBILITY_UNIT {feud.m_FromID}: it never hits {feud.m_ToID}, which flies");
        }
        else if (feud.m_Value > 1 && rate < 1)
        {
            _faults.Add($"M_COMPATIBILITY_UNIT {feud.m_FromID}: it isn't strong against {feud.m_ToID}, whose type resists it");
        }
    }

    private void CheckEffects()
    {
        foreach (var skill in M_SKILL_DATA_DICT.Instance.GetDictionary().Values)
        {
            EffectInfo[] shown =
                [.. skill.m_StartEffect, .. skill.m_LandingEffect, .. skill.m_StartHitEffect, .. skill.m_HitEffect, .. skill.m_ExtEffect];
            foreach (var name in shown.Select(effect => effect.name).Distinct())
            {
                Expect(effects.Contains(name), $"M_SKILL_DATA {skill.m_SkillName}", "effect", name);
            }
        }
    }

    private void CheckOperations()
    {
        foreach (var skill in M_SKILL_DATA_DICT.Instance.GetDictionary().Values)
        {
            foreach (var operation in skill.Functions.Where(function => function.Exec == SkillExec.None))
            {
                _faults.Add($"M_SKILL_DATA {skill.m_SkillName}: there is no operation {operation.name}; SkillExec lists all");
            }

            foreach (var operation in skill.m_StartExecFunc.Where(function => function.Exec.ActsOnUnit()))
            {
                _faults.Add($"M_SKILL_DATA {skill.m_SkillName}: {operation.name} acts on a unit, and at the start there is none");
            }
        }
    }

    /// <summary>Needs tables without any other errors.</summary>
    private void TryUnits()
    {
        var units = M_UNIT_PARAM_DICT.Instance.GetDictionary().Values;
        if (units.FirstOrDefault(unit => unit.IsKing) is not { } king)
        {
            return;
        }

        foreach (var unit in units)
        {
            try
            {
                foreach (var skill in SkillTrial.FindUnknownSkills(unit, king))
                {
                    _faults.Add($"M_UNIT_PARAM {unit.m_UnitID}: its skill {skill} has no row in M_SKILL_DATA");
                }
            }
            catch (NotImplementedException missing)
            {
                _faults.Add($"M_UNIT_PARAM {unit.m_UnitID}: {missing.Message}");
            }
        }
    }

    private void CheckStages()
    {
        foreach (var episode in M_STORY_BATTLE_LIST.Instance.GetList().Where(row => row.m_Episode > 0))
        {
            var row = $"M_STORY_BATTLE {episode.m_Chapter}-{episode.m_Episode}";
            CheckStage(row, episode.m_StageID);
            CheckLeaders(row, episode);
            episode.JsonToArray();
            CheckRewards(row, episode.m_FirstTypeArray, episode.m_FirstIDArray, episode.m_FirstNumArray);
            CheckPictures(row, episode.m_FirstTypeArray);

            // What every clear brings.
            CheckReward(row, eApplyType.GROUP_SET, (episode.m_Chapter * 100) + episode.m_Episode);
        }

        foreach (var rank in M_ARENA_BATTLE_LIST.Instance.GetList())
        {
            var row = $"M_ARENA_BATTLE {rank.m_RankID}";
            CheckStage(row, rank.m_StageID);
            Expect(rank.m_RewardMain == 0 || _groupRewards.Contains(rank.m_RewardMain), row, "reward group", rank.m_RewardMain);
            Expect(rank.m_RewardCapsule == 0 || M_ITEM_DICT.Instance.IsID(rank.m_RewardCapsule), row, "item", rank.m_RewardCapsule);
        }

        foreach (var battle in M_EVENT_DURN_DICT.Instance.GetDictionary().Values.Cast<ArrangedBattle>()
            .Concat(M_TAG_MATCH_DATA_DICT.Instance.GetDictionary().Values))
        {
            CheckOpponent($"{battle.GetType().Name} {battle.No}", battle);
            CheckUnits($"{battle.GetType().Name} {battle.No}", battle.START_UNIT);
        }

        foreach (var computer in tables.Rows<T_NPC_DATA>(nameof(T_NPC_DATA)))
        {
            var row = $"T_NPC_DATA {computer.m_T_USER_PROFILE.m_UserID}";
            foreach (var unit in computer.m_Deck)
            {
                Expect(M_UNIT_PARAM_DICT.Instance.IsID(unit.m_UnitID), row, "unit", unit.m_UnitID);
            }
        }

        foreach (var lesson in M_TUTORIAL_BATTLE_STAGE_DICT.Instance.GetDictionary().Values)
        {
            var row = $"M_TUTORIAL_BATTLE_STAGE {lesson.StageName}";
            CheckStage(row, lesson.StageID);
            CheckUnits(row, [lesson.KING, lesson.HEALER, lesson.GUARD, .. lesson.MY_DECK, .. lesson.OPP_DECK]);
            CheckTexts(row, lesson.Script.SelectMany(command => new[] { command.Str1, command.Str2 }));
        }
    }

    private void CheckLeaders(string row, M_STORY_BATTLE episode)
    {
        var stars = M_STORY_BATTLE.StarsToComplete(episode.m_Chapter);
        if (M_STORY_BATTLE_STAGE_DICT.Instance.Find(episode.m_Chapter, episode.m_Episode) is { } stage
            && new[] { stage.KING, stage.HEALER, stage.GUARD }.Count(leader => leader.LV > 0) != stars)
        {
            _faults.Add($"{row}: its battle needs {stars} leaders with levels, or nobody can complete it");
        }
    }

    private void CheckOpponent(string row, OpponentLayout opponent)
    {
        CheckStage(row, opponent.StageID);
        CheckUnits(row, [opponent.KING, opponent.HEALER, opponent.GUARD, .. opponent.UNIT]);
        foreach (var boss in opponent.BOSS)
        {
            Expect(M_UNIT_PARAM_DICT.Instance.IsID(boss.ID), row, "unit", boss.ID);
        }
    }

    private void CheckUnits(string row, IEnumerable<UnitInfo> units)
    {
        foreach (var unit in units.Where(unit => unit.LV > 0))
        {
            Expect(M_UNIT_PARAM_DICT.Instance.IsID(unit.ID), row, "unit", unit.ID);
            if (M_UNIT_PARAM_DICT.Instance.GetDictionary().GetValueOrDefault(unit.ID) is { } known && unit.CLASS_LV < known.m_ClassID)
            {
                _faults.Add($"{row}: unit {unit.ID} begins with class {known.m_ClassID}, not {unit.CLASS_LV}");
            }
        }
    }

    /// <summary>Texts are labels of messages or, in speeches, the words themselves.</summary>
    private void CheckTexts(string row, IEnumerable<string> texts)
    {
        foreach (var label in texts.Where(text => text.StartsWith("mes", StringComparison.Ordinal)))
        {
            Expect(M_MESSAGE_MULTI_DICT.IsText(label), row, "text", label);
        }
    }

    private void CheckStage(string row, int stageID) => Expect(M_STAGE_LIST.Instance.FindID(stageID) != null, row, "stage", stageID);

    private void Expect(bool exists, string row, string what, object id)
    {
        if (!exists)
        {
            _faults.Add($"{row}: there is no {what} {id}");
        }
    }
}
