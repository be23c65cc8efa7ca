using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// What a finger on the field does: it brings the chosen card there, draws the king's way, or taps units, which act when it is lifted. A
/// card that can't be paid yet leaves units to be tapped.
/// </summary>
public sealed class StageTouch : Component
{
    /// <summary>A unit's sign is larger than a finger needs it to be.</summary>
    private const float SignSize = 0.4f;

    private const float HintInterval = 1;

    public KingDrag m_KingDrag;
    public TapPreview m_TapPreview;

    /// <summary>The field answers the player's finger; lessons may keep it from that.</summary>
    public bool m_TutorialTapFlg = true;

    /// <summary>Whoever taps where nothing is sees so.</summary>
    public bool m_UnitSelectErrorView = true;

    private bool _isMouseDown;
    private float _tapErrorTime;

    private static Scene_Battle Scene => Scene_Battle.Instance;

    private static Vector2 Finger => Scene.ToView(Scene.GetInputToStagePos());

    public void StageMouseDown()
    {
        if (!Scene.IsHandFree || !m_TutorialTapFlg)
        {
            return;
        }

        _isMouseDown = true;
        var isOnUnit = UnitsUnderFinger().Count > 0;
        if (Scene.m_PlayerDeck.Selected is { } card && card.IsAlive() && (card.IsUsable || !isOnUnit))
        {
            // Where a lesson shows how to carry a card, a tap to read on mustn't play it.
            if (!Scene.m_PlayerDeck.IsChoiceFixed)
            {
                card.DragStart();
            }
        }
        else if (!IsOnStage())
        {
            return;
        }
        else if (!Scene.Context.m_KingMoveFirstMoveFlg && FindKing() is { } king)
        {
            m_KingDrag.Begin(king);
        }
        else if (!isOnUnit)
        {
            ShowNothingThere();
        }
    }

    public void StageMouseUp()
    {
        if (!_isMouseDown)
        {
            return;
        }

        LetGo();
        if (m_KingDrag.IsDragging)
        {
            m_KingDrag.End();
            return;
        }

        UnitsUnderFinger().ForEach(static unit => unit.TapExec());
    }

    protected override void OnStep()
    {
        _tapErrorTime = MathF.Max(_tapErrorTime - Time.Delta, 0);
        if (_isMouseDown && !Scene.IsHandFree)
        {
            LetGo();
        }
        else if (_isMouseDown && !m_KingDrag.IsDragging && !Scene.m_MyPlayer.IsDragDeckUnit)
        {
            m_TapPreview.Show(UnitsUnderFinger());
        }
    }

    /// <summary>Whoever minimises the window takes the hand away and decides nothing.</summary>
    protected override void OnPause(bool paused)
    {
        LetGo();
        m_KingDrag.Cancel();
    }

    private void LetGo()
    {
        _isMouseDown = false;
        m_TapPreview.Show([]);
    }

    private static bool IsOnStage()
    {
        var finger = Scene.GetInputToStagePos();
        return Scene.Context.OnStageLocalPosCalc(finger, 0) == finger;
    }

    /// <summary>All of them act when the finger is lifted.</summary>
    private static List<Battle_StageUnit> UnitsUnderFinger() =>
        Scene.m_MyPlayer.m_BattleUnitList.FindAll(static unit => unit.m_TapReactionFlg && unit.IsExecTap() && IsHit(unit));

    /// <summary>The player's king, unless somebody else stands nearer to the finger.</summary>
    private static Battle_StageUnit FindKing()
    {
        var finger = Finger;
        var nearest = Scene.m_MyPlayer.m_BattleUnitList.MinBy(unit => DistanceToFigure(unit, finger - Scene.m_UnitViews.AsideOf(unit)));
        return nearest is { IsKing: true, m_TapReactionFlg: true } && DistanceToFigure(nearest, finger) < AppGlobalParam.m_TapSize ? nearest : null;
    }

    /// <summary>
    /// Healers and guards are tapped as they stand there, all others on their signs, unless developers want it otherwise. Whoever has made
    /// room for others in the picture is reached from both places, so that one finger still taps all who stand together.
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

    private void ShowNothingThere()
    {
        if (_tapErrorTime == 0 && m_UnitSelectErrorView && Scene.Context.IsBattle)
        {
            _tapErrorTime = HintInterval;
            Scene.Context.Show.CreateEffectOneShot("tap_unselected_character", Scene.GetInputToStagePos(), 0);
        }
    }
}
