using System.Collections;
using System.Globalization;
using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;
using static Quillmoor.Records.NewsFlag;

namespace Quillmoor.Game;

/// <summary>
/// The home's team face: leaders, the selected deck, and all other units in a list. To put a unit into the deck, the player drags its card
/// onto a place, or taps "use" in its menu and then the place. Every change is sent to the server at once.
/// </summary>
public sealed partial class Menu_Team : Menu_CubeBase
{
    public Node m_Deck_KGH;
    public Node m_Deck_Units;
    public Dropdown m_Deck_Dropdown;
    public Label m_AverageCost;
    public Label m_PossessionCount;
    public Label m_KingChipNum;

    private readonly List<Menu_Team_Unit> _leaderCards = [];
    private readonly List<Menu_Team_Unit> _deckCards = [];

    private Guid _setupRoutine;

    private static T_USER_DATA User => AppManager.UserData;

    private static Scene_MenuCube Home => Scene_MenuCube.Instance;

    private IEnumerable<Menu_Team_Unit> Cards => _leaderCards.Concat(_deckCards).Concat(_unitCards);

    /// <summary>Replaces all cards, creating a few per frame.</summary>
    public override void Setup()
    {
        AppManager.CoroutineManager.RemoveCoroutine(_setupRoutine);
        DeckChanageUnit_Pop();
        foreach (var card in Cards)
        {
            card.Node.Destroy();
        }

        _leaderCards.Clear();
        _deckCards.Clear();
        _unitCards.Clear();
        _places.Clear();
        _setupRoutine = AppManager.CoroutineManager.AddCoroutine(SetupDeckRoutine());
    }

    /// <summary>Updates the deck and the list after a change of the deck.</summary>
    /// <param name="direction">0 shows the deck at once; otherwise its cards flip, forwards or backwards.</param>
    public void SetupRoll(int direction)
    {
        SortGroups();
        SetupDeck(direction);
        SetupUnit();
        UpdatePossessionCount();
        RefreshBatch();
    }

    /// <summary>Updates the cards after changes to the player's units.</summary>
    /// <param name="isReload">Whether units may be new or improved: the list is then sorted again.</param>
    public void RefreshUnit(bool isReload)
    {
        var isChanged = isReload;
        if (isReload)
        {
            ReloadListCards();
        }

        UpdatePossessionCount();
        foreach (var card in Cards)
        {
            isChanged |= card.RefreshCore(isReload);
        }

        m_FocusUnit.Refresh(isReload);
        RefreshBatch();
        if (isChanged)
        {
            PickupDispList();
            SortGroups();
            SetupUnit();
            EndGlide();
        }

        m_UnitStatus.Refresh();
    }

    public void UpdateUserInfo() => m_KingChipNum.Text = User.GetHaveItemNum(ITEM_ID.KING_CHIP).ToString(CultureInfo.InvariantCulture);

    /// <summary>Call when the cube turns away.</summary>
    public void Cleanup()
    {
        m_Deck_Dropdown.Close();
        m_Sort_Dropdown.Close();
        DeckChanageUnit_Pop();
    }

    public void DeckSelectedChanged(int deck)
    {
        var before = User.GetDeckSlotSelectID();
        if (User.SendDeckSelected(deck))
        {
            AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
            SetupRoll(deck - before);
            Home.RefreshBattleFace();
        }
    }

    public void ClickNameChange() => Home.PopupCreate<Menu_DeckNameChangePopup>().Setup(this, User.GetDeckSlotSelectID());

    /// <summary>The card at a place of the deck; null before the cards are created.</summary>
    public Menu_Team_Unit? GetDeckUnitTeam(int index) => _deckCards.ElementAtOrDefault(index);

    /// <summary>The card at a position of the list in its current order; null when there are fewer.</summary>
    public Menu_Team_Unit? GetListUnitTeam(int place) => _unitCards
        .Where(card => card.Node.Active && card.DispType == Menu_Team_Unit.eDispType.LIST)
        .OrderBy(card => card.IndexNo)
        .ElementAtOrDefault(place);

    /// <summary>Opens the growth page of a deck unit, for lessons that continue there.</summary>
    public void OpenTutorialUnit()
    {
        // Some servers give beginners fewer.
        const int usual = 7;
        Menu_Profile_UnitWindow.SetCurrentTab(Menu_Profile_UnitWindow.GrowthTab);
        OpenUnit(User.GetDeckSelect().m_UnitID.Take(usual).Select(User.FindHaveUnitID).Last(unit => unit is not null)!, []);
    }

    public void RefreshDeckName() => m_Deck_Dropdown.SetOptions(User.m_T_DECK.Select((deck, i) => $"{i + 1}. {deck.GetName()}"));

    internal Menu_Team_Unit CreateUnit(string template, Node parent, float scale)
    {
        var node = AppManager.Resource.Scene_Prefab(template);
        Util.SetParentAndLayer(node, parent);
        var card = node.Get<Menu_Team_Unit>();
        card.MenuTeam = this;
        card.BaseScale = scale;
        card.ResetScale();
        return card;
    }

    protected override void OnStart() => World.Screen.Resized += FollowWindow;

    protected override void OnStep() => StepGlide();

    /// <summary>The home can be closed while it still creates cards, for instance when the server fails.</summary>
    protected override void OnDestroy()
    {
        World.Screen.Resized -= FollowWindow;
        if (AppManager.IsInstance)
        {
            AppManager.CoroutineManager.RemoveCoroutine(_setupRoutine);
        }
    }

    /// <summary>The position of a card in a grid that starts at the left.</summary>
    private static Vector3 CalcCreateUnitPos(int index, int columns, float x, float y) => new(x * (index % columns), y * (index / columns), 0);

    private IEnumerator SetupDeckRoutine()
    {
        const float leaderStep = 1.3f;
        const float leaderScale = 0.8f;
        RefreshDeckName();
        m_Deck_Dropdown.SetSilently(User.GetDeckSlotSelectID());
        SetupSort();
        m_ChangeUnitRoot.Active = false;
        yield return null;

        eMainUnit[] leaders = [eMainUnit.Healer, eMainUnit.King, eMainUnit.Guard];
        for (var i = 0; i < leaders.Length; i++)
        {
            var card = CreateUnit("Team_Unit_00", m_Deck_KGH, leaderScale);
            card.Node.LocalPosition = CalcCreateUnitPos(i, leaders.Length, leaderStep, 0);
            card.SetUnitInfo(i, Menu_Team_Unit.eDispType.KGH, AppManager.GameData.FindUnitInfo(User.GetMainUnitID(leaders[i])));
            _leaderCards.Add(card);
        }

        yield return null;
        for (var i = 0; i < User.GetDeckNum(); i++)
        {
            var card = CreateUnit("Team_Unit_01", m_Deck_Units, CardScale);
            card.SetUnitInfo(i, Menu_Team_Unit.eDispType.DECK, null);
            _deckCards.Add(card);
        }

        PlaceDeck();

        yield return null;
        foreach (var _ in MakeListCards())
        {
            yield return null;
        }

        PickupDispList();
        ShowSortKey();
        SetupRoll(0);
        EndGlide();
        UpdateUserInfo();
    }

    private void PlaceDeck()
    {
        const float stepX = 1.47f;
        for (var i = 0; i < _deckCards.Count; i++)
        {
            _deckCards[i].Node.LocalPosition = CalcCreateUnitPos(i, DeckColumns, stepX, RowStep);
        }
    }

    /// <summary>The list waits until a picked card is back.</summary>
    private void FollowWindow()
    {
        _isListDue = IsActive_ChangeUnit();
        if (_dispUnitList.Count > 0 && !_isListDue)
        {
            SetupUnit();
            EndGlide();
        }

        // Last, as the new list ends the latest glide within the deck, at the old height.
        PlaceDeck();
    }

    private void SetupDeck(int direction)
    {
        var cost = 0;
        foreach (var card in _deckCards)
        {
            // A place may be empty, or contain a unit that the player no longer owns.
            var unit = AppManager.GameData.FindUnitInfo(User.GetSelectedDeckUnitID(card.IndexNo));
            if (direction != 0)
            {
                card.ChangeUnitInfo(direction, _deckCards.Count, unit);
            }
            else
            {
                card.SetUnitInfo(card.IndexNo, Menu_Team_Unit.eDispType.DECK, unit);
            }

            card.ResetScale();
            cost += unit?.ParamCalc.m_Cost ?? 0;
        }

        m_AverageCost.Text = ((float)cost / _deckCards.Count).ToString("0.##", CultureInfo.InvariantCulture);
    }

    private void UpdatePossessionCount() =>
        m_PossessionCount.Text = string.Create(CultureInfo.InvariantCulture,
            $"{User.GetHaveUnitNum():D2}/{M_UNIT_PARAM_DICT.Instance.GetUnitMax():D2}");

    /// <summary>Shows the tab's badge while any unit can be improved.</summary>
    private void RefreshBatch()
    {
        User.SendNewsFlag(
            NEWS_FLAG_TEAM, Cards.Any(card => (card.Node.Active || card == m_FocusUnit.Selected) && card.IsGrowthBatch()));
        Home.UpdateUserInfo();
    }
}
