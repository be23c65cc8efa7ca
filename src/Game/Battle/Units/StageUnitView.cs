using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>The view of a unit: figure, shadow and gauge. It follows the battle and never changes it.</summary>
public sealed partial class StageUnitView : Component
{
    /// <summary>Draws flying units in front of those slightly lower on the screen.</summary>
    private const float FlightNearer = 0.6f;

    /// <summary>Keeps kings visible among the units around them.</summary>
    private const float KingNearer = 0.4f;

    /// <summary>Scales the figure to the unit's size.</summary>
    public Node m_SprCharaSize;

    public Picture m_SprChara;
    public Picture m_SprShadow;

    /// <summary>The ring on the ground that shows the unit's side.</summary>
    public Picture m_SideRing;

    public Rgba m_OwnRing;
    public Rgba m_OpposingRing;
    public Rgba m_PlayersRing;

    /// <summary>Healers and guards stand on one, which breaks when they fall.</summary>
    public Image_Change m_Pedestal;

    /// <summary>On the pedestal of the other side's: what its character is. The player's own have their <see cref="TapSign"/>.</summary>
    public Image_Change m_GaugeEnemy;

    private Scene_Battle _scene;

    /// <summary>The figure's flight from the player's hand; null if the unit is visible from the start.</summary>
    private Battle_EntryUnit? _flight;

    public Battle_StageUnit Unit { get; private set; }

    public bool IsOwnSide { get; private set; }

    public void Show(Battle_StageUnit unit)
    {
        Unit = unit;
        _scene = Scene_Battle.Instance;
        IsOwnSide = _scene.IsOwnSide(unit);
        m_SprChara.IsOpposing = !IsOwnSide;
        m_SideRing.Tint = IsPlayersAmongPartners ? m_PlayersRing : IsOwnSide ? m_OwnRing : m_OpposingRing;
        LoadSprites();
        _lastPlace = _scene.ToView(unit.m_Pos);
        SetupGauge();
        SetupPlate();
        SetupFeature();
        SetupShadow();
        SetupPedestal();
        _flight = _scene.m_PlayerDeck.FindFlight(unit);
        m_SprCharaSize.Active = _flight is null;
        if (!unit.IsSpecialUnit && _flight is null)
        {
            m_Animator.SetTrigger("appear");
            m_Animator.SetTrigger("darken");
        }

        OnStep();
    }

    protected override void OnStep()
    {
        if (Unit.m_HideFlg && Unit.m_HideTimer <= 0)
        {
            // Other units have replaced it already, or its smoke has cleared.
            Node.Active = false;
            return;
        }

        UpdateCrowd();
        Node.LocalPosition = _scene.ToView(Unit.m_Pos, Unit.IsKing ? KingNearer : Unit.IsFlyUnit ? FlightNearer : 0) + Shift;
        var left = Unit.m_AnimScale / Unit.m_AnimScaleMax;
        Node.LocalScale = new Vector3(left, left, 1);
        if (_flight is not null && !(_flight.IsAlive() && IsWaiting))
        {
            Land();
        }

        UpdatePace();
        UpdateFrames(Unit.IsHeldUp ? 0 : Delta * Unit.m_StageUnitAnimI.m_AnimSpeed);
        UpdatePlate();
        UpdateGauge();
        UpdateFeature();
        UpdateMood();
    }

    private void Land()
    {
        _flight = null;
        m_SprCharaSize.Active = true;
        m_Animator.SetTrigger("appear");
    }

    /// <summary>Characters of the story that replace a leader have none.</summary>
    private void SetupPedestal()
    {
        m_Pedestal.Node.Active = (Unit.IsHealer || Unit.IsGuard) && _costume == Unit.m_CurrentUnitParam.m_UnitID;
        m_Pedestal.ChangeIndex(IsOwnSide ? 0 : 1);
        m_GaugeEnemy.Node.Parent!.Active = !IsOwnSide;
        m_GaugeEnemy.ChangeIndex(Unit.IsHealer ? 2 : 1);
    }

    private void SetupShadow()
    {
        var row = Unit.m_StageUnitAnimI.m_UnitAnim;
        var size = Unit.m_CurrentUnitParam.m_Size;
        m_SprShadow.Node.LocalScale = new Vector3(row.m_ShadowScale.x * size, row.m_ShadowScale.y * size, 1);
        m_SprShadow.Tint = m_SprShadow.Tint with { A = row.m_ShadowAlpha / byte.MaxValue };
    }
}
