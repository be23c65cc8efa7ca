using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Logs what the battle below this node does, for developers; sounds are logged elsewhere.</summary>
public sealed class BattleLog : Component, IBattleShow
{
    public void SkillAdded(Battle_StageSkill skill) => AppManager.Instance.AddLog(LogType.SKILL, $"{skill.m_SkillType} begins");

    public void SkillRemoved(Battle_StageSkill skill) => AppManager.Instance.AddLog(LogType.SKILL, $"{skill.m_SkillType} ends");

    public void DamageCalculated(Battle_StageUnit attacker, Battle_StageUnit target, int damage) =>
        AppManager.Instance.AddLog(LogType.DAMAGE, $"{NameOf(attacker)} hits {NameOf(target)}: {damage}");

    public void SkillEffectAdded(Battle_StageSkill skill, EffectObjectInfo effect) => AddEffect(effect.m_Info.name);

    public void CreateSkillEffect(Battle_StageSkill skill, EffectInfo effect, Spot at) => AddEffect(effect.name);

    public void CreateEffectOneShot(string effectName, Spot at, float? facing) => AddEffect(effectName);

    private static string NameOf(Battle_StageUnit unit) =>
        unit is null ? "?" : $"{unit.GetUnitParamCalc().GetName()} {unit.m_Player.m_PlayerNo}:{unit.m_UniqNo}";

    private static void AddEffect(string name) => AppManager.Instance.AddLog(LogType.EFFECT, name);
}
