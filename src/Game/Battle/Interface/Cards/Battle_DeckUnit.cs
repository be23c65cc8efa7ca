using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>One card: its position, and its reaction to taps and drags.</summary>
public sealed partial class Battle_DeckUnit : Component
{
    private const float MoveTime = 0.5f;
    private const float SelectedRise = 10;
    private const float SelectedScale = 1.2f;
    private const float NextScale = 0.6f;

    /// <summary>By slot, in pixels from the centre of the hand.</summary>
    private static readonly Vector2[] SlotPlaces = [new(-280, 0), new(-140, 0), new(0, 0), new(140, 0), new(280, 0), new(306, -108)];

    private Battle_PlayerDeck _deck;
    private eState _state;
    private eSlot _slot;
    private float _moveTime;
    private bool _withSound;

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

    public bool IsInHand => _state == eState.SLOT_IN;

    /// <summary>The card's position in the hand, or the one it is moving to.</summary>
    public Vector3 SlotPosition => Node.Parent.ToWorldPoint(new Vector3(SlotPlaces[(int)_slot], 0));

    private bool CanBeTouched => IsInHand && TakesTouches && Scene_Battle.Instance.IsHandFree;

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

    public void Click()
    {
        if (!CanBeTouched || (IsSelected && _deck.IsChoiceFixed))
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
        if (CanBeTouched && Scene_Battle.Instance.Context.IsBattle)
        {
            _deck.PlaySE_Once(_deck.m_SelectSound);
            _deck.SetSelected(this);
            Scene_Battle.Instance.m_CardDrag.Begin(this);
        }
    }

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
                if (IsSelected)
                {
                    _deck.SetSelected(null);
                }

                Place(SlotPlaces[(int)eSlot.NEXT], NextScale);
                ShowAsNext();
                break;
            case eState.SLOT_MOVE:
                _moveTime = Time.Now;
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
                var t = (Time.Now - _moveTime) / MoveTime;
                if (t < 1)
                {
                    var way = Vector2.Lerp(SlotPlaces[(int)eSlot.NEXT], SlotPlaces[(int)_slot], t * (2 - t));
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
                Place(SlotPlaces[(int)_slot] + new Vector2(0, IsSelected ? SelectedRise : 0), IsSelected ? SelectedScale : 1);
                break;
        }
    }

    private void Place(Vector2 place, float scale)
    {
        Node.LocalPosition = new Vector3(place, 0);
        m_SlotNode.LocalScale = new Vector3(scale, scale, 1);
    }
}
