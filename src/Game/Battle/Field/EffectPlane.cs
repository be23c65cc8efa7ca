using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Where an effect is drawn.</summary>
public enum EffectPlane
{
    /// <summary>Among those who stand on the field.</summary>
    Figures,

    /// <summary>Below all of them.</summary>
    Ground,

    /// <summary>In front of all of them.</summary>
    Front,

    /// <summary>Over everything.</summary>
    Interface
}

internal static class EffectPlanes
{
    private const int BackGround = 3;
    private const int MainCanvas = 5;

    /// <summary>The plane that a skill's row names as the effect's parent.</summary>
    public static EffectPlane PlaneOf(this EffectInfo effect) =>
        effect.parent_index switch
        {
            BackGround => EffectPlane.Ground,
            MainCanvas => EffectPlane.Interface,
            _ => effect.continuationPos == EffectInfo.FollowsSkill ? EffectPlane.Front : EffectPlane.Figures,
        };
}
