using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>
/// The list: first the player's units that aren't in the deck, then those available now, then those that become available within a day. Its
/// cards are created once and moved when something changes.
/// </content>
public sealed partial class Menu_Team
{
    private const float CardScale = 0.85f;
    private const int ListColumns = 3;
    private const float ListStepX = 1.34f;
    private const int DeckColumns = 2;
    private const float UnitListMoveTimer = 0.3f;

    public Node m_UnitRoot;
    public ScrollView m_ScrollView;

    /// <summary>Blocks taps while cards move.</summary>
    public Group m_EventSystem;

    public Node m_TextNothing;

    private readonly List<Menu_Team_Unit> _unitCards = [];
    private readonly Dictionary<Menu_Team_Unit, (Vector3 Start, Vector3 End)> _places = [];
    private List<DISP_UNIT> _dispUnitList = [];
    private float _unitListMoveTimer = UnitListMoveTimer;

    /// <summary>
    /// From one row to the next, in the deck as in the list beside it. The deck's rows spread over the extra height of a tall window.
    /// </summary>
    private float RowStep =>
        -1.8f + (ScreenFit.GetRoom(ScreenFit.eFitType.BOTTOM) / ReferenceScreen.PixelsPerUnit / Math.Max(1, User.GetDeckNum() / DeckColumns));

    /// <summary>All units that the list may show, whether the player owns them or not.</summary>
    private static IEnumerable<M_UNIT_PARAM> Listed => M_UNIT_PARAM_DICT.Instance.GetDictionary().Values
        .Where(row => row.m_DisposeType == DisposeType.DECK)
        .Where(row => User.IsHaveUnitID(row.m_UnitID) || row.IsOpenDatetime || row.IsComingSoon);

    private IEnumerable<object?> MakeListCards()
    {
        const int atOnce = 4;
        var made = 0;
        foreach (var row in Listed.Where(row => !_unitCards.Exists(card => card.m_UnitInfo!.ID == row.m_UnitID)).ToArray())
        {
            var card = CreateUnit("Team_Unit_01", m_UnitRoot, CardScale);
            var type = User.IsHaveUnitID(row.m_UnitID) ? Menu_Team_Unit.eDispType.LIST : Menu_Team_Unit.eDispType.DISABLED;
            card.SetUnitInfo(0, type, AppManager.GameData.MakeUnitInfo(row.m_UnitID));
            card.Node.Active = false;
            _unitCards.Add(card);
            if (++made % atOnce == 0)
            {
                yield return null;
            }
        }
    }

    /// <summary>Adds cards for new units, as the player may have received one that wasn't available before.</summary>
    private void ReloadListCards()
    {
        foreach (var _ in MakeListCards())
        {
        }

        foreach (var card in _unitCards)
        {
            card.RefreshSort(SortKey);
        }
    }

    private void PickupDispList()
    {
        foreach (var group in _dispUnitList.Where(group => group.m_Delimiter.IsAlive()))
        {
            group.m_Delimiter!.Destroy();
        }

        _dispUnitList = [];
        foreach (var card in _unitCards)
        {
            var type = card.DispType == Menu_Team_Unit.eDispType.LIST ? DISP_UNIT.Owned
                : card.m_UnitInfo!.ParamBase.IsOpenDatetime ? DISP_UNIT.Obtainable : DISP_UNIT.ComingSoon;
            FindDispList(type).m_List.Add(card.m_UnitInfo!);
        }

        _dispUnitList.Sort((a, b) => a.m_Type.CompareTo(b.m_Type));
    }

    private DISP_UNIT FindDispList(int type)
    {
        if (_dispUnitList.Find(group => group.m_Type == type) is { } found)
        {
            return found;
        }

        Node? heading = null;
        if (type != DISP_UNIT.Owned)
        {
            heading = AppManager.Resource.Scene_Prefab("Teem_Units_Delimiter");
            Util.SetParentAndLayer(heading, m_UnitRoot);
            heading.Get<Teem_Units_Delimiter>().m_Title.Text =
                M_MESSAGE_MULTI_DICT.GetText(type == DISP_UNIT.ComingSoon ? "mesMenu_04_101" : "mesMenu_04_100");
        }

        var made = new DISP_UNIT(type, heading);
        _dispUnitList.Add(made);
        return made;
    }

    /// <summary>Positions all cards, group by group.</summary>
    private void SetupUnit()
    {
        const float headingRoom = 1;

        // A picked card would return to its old position.
        DeckChanageUnit_Pop();
        EndGlide();
        _places.Clear();
        var y = 0f;
        foreach (var group in _dispUnitList)
        {
            if (group.m_Delimiter.IsAlive())
            {
                group.m_Delimiter.LocalPosition = new Vector3(ListStepX, y + (headingRoom / 2), 0);
                y -= headingRoom;
            }

            var placed = 0;
            foreach (var unit in group.m_List.Where(IsListed))
            {
                var card = _unitCards.First(card => card.m_UnitInfo!.ID == unit.ID);
                card.IndexNo = placed;
                card.ResetScale();
                var end = CalcCreateUnitPos(placed, ListColumns, ListStepX, RowStep) + new Vector3(0, y, 0);
                _places[card] = (card.Node.LocalPosition, end);
                placed++;
            }

            if (group.m_Delimiter.IsAlive())
            {
                group.m_Delimiter.Active = placed > 0;
            }

            y += RowStep * ((placed + ListColumns - 1) / ListColumns);
        }

        foreach (var card in _unitCards)
        {
            card.Node.Active = _places.ContainsKey(card);
        }

        m_TextNothing.Active = _places.Count == 0;
        _unitListMoveTimer = 0;
        ShowFilterState();
        var content = m_UnitRoot.Parent!;
        content.Size = content.Size with { Y = 0.5f - y };
        m_ScrollView.Settle();
    }

    /// <summary>Lets a unit of the deck glide to its place from the one that it had before.</summary>
    public void GlideInDeck(int place, int before)
    {
        var card = _deckCards[place].Node;
        var end = card.LocalPosition;
        card.LocalPosition = _deckCards[before].Node.LocalPosition;
        _places.Clear();
        _places[_deckCards[place]] = (card.LocalPosition, end);
        _unitListMoveTimer = 0;
    }

    private bool IsListed(UNIT_INFO unit) =>
        !AppManager.GameData.IsDeck(unit.ID)
        && !(User.m_T_USER_PROFILE.IsInTutorial && unit.ParamBase.m_StageID != 0)
        && UnitFilter.Passes(_filterFlag, unit.ParamCalc);

    private void StepGlide()
    {
        if (_unitListMoveTimer < UnitListMoveTimer)
        {
            Glide(_unitListMoveTimer + Time.Delta);
        }
    }

    private void EndGlide() => Glide(UnitListMoveTimer);

    private void Glide(float time)
    {
        _unitListMoveTimer = Math.Min(time, UnitListMoveTimer);
        m_EventSystem.TakesTaps = _unitListMoveTimer >= UnitListMoveTimer;
        var part = Util.easeInOutQuad(_unitListMoveTimer, 0, 1, UnitListMoveTimer);
        foreach (var (card, (start, end)) in _places)
        {
            card.Node.LocalPosition = Vector3.Lerp(start, end, part);
        }
    }
}
