using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The layer on which an effect is drawn.</summary>
public enum EffectPlane
{
    /// <summary>Among the units.</summary>
    Figures,

    /// <summary>Below all units.</summary>
    Ground,

    /// <summary>In front of all units.</summary>
    Front,

    /// <summary>In front of everything.</summary>
    Interface
}

internal static class EffectPlanes
{
    private const int BackGround = 3;
    private const int MainCanvas = 5;

    /// <summary>The plane for the effect's parent, as set in the skill's row.</summary>
    public static EffectPlane PlaneOf(this EffectInfo effect) =>
        effect.parent_index switch
        {
            BackGround => EffectPlane.Ground,
            MainCanvas => EffectPlane.Interface,
            _ => effect.continuationPos == EffectInfo.FollowsSkill ? EffectPlane.Front : EffectPlane.Figures,
        };
}
