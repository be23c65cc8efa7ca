using System.Globalization;
using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>
/// Class, name and level of a new unit. The plate fills until the unit starts to walk. Leaders show theirs at the start of the battle. If
/// two partners fight side by side, their kings keep it, with the players' names, to tell them apart.
/// </content>
public sealed partial class StageUnitView
{
    private const float AboveHead = 0.11f;
    private const float AboveNumber = 0.44f;

    /// <summary>In front of all figures, but behind signs and gauges, which are more urgent.</summary>
    private const float PlateNearer = 12;

    private const float SmallestInCrowd = 0.8f;

    /// <summary>The player's plates are below the feet: behind the front line, so that they don't cover the fighting units.</summary>
    private const float BelowFeet = 0.25f;

    /// <summary>Any lower, the player's cards would cover it.</summary>
    private const float LowestPlate = -4.35f;

    /// <summary>Centre of the space for a name without a level.</summary>
    private const float NameAlone = 10;

    /// <summary>Distances from the plate's centre to its ends, including the icons.</summary>
    private const float LeftEnd = 1.28f;
    private const float RightEnd = 1.42f;
    private const float HalfPlate = 1.17f;
    private const float HalfPlateHeight = 0.19f;

    public Node m_Level;
    public Picture m_LevelBack;
    public Picture m_LevelFill;
    public Picture m_LevelClass;
    public Label m_LevelName;
    public Label m_LevelNum;
    public Sprite m_OwnPlate;
    public Sprite m_OpposingPlate;
    public Sprite m_PlayersPlate;

    /// <summary>Set by the tutorial while it talks about the leaders.</summary>
    public bool KeepsPlate { get; set; }

    /// <summary>How far the plate was raised to stay clear of others.</summary>
    internal float PlateRise { get; set; }

    /// <summary>The size of the unit's plate and sign, which are smaller among many others.</summary>
    internal float SizeInCrowd => Unit.IsSpecialUnit ? 1 : 1 - ((1 - SmallestInCrowd) * Crowd);

    /// <summary>The area covered by the plate before it is raised.</summary>
    internal Plates.Area PlateArea => new(
        StatusPlace + (new Vector2(m_Level.LocalPosition.X, m_Level.LocalPosition.Y) / ReferenceScreen.PixelsPerUnit) - new Vector2(0, PlateRise),
        new Vector2(HalfPlate, HalfPlateHeight) * m_Level.LocalScale.X);

    private bool IsWaiting => Waits(Unit);

    /// <summary>Units from the same card share one plate.</summary>
    private bool IsFirstOfCard
    {
        get
        {
            foreach (var unit in Unit.m_Player.m_BattleUnitList)
            {
                if (unit == Unit || (unit.m_UnitInfo == Unit.m_UnitInfo && Waits(unit)))
                {
                    return unit == Unit;
                }
            }

            return true;
        }
    }

    /// <summary>In lessons and in the tale the opponent has leaders of the player's, so their names would be confusing.</summary>
    private bool IsNamelessEnemy => (Unit.Context.IsTutorial || IsOfTale) && Unit.IsSpecialUnit && !IsOwnSide;

    private bool IsOfTale => _scene.IsEpisode || _scene.Plan.BattleType == eBattleType.EVENT_DURN;

    private bool IsKingAmongPartners => Unit.IsKing && IsOwnSide && Unit.Context.HasPartners;

    /// <summary>Whether it is the local player's king in a team.</summary>
    private bool IsPlayersAmongPartners => IsKingAmongPartners && Unit.m_Player == _scene.m_MyPlayer;

    public bool IsPlateShown => Unit.m_HpNow > 0 && (Unit.IsSpecialUnit
        ? Unit.m_SpecialUnitOpeningTime > 0 || KeepsPlate || IsKingAmongPartners
        : IsWaiting && Unit.m_MoveWaitTime > 0 && Unit.m_HpNow >= Unit.m_HpMax && Unit.m_UnitInfo.IsRootUnitID
            && IsFirstOfCard);

    private static bool Waits(Battle_StageUnit unit) => unit.m_State is Battle_StageUnit.eState.INIT or Battle_StageUnit.eState.MOVE_WAIT;

    private void SetupPlate()
    {
        var info = Unit.m_UnitInfo;
        m_LevelBack.Sprite = m_LevelFill.Sprite = IsPlayersAmongPartners ? m_PlayersPlate : IsOwnSide ? m_OwnPlate : m_OpposingPlate;
        m_LevelClass.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_ICON_CLASS, info.Data.m_ClassID);
        m_LevelName.Text = IsNamelessEnemy
            ? M_MESSAGE_MULTI_DICT.GetText(Unit.IsKing ? "mesBattle_EnemyKing" : Unit.IsHealer ? "mesBattle_EnemyHealer" : "mesBattle_EnemyGuard")
            : UnitCostume.NameOf(_costume, info.ParamBase);
        m_LevelNum.Text = string.Create(CultureInfo.InvariantCulture, $"Lv{info.Level}");
        m_LevelNum.Node.Active = info.Level <= UNIT_INFO.HighestShownLevel && !IsKingAmongPartners;
        if (IsKingAmongPartners)
        {
            m_LevelName.Node.LocalPosition = m_LevelName.Node.LocalPosition with { X = NameAlone };
        }

        if (Unit.IsKing && ((Unit.Context.HasPartners && !Unit.IsBoss) || (IsOfTale && !IsOwnSide)))
        {
            m_LevelName.Text = _scene.Plan.Seats[Unit.m_Player.m_PlayerNo].Name;
        }
    }

    private void UpdatePlate()
    {
        m_Level.Active = IsPlateShown;
        m_LevelFill.Fill = IsWaiting && Unit.m_MoveWaitTime > 0 ? Unit.m_Timer / Unit.m_MoveWaitTime : 1;
        if (m_Level.Active)
        {
            PlacePlate();
        }
    }

    private void PlacePlate()
    {
        var edge = _scene.m_UnitCamera.HalfHeight * ReferenceScreen.Width / ReferenceScreen.Height;
        var place = StatusPlace;

        // A camera close to the field may show less than a plate.
        var aside = MathF.Max(MathF.Min(place.X, edge - RightEnd), LeftEnd - edge) - place.X;
        var height = IsKingAmongPartners ? AboveNumber
            : Unit.IsSpecialUnit || !IsOwnSide ? AboveHead
            : MathF.Max(Node.LocalPosition.Y - BelowFeet, LowestPlate) - place.Y;
        m_Level.LocalPosition = new Vector3(
            new Vector2(aside, height + PlateRise) * ReferenceScreen.PixelsPerUnit, -PlateNearer - m_StatusRoot.LocalPosition.Z);
        m_Level.LocalScale = new Vector3(SizeInCrowd, SizeInCrowd, 1);
    }
}
