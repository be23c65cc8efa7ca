using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>The conditions that the lesson waits for, and how it shows the player what to do.</content>
public sealed partial class TutorialBattle
{
    /// <summary>A wounded unit keeps this share of its hit points, so that healing it is worth a tap.</summary>
    private const float WoundedShare = 0.2f;

    /// <summary>Opponents below this height in the view are within the guard's reach.</summary>
    private const float GuardArea = -1.5f;

    /// <summary>Number of the overlay's shape that darkens only the cards.</summary>
    private const int WholeField = 4;

    /// <summary>King, healer and guard of both sides.</summary>
    private const int AllLeaders = 6;

    /// <summary>True while the player has to act or the battle has to continue; null if the lesson isn't waiting.</summary>
    private Func<bool>? _waits;

    /// <summary>Whether a hand shows the player what to do; it disappears when that is done.</summary>
    private bool _isSwipeShown;

    /// <summary>The text that follows in the same window.</summary>
    private string _nextText = "";

    /// <summary>Whether the window with a text waits for its reader; false while it closes.</summary>
    private bool _isReading;

    /// <summary>Whether opponents can still come near. If the player has beaten them all, others only come when the computer plays.</summary>
    private bool IsFightGoingOn =>
        _appearing > 0 || !Computer.m_AIStop || (!Computer.m_MoveStop && Computer.m_BattleUnitList.Exists(unit => !unit.IsSpecialUnit));

    /// <summary>Hides the hand.</summary>
    public void SwipOff()
    {
        if (_isSwipeShown)
        {
            Guide.Close();
            _isSwipeShown = false;
        }
    }

    private bool IsWaiting()
    {
        if (_waits is not null)
        {
            if (_waits())
            {
                return true;
            }

            _waits = null;
        }

        return WindowWait();
    }

    /// <summary>Starts commands that take time; false for all others.</summary>
    private bool Wait(TutorialScript row)
    {
        switch (row.m_eCommand)
        {
            case eTutorialCommand.WAIT:
                _scriptWaitCounter = row.Time;
                break;
            case eTutorialCommand.DEAD_WAIT:
                _waits = () => Find(row.Side, row.TargetUniqNo, row.TargetUniqNo2, row.TargetUniqNo3).Count > 0;
                break;
            case eTutorialCommand.ATTACK_SEARCH_WAIT:
                _waits = () => Find(row.Side, row.TargetUniqNo).Exists(unit => unit.m_FirstAttackUnit is null);
                break;
            case eTutorialCommand.UNIT_TAP_WAIT:
                WaitForTap(row, unit => unit.m_TapCount > 0);
                break;
            case eTutorialCommand.HEALER_TAP_WAIT or eTutorialCommand.GUARD_TAP_WAIT:
                // If the player has already beaten all opponents, the tap would have no effect.
                WaitForTap(row, unit => unit.m_TapUsed || (!unit.HasUseForTap() && !IsFightGoingOn));
                break;
            case eTutorialCommand.UNIT_DAMAGE_WAIT:
                _waits = () => UnitDamageWait(row);
                break;
            case eTutorialCommand.GUARD_AREA_WAIT:
                _waits = GuardAreaWait;
                break;
            case eTutorialCommand.GUARD_HEALER_DEAD_WAIT:
                _waits = () => Player.m_BattleUnitList.Concat(Computer.m_BattleUnitList).Count(unit => unit.IsSpecialUnit) == AllLeaders;
                break;
            case eTutorialCommand.KING_MOVE_WAIT:
                _isSwipeShown = true;
                _waits = KingMoveWait;
                break;
            case eTutorialCommand.DECK_PUT_WAIT:
                SetDeckPutEvent(row.ID, row.TAPEXEC);
                break;
            case eTutorialCommand.DECK_SELECT_WAIT:
                Hand.IsOnlyChoosing = true;
                _waits = () => DeckSelectEvent(row);
                break;
            default:
                return Point(row);
        }

        return true;
    }

    /// <summary>Shows a message or points at something; false for all other commands.</summary>
    private bool Point(TutorialScript row)
    {
        switch (row.m_eCommand)
        {
            case eTutorialCommand.WINDOW:
                Speak(Guide.PlayHisoWindow, row);
                break;
            case eTutorialCommand.WINDOW_NEXT:
                Speak(Guide.PlayHisoWindow, row);
                _nextText = row.Str2;
                break;
            case eTutorialCommand.WINDOW_COST:
                Speak(Guide.PlayHisoWindowCost, row);
                break;
            case eTutorialCommand.WINDOW_ICON:
                Speak(Guide.PlayHisoWindowIcon, row);
                break;
            case eTutorialCommand.WINDOW_RANGE_AND_ICON:
                Speak(Guide.PlayHisoWindowRangeAndIcon, row);
                break;
            case eTutorialCommand.WINDOW_FEATURE:
                Speak(Guide.PlayHisoWindowFeature, row);
                break;
            case eTutorialCommand.WINDOW_TAP:
                _isSwipeShown = true;
                Guide.PlayTap(TutorialGetObjPos(row.Deck, row.Side, row.TargetID, row.TargetUniqNo) + new Vector2(row.X, row.Y));
                Audio.PlaySE(eResSE.SE_WIN_OPEN);
                break;
            case eTutorialCommand.SWIP_ANIM:
                _isSwipeShown = true;
                Guide.MakeRoom(HighestHole());
                ShowWay(row.ID, row.Str1);
                break;
            default:
                return false;
        }

        return true;
    }

    private void Speak(Action<string> play, TutorialScript row)
    {
        Guide.MakeRoom(HighestHole());
        play(row.Str1);
        _isReading = true;
    }

    /// <summary>Shows the way from a card to its unit's position, or from the king to its destination.</summary>
    /// <param name="pattern">The card's slot, or the number after the last slot for the king.</param>
    /// <param name="message">May be empty.</param>
    private void ShowWay(int pattern, string message)
    {
        const float forward = 1.7f;
        var king = Player.GetKing()!.m_Pos;
        var to = scene.ToInterface(king + new Vec2(0, forward));
        var isCard = pattern < Battle_Player.c_SelectDeckSlot;
        var from = isCard ? Hand.GetDeckSwipePlace(pattern) : scene.ToInterface(king);
        var companion = isCard ? AppManager.Resource.LoadUnitPict(Player.m_BattleDeck[pattern].ID, 0) : null;
        if (message.Length > 0)
        {
            Guide.PlaySwipe(message, from, to, companion);
        }
        else
        {
            Guide.PlaySwipAnim(from, to, companion);
        }
    }

    /// <summary>The message is shown next to the pointing hand, so that one tap answers both.</summary>
    private void WaitForTap(TutorialScript row, Func<Battle_StageUnit, bool> isTapped)
    {
        _isSwipeShown = true;
        if (row.Str1.Length > 0)
        {
            Guide.MakeRoom(HighestHole());
            Guide.PlayTouch(row.Str1, TutorialGetObjPos(row.Deck, row.Side, row.TargetID, row.TargetUniqNo));
        }

        _waits = () =>
        {
            if (Find(row.Side, row.TargetUniqNo).Exists(unit => !isTapped(unit)))
            {
                return true;
            }

            SwipOff();
            return false;
        };
    }

    private bool GuardAreaWait() =>
        IsFightGoingOn && !Computer.m_BattleUnitList.Exists(unit => !unit.IsSpecialUnit && scene.ToView(unit.m_Pos).Y < GuardArea);

    private bool UnitDamageWait(TutorialScript row)
    {
        var units = Find(row.Side, row.TargetUniqNo);
        if (units.Exists(unit => unit.m_HpNow == unit.m_HpMax))
        {
            return true;
        }

        units.ForEach(unit => unit.m_HpNow = unit.m_HpMax * WoundedShare);
        return false;
    }

    /// <summary>Allows moving the king. The overlay disappears during the drag and leaves the field open while the king walks.</summary>
    private bool KingMoveWait()
    {
        var isDragged = scene.m_StageTouch.m_KingDrag.IsDragging;
        Context.m_KingMoveFirstMoveFlg = false;
        _darknessWanted = isDragged ? 0 : 1;
        if (isDragged && _darkness == 0)
        {
            SetMask(0, WholeField);
        }

        if (Player.m_BattleUnitList.Find(unit => unit.IsKing && !unit.m_FirstMoveEndFlag) is not { } king)
        {
            return false;
        }

        if (king.m_MoveControlExecFlag)
        {
            SwipOff();
            Context.m_KingMoveFirstMoveFlg = true;
        }

        return true;
    }

    /// <summary>Waits while the player reads. A tap shows the next text or closes the window.</summary>
    private bool WindowWait()
    {
        if (Guide.IsEnd || _isSwipeShown)
        {
            return false;
        }

        if (_isReading && Guide.IsHISO_MESSAGE_Click)
        {
            if (_nextText.Length > 0)
            {
                Guide.MessageChange(_nextText, 0);
                _nextText = "";
            }
            else
            {
                _isReading = false;
                Guide.Close();
                Audio.PlaySE(eResSE.SE_WIN_CLOSE);
            }
        }

        return true;
    }

    /// <summary>The card stays selected until it is played.</summary>
    private void SetDeckPutEvent(int slot, bool isTapAllowed)
    {
        Hand.SetDeckSelected(slot);
        Context.m_AddUnitTapExecFlg = isTapAllowed;
        _darknessWanted = 1;
        var isOver = false;
        _waits = () =>
        {
            if (isOver)
            {
                return false;
            }

            if (Player.m_UnitPutEndFlg)
            {
                isOver = true;
                _appearing = TicksToAppear;
                Hand.IsChoiceFixed = false;
                SwipOff();
                Context.m_AddUnitTapExecFlg = true;
                SetMask(0, -1);
            }

            return true;
        };
    }

    /// <summary>When the player has selected a card, the overlay shows its purpose.</summary>
    private bool DeckSelectEvent(TutorialScript row)
    {
        if (!Player.IsDeckSelected)
        {
            return true;
        }

        Hand.IsOnlyChoosing = false;
        SwipOff();
        SetMask(row.SWMASK, row.SWTEX2);
        SetMaskTarget(row.SWMASK, row);
        SetDeckAllSelect(false);
        return false;
    }
}
