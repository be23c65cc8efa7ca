using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>The player drags a card into the deck. Only copies are moved; the deck itself stays unchanged.</content>
public sealed partial class Menu_Tutorial
{
    private const float Swollen = 1.1f;

    /// <summary>The copy of a deck card.</summary>
    public Node m_DeckObj;

    /// <summary>The copy of a card from the list, which can be dragged onto the other.</summary>
    public Node m_ListObj;

    private Menu_Team_Unit? _swapDeckUnit;
    private Menu_Team_Unit? _swapListUnit;
    private Vector3 _listPos;
    private bool _isSwapHeld;
    private bool _isSwapOver;
    private bool _isSwapped;

    public void SwapDragStart()
    {
        _isSwapHeld = true;
        m_ListObj.Get<TapArea>().TakesTaps = false;
        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
    }

    public void SwapDragEnd()
    {
        _isSwapHeld = false;
        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        if (_isSwapOver)
        {
            _isSwapped = true;
            return;
        }

        m_ListObj.Position = _listPos;
        m_ListObj.Get<TapArea>().TakesTaps = true;
    }

    public void Swap_Enter() => SetOver(_isSwapHeld);

    public void Swap_Exit() => SetOver(false);

    private void SetOver(bool isOver)
    {
        _isSwapOver = isOver;
        var scale = isOver ? Swollen : 1;
        m_DeckObj.LocalScale = new Vector3(scale, scale, 1);
    }

    private void StartSwap()
    {
        _swapDeckUnit = _menuTeam.GetDeckUnitTeam(1);
        _swapListUnit = _menuTeam.GetListUnitTeam(0);

        // Without a card to drag there is nothing to show.
        _isSwapped = _swapListUnit is null;
        if (_isSwapped)
        {
            return;
        }

        PutCopy(_swapDeckUnit!, m_DeckObj);
        PutCopy(_swapListUnit!, m_ListObj);
        _listPos = m_ListObj.Position;
        Guide.PlaySwipe(
            "mesTutorial_010", new Vector2(_listPos.X, _listPos.Y), new Vector2(m_DeckObj.Position.X, m_DeckObj.Position.Y), ghost: null);
    }

    private bool IsSwapped()
    {
        if (_isSwapHeld)
        {
            m_ListObj.Position = new Vector3(AppManager.Input.GetPos_UI(), 0);
        }

        return _isSwapped;
    }

    private void EndSwap()
    {
        foreach (var (card, place) in new[] { (_swapDeckUnit, m_DeckObj), (_swapListUnit, m_ListObj) })
        {
            place.DestroyChildren();
            place.Active = false;
            if (card is not null)
            {
                card.Node.Active = true;
            }
        }

        if (Stage is eTutorial.START or eTutorial.DECK)
        {
            User.SendTutorialFlag((int)eTutorial.BATTLE_1);
        }
    }

    /// <summary>Puts a copy in a card's place, above the dark overlay.</summary>
    private static void PutCopy(Menu_Team_Unit card, Node place)
    {
        var shown = ShownPlace.Of(card.m_EventObject)!.Value;
        place.Active = true;
        place.Position = new Vector3(shown.Place, 0);
        place.Size = shown.Size;
        var copy = card.Node.Copy(place);
        Util.SetParentAndLayer(copy, place);
        copy.LocalPosition = default;
        copy.Get<Menu_Team_Unit>().SetRaycastTarget(false);
        card.Node.Active = false;
    }
}
