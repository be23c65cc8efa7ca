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

    private const float ClosestAfterDeath = 1;

    private const float NarrowestGauge = 46;
    private const float LeastHitPoints = 100;
    private const float WiderByTenfold = 20;
    private const float BesideBar = 24;

    private const float GaugeAboveHead = 0.14f;

    /// <summary>Where many fight, the gauges of ordinary units would hide too much of those behind.</summary>
    private const float SmallGauge = 0.75f;

    /// <summary>In a crowd only those show their gauges who have no more left than this, all of the same width.</summary>
    private const float WeakBelow = 0.3f;
    private const float CrowdedGauge = 44;

    /// <summary>Above the head it would lie on whoever stands behind, and seem to be theirs.</summary>
    private const float OnBrow = -26;

    /// <summary>Those in front hide the gauges of those behind, as they hide their bodies, but not the few that show in a crowd.</summary>
    private const float GaugeNearer = 0.45f;
    private const float GaugeBeforeAll = 20;

    /// <summary>All that hangs over the unit's head.</summary>
    public Node m_StatusRoot;

    public Node m_Gauge;

    /// <summary>The bar with its frame.</summary>
    public Node m_HpBack;

    public Picture m_StatusHp;

    /// <summary>Lights up what is missing.</summary>
    public Picture m_Weak;

    public Label m_HpNum;
    public Sprite m_OwnFill;
    public Sprite m_OpposingFill;

    private bool _isGaugeShort;
    private float m_HpBar;
    private int m_OldHPRemain = -1;

    private void SetupGauge()
    {
        m_HpBar = Unit.m_HpNow;
        m_StatusHp.Sprite = IsOwnSide ? m_OwnFill : m_OpposingFill;
        SetGaugeWidth(WidthOf(Unit.m_HpMax));
        var place = m_StatusRoot.LocalPosition with { Y = Unit.m_StageUnitAnimI.m_Ofs_Head + GaugeAboveHead };
        var isLeader = Unit.IsSpecialUnit || Unit.IsBoss;
        m_StatusRoot.LocalPosition = isLeader ? place : place with { Z = -GaugeNearer };
        m_Gauge.LocalScale = isLeader ? Vector3.One : new Vector3(SmallGauge, SmallGauge, 1);
    }

    /// <summary>Ten times the hit points make a bar that is wider by the same step.</summary>
    private static float WidthOf(float hpMax) => NarrowestGauge + MathF.Max(MathF.Log10(hpMax / LeastHitPoints), 0) * WiderByTenfold;

    private void SetGaugeWidth(float width)
    {
        var rim = m_HpBack.Size.X - m_StatusHp.Node.Size.X;
        m_HpBack.Size = m_HpBack.Size with { X = width };
        m_StatusHp.Node.Size = m_Weak.Node.Size = m_StatusHp.Node.Size with { X = width - rim };
        if (!Unit.IsKing)
        {
            // Over healers and guards hang their signs.
            m_HpNum.Node.LocalPosition = new Vector3(width / 2 + BesideBar, 0, 0);
        }
    }

    /// <summary>The bar slides after the hit points, so that a hit can be seen in it.</summary>
    private void UpdateGauge()
    {
        var way = Unit.m_HpNow - m_HpBar;
        var step = Unit.m_HpMax / m_StatusHp.Node.Size.X * (Delta / Measure.FixedDeltaTime);
        if (Unit.m_HpNow <= 0)
        {
            step = MathF.Max(step, MathF.Abs(way) - ClosestAfterDeath);
        }

        m_HpBar += Math.Clamp(way, -step, step);
        var remain = Math.Max((int)MathF.Ceiling(m_HpBar), 0);
        m_StatusHp.Fill = remain > 0 ? MathF.Max(m_HpBar / Unit.m_HpMax, SmallestFill) : 0;
        if (remain != m_OldHPRemain)
        {
            m_OldHPRemain = remain;
            if (Unit.IsSpecialUnit)
            {
                m_HpNum.Text = remain.ToString(CultureInfo.InvariantCulture);
                m_HpNum.Node.Active = Unit.IsKing || remain < Unit.m_HpMax;
            }
        }

        // Whoever is unhurt needs no gauge, and hides nobody behind it.
        var isLeader = Unit.IsSpecialUnit || Unit.IsBoss;
        var isWeak = !isLeader && remain < Unit.m_HpMax * WeakBelow;
        var isCrowded = !isLeader && IsCrowded;
        m_Gauge.Active = Unit.m_HpNow > 0 && (!m_Level.Active || IsKingAmongPartners)
            && (isLeader || (isCrowded ? isWeak : remain < Unit.m_HpMax));
        m_Weak.Node.Active = isWeak;
        if (_isGaugeShort != isCrowded)
        {
            _isGaugeShort = isCrowded;
            SetGaugeWidth(isCrowded ? CrowdedGauge : WidthOf(Unit.m_HpMax));
            var size = isCrowded ? 1 : SmallGauge;
            m_Gauge.LocalScale = new Vector3(size, size, 1);
            m_Gauge.LocalPosition = new Vector3(0, isCrowded ? OnBrow : 0, 0);
            m_StatusRoot.LocalPosition = m_StatusRoot.LocalPosition with { Z = isCrowded ? -GaugeBeforeAll : -GaugeNearer };
        }
    }
}
