using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The local player's cards; in a replay, those of all players. They follow the deck in the battle, whether a human or the computer plays.
/// </summary>
public sealed class Battle_PlayerDeck : Component, IBattleShow
{
    /// <summary>Whether it belongs to the side shown in front.</summary>
    public bool m_IsNear = true;

    /// <summary>0 for the player or the leader of the team, 1 for their partner.</summary>
    public int m_Index;

    public Node m_Deck_Slot;

    /// <summary>Parent of the figures that fly to the field.</summary>
    public Node m_EntryRoot;

    public ActionGauge m_Gauge;

    /// <summary>Size of the number of units on a card.</summary>
    public float m_CountSize;

    public SoundClip m_ReadySound;
    public SoundClip m_UsableSound;
    public SoundClip m_UsableGreatSound;
    public SoundClip m_SelectSound;

    private readonly Dictionary<UNIT_INFO, Battle_DeckUnit> _cards = [];
    private readonly Dictionary<SoundClip, int> _lastFrame = [];
    private UNIT_INFO? _computersChoice;
    private bool _isDealt;

    public Battle_Player Player { get; private set; }

    /// <summary>The selected card, or null.</summary>
    public Battle_DeckUnit? Selected { get; private set; }

    /// <summary>Whether the player's finger holds a card that they can pay for.</summary>
    public bool IsCardHeld => _cards.Values.Any(card => card.IsUsable && (card.IsPressed || (card.IsSelected && Player.IsDragDeckUnit)));

    /// <summary>Whether the selected card can't be deselected; the tutorial waits until it is played.</summary>
    public bool IsChoiceFixed { get; set; }

    /// <summary>Whether cards can be selected, but not played yet; the tutorial waits until one is selected.</summary>
    public bool IsOnlyChoosing { get; set; }

    /// <summary>Selects only this card for the player; null deselects the current one.</summary>
    public void SetSelected(Battle_DeckUnit? card)
    {
        Player.m_UnitPutEndFlg &= !card.IsAlive();
        Player.IsDeckSelected = card.IsAlive();
        Raise(card);
    }

    /// <summary>Sets whether a card in the hand reacts to the player.</summary>
    public void SetDeckSelect(int slot, bool on)
    {
        if (CardAt(slot) is { } card)
        {
            card.TakesTouches = on;
        }
    }

    public void SetDeckAllSelect(bool on)
    {
        foreach (var card in _cards.Values)
        {
            card.TakesTouches = on;
        }
    }

    /// <summary>Selects a card for the player, who can't deselect it.</summary>
    public void SetDeckSelected(int slot)
    {
        SetSelected(CardAt(slot));
        IsChoiceFixed = true;
    }

    /// <summary>Position of a card in the hand, in interface coordinates.</summary>
    public Vector2 GetDeckSwipePlace(int slot) => CardAt(slot) is { } card ? card.SlotPosition.AsVector2() : default;

    private void Raise(Battle_DeckUnit? card)
    {
        if (Selected.IsAlive() && Selected != card)
        {
            Selected.SetSelected(false);
        }

        Selected = card;
        if (card.IsAlive())
        {
            card.SetSelected(true);
        }
    }

    /// <summary>Plays a sound at most once per frame, however many cards request it. Other players' cards are silent.</summary>
    public void PlaySE_Once(SoundClip clip)
    {
        if (Player == Scene_Battle.Instance.m_MyPlayer && _lastFrame.GetValueOrDefault(clip, -1) != Time.Frame)
        {
            _lastFrame[clip] = Time.Frame;
            new Node(clip.Name, Node).Add<SoundPlay>().Play(clip);
        }
    }

    public void CardLeavesHand(Battle_Player player, UNIT_INFO card, Vec2 pos)
    {
        if (player == Player && !card.IsSkillUnit && _cards.TryGetValue(card, out var view))
        {
            var flight = AppManager.Resource.Scene_Prefab("Battle_EntryUnit");
            flight.SetParent(m_EntryRoot);
            flight.Get<Battle_EntryUnit>().Setup(this, view.Node.Position, Scene_Battle.Instance.ToInterface(pos), view.EntryFrames);
            flight.Get<Battle_EntryUnit>().UnitIDs = [.. player.GetPutPositionInfo(card).m_Pos.Select(place => place.m_UnitID)];
        }
    }

    /// <summary>The flight that brings a unit's figure to the field; null for units that appeared without one.</summary>
    public Battle_EntryUnit? FindFlight(Battle_StageUnit unit) => unit.m_Player != Player || unit.m_MoveWaitTime <= 0
        ? null
        : m_EntryRoot.AllBelow<Battle_EntryUnit>().FirstOrDefault(flight => flight.UnitIDs.Contains(unit.m_UnitInfo.ID));

    protected override void OnStep()
    {
        var scene = Scene_Battle.Instance;
        if (Player is null)
        {
            if (scene.FindCardOwner(m_IsNear, m_Index) is not { } owner)
            {
                return;
            }

            m_Gauge.Player = Player = owner;
            MakeCards();
        }

        var isDealing = !_isDealt && scene.m_State >= Scene_Battle.eState.START;
        _isDealt |= isDealing;
        for (var i = 0; i < Player.m_BattleDeck.Count; i++)
        {
            _cards[Player.m_BattleDeck[i]].SetPlace(PlaceOf(i), withSound: isDealing);
        }

        FollowComputer(scene.Context.IsDrivenByComputer(Player) ? Player.AISelectedCard : null);
    }

    /// <summary>While the computer plays for the player, its next card is raised.</summary>
    private void FollowComputer(UNIT_INFO? choice)
    {
        if (choice != _computersChoice)
        {
            _computersChoice = choice;
            if (!Player.IsDeckSelected)
            {
                Raise(choice is null ? null : _cards[choice]);
            }
        }
    }

    /// <summary>Before the cards are dealt they are all at the position of the next card.</summary>
    private Battle_DeckUnit.eSlot? PlaceOf(int index) =>
        index > (int)Battle_DeckUnit.eSlot.NEXT ? null
        : _isDealt ? (Battle_DeckUnit.eSlot)index
        : Battle_DeckUnit.eSlot.NEXT;

    private Battle_DeckUnit? CardAt(int slot) =>
        slot >= 0 && slot < Player.m_BattleDeck.Count ? _cards.GetValueOrDefault(Player.m_BattleDeck[slot]) : null;

    private void MakeCards()
    {
        foreach (var unit in Player.m_BattleDeck)
        {
            var node = AppManager.Resource.Scene_Prefab("Deck_Unit");
            node.SetParent(m_Deck_Slot);
            node.LocalPosition = Vector3.Zero;
            var card = node.Get<Battle_DeckUnit>();
            card.SetUnitInfo(this, unit);
            _cards.Add(unit, card);
        }
    }
}
