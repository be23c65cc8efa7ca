using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>One card: its position, and its reaction to taps and drags.</summary>
public sealed partial class Battle_DeckUnit : Component
{
    private const float MoveTime = 0.5f;
    private const float TakenRise = 10;
    private const float SelectedScale = 1.2f;
    private const float PressedScale = 1.1f;
    private const float NextScale = 0.6f;

    /// <summary>Fractions of the way to its position and size that a card in the hand covers per second.</summary>
    private const float Moving = 24;
    private const float Growing = 18;

    /// <summary>The figure of a card that has just been selected, relative to its final size.</summary>
    private const float FirstPop = 0.7f;

    /// <summary>By slot, in pixels from the centre of the hand.</summary>
    private static readonly Vector2[] SlotPlaces = [new(-280, 0), new(-140, 0), new(0, 0), new(140, 0), new(280, 0), new(306, -108)];

    private Battle_PlayerDeck _deck;
    private eState _state;
    private eSlot _slot;
    private double _moveTime;
    private bool _withSound;

    /// <summary>A dragged card is still under the finger at its release, which is no click then.</summary>
    private bool _wasDragged;

    /// <summary>Dragged before it could be played, it follows the finger as soon as it can.</summary>
    private bool _isPulled;

    /// <summary>The finger that drags it, in interface coordinates.</summary>
    private Vector2? _finger;

    /// <summary>Whether it is dragged over the field, where its units show instead.</summary>
    private bool _isOverField;

    public enum eState
    {
        /// <summary>In the deck, invisible.</summary>
        NONE = 0,
        SLOT_NEXT = 1,
        SLOT_MOVE = 2,
        SLOT_IN = 3,
    }

    public enum eSlot
    {
        NO_1 = 0,
        NO_2 = 1,
        NO_3 = 2,
        NO_4 = 3,
        NO_5 = 4,
        NEXT = 5,
    }

    public UNIT_INFO UnitInfo { get; private set; }

    /// <summary>Whether it reacts to the player; the tutorial enables the cards one by one.</summary>
    public bool TakesTouches { get; set; } = true;

    /// <summary>The owner's action power divided by the card's cost: from 1 on, the card can be played.</summary>
    public float m_Action { get; private set; } = 1;

    public bool IsUsable => m_Action >= 1;

    public bool IsSelected { get; private set; }

    public bool IsPressed { get; private set; }

    public bool IsInHand => _state == eState.SLOT_IN;

    /// <summary>The card's position in the hand, or the one it is moving to.</summary>
    public Vector3 SlotPosition => Node.Parent!.ToWorldPoint(new Vector3(SlotPlaces[(int)_slot], 0));

    private bool CanBeTouched => IsInHand && IsOffered;

    /// <summary>A message that opens while the finger is on the card covers it.</summary>
    private bool IsOffered => TakesTouches && Scene_Battle.Instance.IsHandFree && !AppManager.Instance.IsPopupMessage();

    public void SetUnitInfo(Battle_PlayerDeck deck, UNIT_INFO unit)
    {
        _deck = deck;
        UnitInfo = unit;
        SetupFace();
        Node.Active = false;
    }

    /// <summary>Moves it to a slot, or back into the deck.</summary>
    public void SetPlace(eSlot? slot, bool withSound)
    {
        if (slot is null or eSlot.NEXT)
        {
            ChangeState(slot is null ? eState.NONE : eState.SLOT_NEXT);
        }
        else if (_state is eState.NONE or eState.SLOT_NEXT)
        {
            _slot = slot.Value;
            _withSound = withSound;
            ChangeState(eState.SLOT_MOVE);
        }
    }

    /// <summary>Quick players take a card while it still moves to its slot.</summary>
    public void Press() => (IsPressed, _wasDragged) = (_state is eState.SLOT_MOVE or eState.SLOT_IN && IsOffered, false);

    public void Release() => IsPressed = _isPulled = false;

    public void Click()
    {
        if (!CanBeTouched || _wasDragged || (IsSelected && _deck.IsChoiceFixed))
        {
            return;
        }

        if (IsSelected)
        {
            _deck.SetSelected(null);
        }
        else
        {
            _deck.PlaySE_Once(_deck.m_SelectSound);
            _deck.SetSelected(this);
        }
    }

    public void DragStart()
    {
        var canBePlayed = CanBeTouched && !_deck.IsOnlyChoosing && Scene_Battle.Instance.Context.IsBattle;
        _isPulled = IsPressed && !canBePlayed;
        if (canBePlayed)
        {
            _wasDragged = true;
            _deck.PlaySE_Once(_deck.m_SelectSound);
            _deck.SetSelected(this);
            Scene_Battle.Instance.m_CardDrag.Begin(this);
        }
    }

    public void Follow(Vector2 finger, bool isOverField) => (_finger, _isOverField) = (finger, isOverField);

    /// <summary>Returns to its slot.</summary>
    public void LetGo() => (_finger, _isOverField) = (null, false);

    public void SetSelected(bool value)
    {
        IsSelected = value;
        ShowPop(value);
        if (value)
        {
            Node.ChildIndex = int.MaxValue;
        }
    }

    protected override void OnStep()
    {
        var cost = UnitInfo.ParamCalc.m_Cost;
        m_Action = cost > 0 ? _deck.Player.m_ActionPower / cost : 1;
        UpdatePop();
        ExecState();
    }

    private void ChangeState(eState state)
    {
        if (_state == state)
        {
            return;
        }

        _state = state;
        Node.Active = state != eState.NONE;
        switch (state)
        {
            case eState.NONE or eState.SLOT_NEXT:
                Release();
                if (IsSelected)
                {
                    _deck.SetSelected(null);
                }

                Place(SlotPlaces[(int)eSlot.NEXT], NextScale);
                ShowAsNext();
                break;
            case eState.SLOT_MOVE:
                _moveTime = Time.Now;

                // It passes behind the other cards, which the player may already want to use.
                Node.ChildIndex = 0;
                break;
            case eState.SLOT_IN:
                UpdateActionGauge(force: true);
                break;
        }
    }

    private void ExecState()
    {
        switch (_state)
        {
            case eState.SLOT_MOVE:
                var t = Time.Since(_moveTime) / MoveTime;
                if (t < 1)
                {
                    var way = Vector2.Lerp(SlotPlaces[(int)eSlot.NEXT], SlotPlaces[(int)_slot], Util.easeOutQuad(t, 0, 1, 1));
                    Place(way, float.Lerp(NextScale, 1, t));
                    break;
                }

                if (_withSound)
                {
                    _deck.PlaySE_Once(_deck.m_ReadySound);
                }

                ChangeState(eState.SLOT_IN);
                break;
            case eState.SLOT_IN:
                UpdateActionGauge(force: false);
                Settle();
                break;
        }
    }

    private void Settle()
    {
        if (_isPulled)
        {
            DragStart();
        }

        var slot = SlotPlaces[(int)_slot] + new Vector2(0, IsSelected || IsPressed ? TakenRise : 0);
        if (_isOverField)
        {
            Place(slot, NextScale);
            return;
        }

        var place = _finger is { } finger ? Node.Parent!.ToLocal(new Vector3(finger, 0)).AsVector2() : slot;
        var scale = IsSelected ? SelectedScale : IsPressed ? PressedScale : 1;
        Place(
            Vector2.Lerp(Node.LocalPosition.AsVector2(), place, MathF.Min(Moving * Time.Delta, 1)),
            float.Lerp(m_SlotNode.LocalScale.X, scale, MathF.Min(Growing * Time.Delta, 1)));
    }

    private void Place(Vector2 place, float scale)
    {
        m_Look.Opacity = _isOverField ? 0 : 1;
        Node.LocalPosition = new Vector3(place, 0);
        m_SlotNode.LocalScale = new Vector3(scale, scale, 1);
        var pop = float.Lerp(FirstPop, 1, (scale - 1) / (SelectedScale - 1));
        m_PopNode.LocalScale = new Vector3(pop, pop, 1);
    }
}
