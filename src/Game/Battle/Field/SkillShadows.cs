using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>The shadows of projectiles.</summary>
public sealed class SkillShadows : Component, IBattleShow
{
    private readonly Dictionary<Battle_StageSkill, Node> _shadows = [];

    public void SkillAdded(Battle_StageSkill skill)
    {
        if (skill.m_SkillData.m_ShadowEnable)
        {
            var shadow = AppManager.Resource.Scene_Prefab("Skill_Shadow");
            shadow.SetParent(Node);
            shadow.LocalScale *= new Vector3(skill.m_SkillData.m_ShadowSize, skill.m_SkillData.m_ShadowSize, 1);
            shadow.Active = false;
            _shadows.Add(skill, shadow);
        }
    }

    public void SkillRemoved(Battle_StageSkill skill)
    {
        if (_shadows.Remove(skill, out var shadow))
        {
            shadow.Destroy();
        }
    }

    protected override void OnStep()
    {
        foreach (var (skill, shadow) in _shadows)
        {
            shadow.Active = true;
            shadow.LocalPosition = Scene_Battle.Instance.ToView(new Spot(skill.m_NowPos));
        }
    }
}
