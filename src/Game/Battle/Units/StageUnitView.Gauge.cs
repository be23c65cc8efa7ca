using System.Globalization;
using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>The gauge of hit points, the wider the more a unit has, with their number for leaders.</content>
public sealed partial class StageUnitView
{
    /// <summary>Something shows for as long as the unit lives.</summary>
    private const float SmallestFill = 0.08f;
    private const float SmallestWeakFill = 0.2f;

    private const float ClosestAfterDeath = 1;

    private const float NarrowestBar = 38;
    private const float LeastHitPoints = 100;
    private const float WiderByTenfold = 20;
    private const float BesideBar = 24;

    private const float GaugeAboveHead = 0.14f;

    /// <summary>What a king's gauge takes with its number, also when it swells.</summary>
    private const float NumberAbove = 0.12f;
    private const float HalfNumber = 0.5f;
    private const float HalfNumberHeight = 0.24f;

    /// <summary>Where many fight, the gauges of ordinary units would hide too much of those behind.</summary>
    private const float SmallGauge = 0.75f;

    /// <summary>Whoever has no more left than this is nearly dead: that shows in any crowd, and looks the same for all.</summary>
    private const float WeakBelow = 0.35f;
    private const float WeakGauge = 36;

    /// <summary>How wide the frame is around the bar. That of the nearly dead has a band of light in it.</summary>
    private const float FrameRim = 4;
    private const float WeakFrameRim = 9;

    /// <summary>Above the head it would lie on whoever stands behind, and seem to be theirs.</summary>
    private const float OnBrow = -21;

    /// <summary>Between the head and the gauge hangs the sign of the player's own healer or guard.</summary>
    private const float OverSign = 54;

    /// <summary>Those in front hide the gauges of those behind, as they hide their bodies, but not the few that show in a crowd.</summary>
    private const float GaugeNearer = 0.45f;
    private const float GaugeBeforeAll = 20;

    /// <summary>All that hangs over the unit's head.</summary>
    public Node m_StatusRoot;

    public Node m_Gauge;

    /// <summary>The frame with the bar in it.</summary>
    public Picture m_Hp;

    public Picture m_StatusHp;

    public Label m_HpNum;
    public Sprite m_Frame;
    public Sprite m_WeakFrame;
    public Sprite m_OwnFill;
    public Sprite m_OpposingFill;

    private bool _isWeak;
    private float _hpBar;
    private int _oldHPRemain = -1;

    /// <summary>Kings who stand together hold their gauges apart by this.</summary>
    internal float StatusAside { get; set; }

    /// <summary>What a king's gauge and number cover.</summary>
    internal Plates.Area NumberArea => new(StatusPlace + new Vector2(0, NumberAbove), new Vector2(HalfNumber, HalfNumberHeight));

    /// <summary>Its gauge always shows, as wide as it is strong.</summary>
    private bool IsLeader => Unit.IsSpecialUnit || Unit.IsBoss;

    private bool HasSign => Unit.IsSpecialUnit && !Unit.IsKing && Unit.m_Player == _scene.m_MyPlayer;

    private Vector2 StatusPlace => new(
        Node.LocalPosition.X + m_StatusRoot.LocalPosition.X, Node.LocalPosition.Y + m_StatusRoot.LocalPosition.Y);

    private void SetupGauge()
    {
        _hpBar = Unit.m_HpNow;
        m_StatusHp.Sprite = IsOwnSide ? m_OwnFill : m_OpposingFill;
        SetFrame(m_Frame, FrameRim, WidthOf(Unit.m_HpMax));
        var place = m_StatusRoot.LocalPosition with { Y = Unit.m_StageUnitAnimI.m_Ofs_Head + GaugeAboveHead };
        m_StatusRoot.LocalPosition = IsLeader ? place : place with { Z = -GaugeNearer };
        m_Gauge.LocalScale = IsLeader ? Vector3.One : new Vector3(SmallGauge, SmallGauge, 1);
    }

    /// <summary>Ten times the hit points make a bar that is wider by the same step.</summary>
    private static float WidthOf(float hpMax) => NarrowestBar + MathF.Max(MathF.Log10(hpMax / LeastHitPoints), 0) * WiderByTenfold;

    private void SetFrame(Sprite frame, float rim, float width)
    {
        m_Hp.Sprite = frame;
        m_StatusHp.Node.Size = m_StatusHp.Node.Size with { X = width };
        m_Hp.Node.Size = m_StatusHp.Node.Size + new Vector2(2 * rim);
        if (!Unit.IsKing)
        {
            // Above a sign the gauge hangs high enough without it.
            m_HpNum.Node.LocalPosition = new Vector3(m_Hp.Node.Size.X / 2 + BesideBar, 0, 0);
        }
    }

    /// <summary>The bar slides after the hit points, so that a hit can be seen in it.</summary>
    private void UpdateGauge()
    {
        var way = Unit.m_HpNow - _hpBar;
        var step = Unit.m_HpMax / m_StatusHp.Node.Size.X * (Delta / Measure.FixedDeltaTime);
        if (Unit.m_HpNow <= 0)
        {
            step = MathF.Max(step, MathF.Abs(way) - ClosestAfterDeath);
        }

        _hpBar += Math.Clamp(way, -step, step);
        var remain = Math.Max((int)MathF.Ceiling(_hpBar), 0);
        m_StatusHp.Fill = remain > 0 ? MathF.Max(_hpBar / Unit.m_HpMax, _isWeak && !IsLeader ? SmallestWeakFill : SmallestFill) : 0;
        if (remain != _oldHPRemain)
        {
            _oldHPRemain = remain;
            if (Unit.IsSpecialUnit)
            {
                m_HpNum.Text = remain.ToString(CultureInfo.InvariantCulture);
                m_HpNum.Node.Active = Unit.IsKing || remain < Unit.m_HpMax;
            }
        }

        // The bar slides there, but who is nearly dead has to show at once.
        var isWeak = Unit.m_HpNow < Unit.m_HpMax * WeakBelow;

        // Whoever is unhurt needs no gauge, and hides nobody behind it.
        m_Gauge.Active = Unit.m_HpNow > 0 && (!m_Level.Active || IsKingAmongPartners)
            && (IsLeader || isWeak || (!IsCrowded && remain < Unit.m_HpMax));
        m_Gauge.LocalPosition = new Vector3(0, HasSign ? OverSign : isWeak && IsCrowded && !IsLeader ? OnBrow : 0, 0);
        if (_isWeak != isWeak)
        {
            _isWeak = isWeak;
            var width = isWeak && !IsLeader ? WeakGauge : WidthOf(Unit.m_HpMax);
            SetFrame(isWeak ? m_WeakFrame : m_Frame, isWeak ? WeakFrameRim : FrameRim, width);
            if (!IsLeader)
            {
                var size = isWeak ? 1 : SmallGauge;
                m_Gauge.LocalScale = new Vector3(size, size, 1);
                m_StatusRoot.LocalPosition = m_StatusRoot.LocalPosition with { Z = isWeak ? -GaugeBeforeAll : -GaugeNearer };
            }
        }

        if (Unit.IsKing)
        {
            m_StatusRoot.LocalPosition = m_StatusRoot.LocalPosition with { X = StatusAside };
        }
    }
}
