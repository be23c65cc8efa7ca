using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>
/// Where many fight, on the whole field or in one throng, a rim in the side's colour runs around every figure, so that each can be told
/// from its neighbours and from the other side. It comes and goes with the crowd; a few units are told apart by the rings at their feet.
/// </content>
public sealed partial class StageUnitView
{
    /// <summary>Seconds until a throng has taken somebody in.</summary>
    private const float Joining = 0.6f;

    /// <summary>What only switches does so at one end or the other, and not to and fro between them.</summary>
    private const float CrowdedFrom = 0.7f;
    private const float CalmFrom = 0.3f;

    /// <summary>Smaller ones stand in front of larger ones there, by this part of the difference.</summary>
    private const float SmallerNearer = 0.8f;
    private const float UsualHeight = 1.1f;

    /// <summary>Lies below the figure and moves with it.</summary>
    public Picture m_Rim;

    public Rgba m_OwnRim;
    public Rgba m_OpposingRim;

    /// <summary>How crowded it is where the unit stands, from 0 to 1: on the whole field, or just around it.</summary>
    public float Crowd => MathF.Max(Throng, _scene.m_UnitViews.Crowd);

    /// <summary>How much it belongs to a throng, from 0 to 1.</summary>
    internal float Throng { get; private set; }

    /// <summary>There is no room for what a player can do without.</summary>
    public bool IsCrowded { get; private set; }

    /// <summary>How far the figure has made room for others, in the picture alone.</summary>
    public Vector2 Aside { get; set; }

    /// <summary>It stands where several cover each other.</summary>
    internal bool IsInThrong { get; set; }

    internal bool TakesRoom => Node.Active && !Unit.IsFalling && _flight is null;

    /// <summary>Leaders are dragged and tapped where they stand, and giants are what others stand around.</summary>
    internal bool CanMoveAside => !Unit.IsSpecialUnit && !Unit.IsBoss;

    /// <summary>Where the figure would stand if it had not made room, as it shows.</summary>
    internal Vector2 Feet => _scene.ToView(Unit.m_Pos) + new Vector2(0, Unit.m_Height + _unitAnim.m_FloatingHeight);

    internal float Tall => Unit.m_StageUnitAnimI.m_Ofs_Head - _unitAnim.m_FloatingHeight;

    /// <summary>From where the unit stands to where it shows.</summary>
    internal Vector3 Shift => new(Aside, SmallerNearer * (IsGiant ? Tall : (Tall - UsualHeight) * Crowd));

    /// <summary>Whoever stands behind one shows before it: it is seen even so.</summary>
    private bool IsGiant => Unit.m_CurrentUnitParam.m_SizeType == SizeType.BIG;

    private void UpdateCrowd()
    {
        Throng = Math.Clamp(Throng + ((IsInThrong ? Delta : -Delta) / Joining), 0, 1);
        IsCrowded = Crowd > (IsCrowded ? CalmFrom : CrowdedFrom);
        m_Rim.Node.Active = Crowd > 0;
        m_Rim.Tint = (IsOwnSide ? m_OwnRim : m_OpposingRim) with { A = Crowd };
    }

    private void ShowRim(Sprite sprite, bool flip)
    {
        if (m_Rim.Node.Active)
        {
            m_Rim.Sprite = sprite.Rim;
            m_Rim.FlipX = flip;
            m_Rim.Node.LocalPosition = m_SprChara.Node.LocalPosition;
        }
    }
}
