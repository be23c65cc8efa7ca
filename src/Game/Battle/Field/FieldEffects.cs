using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Effects that end on their own.</summary>
public sealed class FieldEffects : Component, IBattleShow
{
    private const int AtTarget = 7;
    private const int AtTargetsBody = 8;

    public EffectStore m_Store;

    public void CreateEffectOneShot(string effectName, Spot at, float? facing) =>
        Make(effectName, at)?.Turn(facing is { } angle ? Scene_Battle.Instance.ToView(angle) : 0);

    public void CreateSideEffect(Battle_StageUnit unit, string ownEffect, string otherEffect, Spot at) =>
        Make(Scene_Battle.Instance.IsOwnSide(unit) ? ownEffect : otherEffect, at);

    /// <summary>Taps show no ripples during a battle, so this one shows which unit uses its skill.</summary>
    public void TapSkillOrdered(Battle_StageUnit unit) =>
        AppManager.Instance.ClickEffectOneShot(Scene_Battle.Instance.ToInterface(unit.GetPosBody()));

    public void CreateSkillEffect(Battle_StageSkill skill, EffectInfo effect, Spot at)
    {
        at = SkillEffect.PlaceOf(skill, effect, at);
        if (SkillEffects.IsSeenHere(skill, effect) && Make(effect.name, at, effect.PlaneOf()) is { } picture)
        {
            picture.Scale(SkillEffects.ScaleOf(skill, effect));
            picture.SetSide(Scene_Battle.Instance.IsOwnSide(skill.m_StageUnit));
            picture.Turn(SkillEffect.AngleOf(skill, effect));
            if (effect.createpos_index is AtTarget or AtTargetsBody)
            {
                picture.Place(at, Scene_Battle.Instance.m_UnitViews.ShiftAt(at.Ground));
            }
        }
    }

    private FieldEffect? Make(string name, Spot at, EffectPlane plane = EffectPlane.Figures)
    {
        var effect = m_Store.Take(name, at, plane);
        effect?.Release();
        return effect;
    }
}
