using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Effects that stay with their skill: projectiles, effects on the ground, and effects on a unit.</summary>
public sealed class SkillEffects : Component, IBattleShow
{
    private readonly List<SkillEffect> _effects = [];

    public EffectStore m_Store;

    /// <summary>Some effects are only visible to the player who used the skill, or only to the others.</summary>
    public static bool IsSeenHere(Battle_StageSkill skill, EffectInfo effect)
    {
        var isMine = skill.m_Player.IsHuman && skill.m_Player == Scene_Battle.Instance.m_MyPlayer;
        return effect.e_side == eEffectViewSide.EVERY || isMine == (effect.e_side == eEffectViewSide.MY);
    }

    public static float ScaleOf(Battle_StageSkill skill, EffectInfo effect) => effect.scale && skill.m_Range > 0 ? skill.m_Range : 1;

    public void SkillEffectAdded(Battle_StageSkill skill, EffectObjectInfo effect)
    {
        if (IsSeenHere(skill, effect.m_Info)
            && m_Store.Take(effect.m_Info.name, SkillEffect.PlaceOf(skill, effect.m_Info, effect.m_Pos), effect.m_Info.PlaneOf()) is { } picture)
        {
            _effects.Add(new SkillEffect(skill, effect, picture));
        }
    }

    public void SkillRemoved(Battle_StageSkill skill) => _effects.RemoveAll(effect => effect.IsOf(skill) && !effect.Follow());

    protected override void OnStep() => _effects.RemoveAll(static effect => !effect.Follow());
}
