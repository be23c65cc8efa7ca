using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>
/// Where many units fight, on the whole field or in one place, each figure gets an outline in its side's colour. It separates figures from
/// their neighbours and from the other side, and fades with the crowd. Otherwise the rings at their feet are enough.
/// </content>
public sealed partial class StageUnitView
{
    /// <summary>Seconds until a unit that enters or leaves a throng counts fully.</summary>
    private const float Joining = 0.6f;

    /// <summary>Two thresholds, so that looks which can only switch don't flicker between two states.</summary>
    private const float CrowdedFrom = 0.7f;
    private const float CalmFrom = 0.3f;

    /// <summary>In a crowd, smaller units are drawn in front of larger ones, by this fraction of the difference.</summary>
    private const float SmallerNearer = 0.8f;
    private const float UsualHeight = 1.1f;

    /// <summary>Behind the figure, and moving with it.</summary>
    public Picture m_Rim;

    public Rgba m_OwnRim;
    public Rgba m_OpposingRim;

    /// <summary>How crowded the unit's surroundings are, from 0 to 1: the whole field, or just the units around it.</summary>
    public float Crowd => MathF.Max(Throng, _scene.m_UnitViews.Crowd);

    /// <summary>How much the unit is part of a throng, from 0 to 1.</summary>
    internal float Throng { get; private set; }

    /// <summary>Whether there is only space for the most important information.</summary>
    public bool IsCrowded { get; private set; }

    /// <summary>Offset of the figure from the unit's real position, only in the view.</summary>
    public Vector2 Aside { get; set; }

    /// <summary>Whether it is in a place where several figures overlap.</summary>
    internal bool IsInThrong { get; set; }

    internal bool TakesRoom => Node.Active && !Unit.IsFalling && _flight is null;

    /// <summary>Leaders are dragged and tapped at their real position, and large units stay while others move around them.</summary>
    internal bool CanMoveAside => !Unit.IsSpecialUnit && !Unit.IsBoss;

    /// <summary>Position of the figure's feet in view coordinates, without the offset.</summary>
    internal Vector2 Feet => _scene.ToView(Unit.m_Pos) + new Vector2(0, Unit.m_Height + _unitAnim.m_FloatingHeight);

    internal float Tall => Unit.m_StageUnitAnimI.m_Ofs_Head - _unitAnim.m_FloatingHeight;

    /// <summary>Offset from the unit's real position to where it is drawn.</summary>
    internal Vector3 Shift => new(Aside, SmallerNearer * (IsGiant ? Tall : (Tall - UsualHeight) * Crowd));

    /// <summary>Units behind a giant are drawn in front of it, as it is visible anyway.</summary>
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
