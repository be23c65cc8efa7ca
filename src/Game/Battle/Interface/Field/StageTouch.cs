using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Handles pointer input on the field: it drags the selected card there, draws the king's way, or taps units, which act when the pointer is
/// released. While a card is too expensive, units can still be tapped, and the king led.
/// </summary>
public sealed class StageTouch : Component
{
    /// <summary>Taps count up to this much farther from a sign than from a figure.</summary>
    private const float SignSize = 0.4f;

    private const float HintInterval = 1;

    /// <summary>A tap is shorter than this and moves less, in interface units.</summary>
    private const float LongestTap = 0.2f;
    private const float TapSlack = 0.2f;

    public KingDrag m_KingDrag;
    public TapPreview m_TapPreview;

    /// <summary>Whether the field reacts to the player; the tutorial can turn this off.</summary>
    public bool m_TutorialTapFlg = true;

    /// <summary>Whether a tap on an empty spot is marked.</summary>
    public bool m_UnitSelectErrorView = true;

    private bool _isMouseDown;
    private double _pressTime;
    private float _tapErrorTime;

    /// <summary>Whether the field shows where the king can go, or where the guard provokes.</summary>
    public bool IsAreaShown => m_KingDrag.m_Guides.IsShown || m_TapPreview.m_GuardArea.IsShown;

    /// <summary>Whether the finger holds the king, or companions who act when it lets go.</summary>
    public bool IsUnitHeld => m_KingDrag.IsDragging || (_isMouseDown && UnitsUnderFinger().Count > 0);

    private static Scene_Battle Scene => Scene_Battle.Instance;

    /// <summary>There is one whenever the hand is free.</summary>
    private static Battle_Player Player => Scene.m_MyPlayer!;

    private static Vector2 Finger => Scene.ToView(Scene.GetInputToStagePos());

    /// <summary>Whether the finger stays or has moved. Areas on the field only show then, as they would flash with every tap.</summary>
    private bool IsHeld => Time.Since(_pressTime) > LongestTap || AppManager.Input.GetDragMove_UI().Length() > TapSlack;

    public void StageMouseDown()
    {
        if (!Scene.IsHandFree || !m_TutorialTapFlg)
        {
            return;
        }

        _isMouseDown = true;
        _pressTime = Time.Now;
        var king = Scene.Context.m_KingMoveFirstMoveFlg ? null : FindKing();
        var isOnUnit = king is not null || UnitsUnderFinger().Count > 0;
        if (Scene.m_PlayerDeck.Selected is { } card && card.IsAlive() && (card.IsUsable || !isOnUnit))
        {
            // While the tutorial shows how to drag a card, a tap to continue must not play it.
            if (!Scene.m_PlayerDeck.IsChoiceFixed)
            {
                card.DragStart();

                // The release plays the card and must not also spend the skill of a companion who stands there.
                _isMouseDown = !Player.IsDragDeckUnit;
            }
        }
        else if (king is not null)
        {
            m_KingDrag.Begin(king);
        }
        else if (!isOnUnit && IsOnStage())
        {
            ShowMissedTap();
        }
    }

    public void StageMouseUp()
    {
        if (!_isMouseDown)
        {
            return;
        }

        if (!Devices.Pointer.WasReleased)
        {
            // Another finger has taken over.
            Cancel();
            return;
        }

        LetGo();
        var units = UnitsUnderFinger();
        if (m_KingDrag.IsDragging && (IsHeld || (units.Count == 0 && !Player.IsDeckSelected)))
        {
            m_KingDrag.End();
            return;
        }

        // A mere tap is meant for the companions who crowd around the king, or else for the chosen card. That was too dear at the press, but
        // may be affordable by now.
        if (m_KingDrag.IsDragging && units.Count == 0 && !Scene.m_PlayerDeck.IsChoiceFixed)
        {
            Scene.m_PlayerDeck.Selected?.DragStart();
        }

        m_KingDrag.Cancel();
        units.ForEach(static unit => unit.TapExec());
    }

    /// <summary>Ends a tap or drag without any effect.</summary>
    public void Cancel()
    {
        LetGo();
        m_KingDrag.Cancel();
    }

    protected override void OnStep()
    {
        _tapErrorTime = MathF.Max(_tapErrorTime - Time.Delta, 0);
        if (_isMouseDown && !Scene.IsHandFree)
        {
            LetGo();
        }
        else if (_isMouseDown && m_KingDrag.IsDragging)
        {
            if (IsHeld)
            {
                m_KingDrag.ShowWay();
            }
        }
        else if (_isMouseDown && !Player.IsDragDeckUnit)
        {
            m_TapPreview.Show(UnitsUnderFinger(), IsHeld);
        }
    }

    /// <summary>Minimising the window cancels the tap or drag.</summary>
    protected override void OnPause(bool paused) => Cancel();

    private void LetGo()
    {
        _isMouseDown = false;
        m_TapPreview.Show([], isHeld: false);
    }

    private static bool IsOnStage()
    {
        var finger = Scene.GetInputToStagePos();
        return Scene.Context.OnStageLocalPosCalc(finger, 0) == finger;
    }

    /// <summary>All of them act when the pointer is released.</summary>
    private static List<Battle_StageUnit> UnitsUnderFinger() =>
        Player.m_BattleUnitList.FindAll(static unit => unit.m_TapReactionFlg && unit.IsExecTap() && IsHit(unit));

    /// <summary>The player's king, unless another unit is closer to the pointer.</summary>
    private static Battle_StageUnit? FindKing()
    {
        var finger = Finger;
        var nearest = Player.m_BattleUnitList.MinBy(unit => DistanceToFigure(unit, finger - Scene.m_UnitViews.AsideOf(unit)));
        return nearest is { IsKing: true, m_TapReactionFlg: true } && DistanceToFigure(nearest, finger) < AppGlobalParam.m_TapSize ? nearest : null;
    }

    /// <summary>
    /// Healers and guards are tapped on their figure, all others on their signs, unless developers change that. Figures that were moved
    /// aside can be tapped at both positions, so that one tap still reaches all units that stand together.
    /// </summary>
    private static bool IsHit(Battle_StageUnit unit)
    {
        var finger = Finger;
        if (unit.IsSpecialUnit)
        {
            return DistanceToFigure(unit, finger) < AppGlobalParam.m_TapSize;
        }

        var way = finger - OnScreen(TapSign.PlaceOf(unit));
        var distance = MathF.Min(way.Length(), (way - Scene.m_UnitViews.AsideOf(unit)).Length());
        return (AppGlobalParam.m_TapArea4 && distance - SignSize < AppGlobalParam.m_TapSize)
            || DistanceToFigure(unit, finger, AppGlobalParam.m_TapArea1, AppGlobalParam.m_TapArea2, AppGlobalParam.m_TapArea3)
                < AppGlobalParam.m_TapSize;
    }

    private static float DistanceToFigure(Battle_StageUnit unit, Vector2 finger, bool feet = true, bool body = true, bool head = true)
    {
        var toFeet = feet ? Vector2.Distance(finger, Scene.ToView(unit.m_Pos)) : float.PositiveInfinity;
        var toBody = body ? Vector2.Distance(finger, OnScreen(unit.GetPosBody())) : float.PositiveInfinity;
        var toHead = head ? Vector2.Distance(finger, OnScreen(unit.GetPosHead())) : float.PositiveInfinity;
        return MathF.Min(toFeet, MathF.Min(toBody, toHead)) - unit.m_CurrentUnitParam.m_CollisionSize;
    }

    private static Vector2 OnScreen(Spot spot)
    {
        var place = Scene.ToView(spot);
        return new Vector2(place.X, place.Y);
    }

    private void ShowMissedTap()
    {
        if (_tapErrorTime == 0 && m_UnitSelectErrorView && Scene.Context.IsBattle)
        {
            _tapErrorTime = HintInterval;
            Scene.Context.Show.CreateEffectOneShot("tap_unselected_character", Scene.GetInputToStagePos());
        }
    }
}
