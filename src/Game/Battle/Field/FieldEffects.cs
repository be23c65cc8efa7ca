using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Effects that end by themselves.</summary>
public sealed class FieldEffects : Component, IBattleShow
{
    /// <summary>In front of the figures that stand at the same place.</summary>
    private const float Nearer = 0.3f;

    public void CreateEffectOneShot(string effectName, Spot at, float rotate) => Make(effectName, at, rotate);

    public void CreateSideEffect(Battle_StageUnit unit, string ownEffect, string otherEffect, Spot at) =>
        Make(Scene_Battle.Instance.IsOwnSide(unit) ? ownEffect : otherEffect, at, 0);

    private void Make(string name, Spot at, float rotate)
    {
        var effect = AppManager.Resource.Scene_Effect(name);
        if (effect is null)
        {
            return;
        }

        Util.SetParentAndLayer(effect, Node);
        effect.LocalPosition = Scene_Battle.Instance.ToView(at, Nearer);
        effect.LocalAngle = -rotate;
        effect.GetOrAdd<Effect_Script>();
    }
}
