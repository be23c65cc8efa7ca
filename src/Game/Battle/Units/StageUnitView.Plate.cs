using System.Globalization;
using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>
/// Class, name and level over whoever has just come. The plate fills until the unit sets out. Leaders show theirs when the battle begins,
/// and where partners fight side by side, their kings keep it with the players' names: it tells them apart.
/// </content>
public sealed partial class StageUnitView
{
    private const float AboveHead = 0.08f;
    private const float AboveNumber = 0.44f;

    /// <summary>In front of every figure, but behind the signs and gauges: those say what to do now.</summary>
    private const float PlateNearer = 12;

    private const float SmallestInCrowd = 0.8f;

    /// <summary>Own plates stand below the feet: behind the line, and not on those who fight there.</summary>
    private const float BelowFeet = 0.22f;

    /// <summary>Farther down the player's cards would cover it.</summary>
    private const float LowestPlate = -4.35f;

    /// <summary>Middle of the room that a name has when no level stands beside it.</summary>
    private const float NameAlone = 8;

    /// <summary>From the plate's middle to its ends, with the signs beside it.</summary>
    private const float LeftEnd = 1.04f;
    private const float RightEnd = 1.2f;
    private const float HalfPlate = 0.95f;
    private const float HalfPlateHeight = 0.16f;
    private const float PixelsPerUnit = 100;

    public Node m_Level;
    public Picture m_LevelBack;
    public Picture m_LevelFill;
    public Picture m_LevelClass;
    public Label m_LevelName;
    public Label m_LevelNum;
    public Sprite m_OwnPlate;
    public Sprite m_OpposingPlate;
    public Sprite m_PlayersPlate;

    /// <summary>A lesson names the leaders for as long as it speaks of them.</summary>
    public bool KeepsPlate { get; set; }

    /// <summary>How far the plate has risen to make room for others.</summary>
    internal float PlateRise { get; set; }

    /// <summary>What the plate covers while it hasn't risen.</summary>
    internal Plates.Area PlateArea => new(
        StatusPlace + (new Vector2(m_Level.LocalPosition.X, m_Level.LocalPosition.Y) / PixelsPerUnit) - new Vector2(0, PlateRise),
        new Vector2(HalfPlate, HalfPlateHeight) * m_Level.LocalScale.X);

    private bool IsWaiting => Waits(Unit);

    /// <summary>Those who have come together share one plate.</summary>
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

    /// <summary>Lessons and the tale have the player's own three on the other side, too: there their names would confuse.</summary>
    private bool IsNamelessEnemy => (Unit.Context.IsTutorial || _scene.IsEpisode) && Unit.IsSpecialUnit && !IsOwnSide;

    private bool IsKingAmongPartners => Unit.IsKing && IsOwnSide && Unit.Context.HasPartners;

    /// <summary>Only this one follows the player's finger.</summary>
    private bool IsPlayersAmongPartners => IsKingAmongPartners && Unit.m_Player == _scene.m_MyPlayer;

    private bool IsPlateShown => Unit.m_HpNow > 0 && (Unit.IsSpecialUnit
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

        if (Unit.IsKing && (Unit.Context.HasPartners || (_scene.IsEpisode && !IsOwnSide)))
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
        var aside = Math.Clamp(place.X, LeftEnd - edge, edge - RightEnd) - place.X;
        var height = IsKingAmongPartners ? AboveNumber
            : Unit.IsSpecialUnit || !IsOwnSide ? AboveHead
            : MathF.Max(Node.LocalPosition.Y - BelowFeet, LowestPlate) - place.Y;
        m_Level.LocalPosition = new Vector3(new Vector2(aside, height + PlateRise) * PixelsPerUnit, -PlateNearer - m_StatusRoot.LocalPosition.Z);
        var size = Unit.IsSpecialUnit ? 1 : 1 - ((1 - SmallestInCrowd) * Crowd);
        m_Level.LocalScale = new Vector3(size, size, 1);
    }
}
