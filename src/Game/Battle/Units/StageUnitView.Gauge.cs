using System.Globalization;
using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>The gauge of hit points. It is wider for units with more hit points, and leaders also have a number.</content>
public sealed partial class StageUnitView
{
    /// <summary>A living unit's gauge is never empty.</summary>
    private const float SmallestFill = 0.08f;
    private const float SmallestWeakFill = 0.2f;

    private const float ClosestAfterDeath = 1;

    private const float NarrowestBar = 38;
    private const float LeastHitPoints = 100;
    private const float WiderByTenfold = 20;
    private const float BesideBar = 24;

    private const float GaugeAboveHead = 0.14f;

    /// <summary>Scale of ordinary units' gauges, which would otherwise hide too much in a crowd.</summary>
    private const float SmallGauge = 0.75f;

    /// <summary>Below this share of hit points a unit is nearly dead. This is shown even in a crowd, and looks the same for all.</summary>
    private const float WeakBelow = 0.35f;
    private const float WeakGauge = 36;

    /// <summary>Width of the frame around the bar. The one for nearly dead units includes a glow.</summary>
    private const float FrameRim = 4;
    private const float WeakFrameRim = 9;

    /// <summary>Above the head it would cover a unit behind, and seem to belong to it.</summary>
    private const float OnBrow = -21;

    /// <summary>The sign of the player's own healer or guard is between head and gauge.</summary>
    private const float OverSign = 54;

    /// <summary>Units in front also cover the gauges of those behind, except for the few shown in a crowd.</summary>
    private const float GaugeNearer = 0.45f;
    private const float GaugeBeforeAll = 20;

    /// <summary>Around a king's gauge and number, including their animation. When he is weak they are larger and lower.</summary>
    private static readonly Plates.Area AroundNumber = new(new Vector2(0, 0.12f), new Vector2(0.5f, 0.24f));
    private static readonly Plates.Area AroundWeakNumber = new(Vector2.Zero, new Vector2(0.68f, 0.36f));

    /// <summary>Parent of everything above the unit's head.</summary>
    public Node m_StatusRoot;

    public Node m_Gauge;

    /// <summary>The frame around the bar.</summary>
    public Picture m_Hp;

    public Picture m_StatusHp;

    public Label m_HpNum;
    public Sprite m_Frame;
    public Sprite m_WeakFrame;
    public Sprite m_OwnFill;
    public Sprite m_OpposingFill;

    private bool _isWeak;
    private float _hpBar;
    private int _gaugeTick;
    private int _oldHPRemain = -1;

    /// <summary>Offset that keeps the gauges of kings close together apart.</summary>
    internal float StatusAside { get; set; }

    /// <summary>The area covered by a king's gauge and number.</summary>
    internal Plates.Area NumberArea
    {
        get
        {
            var around = _isWeak ? AroundWeakNumber : AroundNumber;
            return around with { Middle = StatusPlace + around.Middle };
        }
    }

    /// <summary>Leaders always show their gauge.</summary>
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

    /// <summary>Each tenfold of the hit points widens the bar by the same amount.</summary>
    private static float WidthOf(float hpMax) => NarrowestBar + MathF.Max(MathF.Log10(hpMax / LeastHitPoints), 0) * WiderByTenfold;

    private void SetFrame(Sprite frame, float rim, float width)
    {
        m_Hp.Sprite = frame;
        m_StatusHp.Node.Size = m_StatusHp.Node.Size with { X = width };
        m_Hp.Node.Size = m_StatusHp.Node.Size + new Vector2(2 * rim);
        if (!Unit.IsKing)
        {
            // Above a sign, the gauge is high enough already.
            m_HpNum.Node.LocalPosition = new Vector3(m_Hp.Node.Size.X / 2 + BesideBar, 0, 0);
        }
    }

    /// <summary>
    /// The bar follows the hit points gradually, to make hits visible. It moves with the battle's ticks, so late spectators don't see the
    /// earlier ones.
    /// </summary>
    private void UpdateGauge()
    {
        var way = Unit.m_HpNow - _hpBar;
        var step = Unit.m_HpMax / m_StatusHp.Node.Size.X * (Unit.Context.Ticks - _gaugeTick);
        _gaugeTick = Unit.Context.Ticks;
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

        // Unlike the bar, the warning for nearly dead units appears immediately.
        var isWeak = Unit.m_HpNow < Unit.m_HpMax * WeakBelow;

        // Units with full hit points need no gauge, which would only hide those behind.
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
