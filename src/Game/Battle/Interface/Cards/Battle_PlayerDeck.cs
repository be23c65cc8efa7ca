using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The local player's cards; in a replay, those of everybody. They follow the deck of the battle, whoever plays from it.
/// </summary>
public sealed class Battle_PlayerDeck : Component, IBattleShow
{
    /// <summary>On the side that is shown near.</summary>
    public bool m_IsNear = true;

    public Node m_Deck_Slot;

    /// <summary>Where played cards fly.</summary>
    public Node m_EntryRoot;

    public ActionGauge m_Gauge;

    public SoundClip m_ReadySound;
    public SoundClip m_UsableSound;
    public SoundClip m_UsableGreatSound;
    public SoundClip m_SelectSound;

    private readonly Dictionary<UNIT_INFO, Battle_DeckUnit> _cards = [];
    private readonly Dictionary<SoundClip, int> _lastFrame = [];
    private UNIT_INFO _computersChoice;
    private bool _isDealt;

    public Battle_Player Player { get; private set; }

    /// <summary>The one chosen card, or none.</summary>
    public Battle_DeckUnit Selected { get; private set; }

    /// <summary>The chosen card can't be put back; a lesson waits until it is played.</summary>
    public bool IsChoiceFixed { get; set; }

    /// <summary>The player chooses this card alone; none lets go of the chosen one.</summary>
    public void SetSelected(Battle_DeckUnit card)
    {
        Player.m_UnitPutEndFlg &= !card.IsAlive();
        Player.IsDeckSelected = card.IsAlive();
        Raise(card);
    }

    /// <summary>Lets a card in the hand answer the player, or not.</summary>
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

    /// <summary>Chooses a card for the player, who can't put it back.</summary>
    public void SetDeckSelected(int slot)
    {
        SetSelected(CardAt(slot));
        IsChoiceFixed = true;
    }

    /// <summary>Where a card of the hand lies, as the interface counts places.</summary>
    public Vector2 GetDeckSwipePlace(int slot) => CardAt(slot) is { } card ? card.SlotPosition.AsVector2() : default;

    /// <summary>A card that was played too early goes back, and the player hears why.</summary>
    public void RefuseSelected()
    {
        if (!IsChoiceFixed)
        {
            SetSelected(null);
        }

        m_Gauge.ShowShortage();
    }

    private void Raise(Battle_DeckUnit card)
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

    /// <summary>Plays a sound once in a frame, however many cards ask for it. Nobody hears the cards of others.</summary>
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

    /// <summary>The flight that brings a unit's figure to the field; none for units that have come without one.</summary>
    public Battle_EntryUnit FindFlight(Battle_StageUnit unit) => unit.m_Player != Player || unit.m_MoveWaitTime <= 0
        ? null
        : m_EntryRoot.AllBelow<Battle_EntryUnit>().FirstOrDefault(flight => flight.UnitIDs.Contains(unit.m_UnitInfo.ID));

    protected override void OnStep()
    {
        var scene = Scene_Battle.Instance;
        if (Player is null)
        {
            Player = scene.FindCardOwner(m_IsNear);
            if (Player is null)
            {
                return;
            }

            m_Gauge.Player = Player;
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

    /// <summary>Whoever lets the computer play sees which card comes next.</summary>
    private void FollowComputer(UNIT_INFO choice)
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

    /// <summary>Until the cards are dealt they lie on each other, where the next one always waits.</summary>
    private Battle_DeckUnit.eSlot? PlaceOf(int index) =>
        index > (int)Battle_DeckUnit.eSlot.NEXT ? null
        : _isDealt ? (Battle_DeckUnit.eSlot)index
        : Battle_DeckUnit.eSlot.NEXT;

    private Battle_DeckUnit CardAt(int slot) =>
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
