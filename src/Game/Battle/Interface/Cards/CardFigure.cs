using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>One unit of a dragged card, as it would appear on the field.</summary>
public sealed class CardFigure : Component
{
    /// <summary>First frame of the row that faces up the field.</summary>
    private const int LooksUp = 48;

    private const float Hundredth = 0.01f;

    /// <summary>Skills have no figure, and their card's image is sized for the hand.</summary>
    private const float SkillSize = 0.5f;

    private const float SkillHead = 0.6f;

    public Node m_Size;
    public Picture m_Picture;

    /// <summary>Height of the head above the ground in world units.</summary>
    public float Head { get; private set; }

    public void Show(int unitID)
    {
        var row = M_UNIT_PARAM_DICT.Instance.Get(unitID);
        var frames = AppManager.Resource.LoadUnitAnims(unitID, "anim_walk");
        if (row.IsSkillUnit || frames.Length <= LooksUp)
        {
            m_Picture.Sprite = AppManager.Resource.LoadUnitDeckAnim(unitID, 0)[0];
            m_Size.LocalScale = new Vector3(SkillSize, SkillSize, 1);
            Head = SkillHead;
            return;
        }

        var animation = M_UNIT_ANIM_DICT.Instance.Find(unitID) ?? new M_UNIT_ANIM();
        var sprite = m_Picture.Sprite = frames[LooksUp];
        var size = SheetFrames.ScaleOf(frames, row);
        m_Size.LocalScale = new Vector3(size, size, 1);
        var lift = MathF.Max(animation.m_FloatingHeight, 0);
        m_Size.LocalPosition = new Vector3(0, lift, 0);
        Head = lift + (size * SheetFrames.HeightOf(sprite) * Hundredth * (animation.m_Anchor_Walk - animation.m_Anchor_Head));
        var hop = lift > 0 ? 0 : animation.m_WalkOffset.ElementAtOrDefault(0) * Hundredth;
        m_Picture.Node.LocalPosition = new Vector3(0, SheetFrames.MiddleOver(sprite, animation.m_Anchor_Walk) + hop, 0);
    }
}
