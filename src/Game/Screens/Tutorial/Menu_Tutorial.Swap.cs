using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>The player carries a card into the deck. Only copies move; the deck stays as it is.</content>
public sealed partial class Menu_Tutorial
{
    private const float Swollen = 1.1f;

    /// <summary>Stands where a card of the deck is.</summary>
    public Node m_DeckObj;

    /// <summary>Can be carried there.</summary>
    public Node m_ListObj;

    private Menu_Team_Unit m_Swap_Deck_TeamUnit;
    private Menu_Team_Unit m_Swap_List_TeamUnit;
    private Vector3 m_ListPos;
    private bool m_Swap_Flag;
    private bool m_Swap_Enter;
    private bool _isSwapped;

    public void SwapDragStart()
    {
        m_Swap_Flag = true;
        m_ListObj.Get<TapArea>().TakesTaps = false;
        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
    }

    public void SwapDragEnd()
    {
        m_Swap_Flag = false;
        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        if (m_Swap_Enter)
        {
            _isSwapped = true;
            return;
        }

        m_ListObj.Position = m_ListPos;
        m_ListObj.Get<TapArea>().TakesTaps = true;
    }

    public void Swap_Enter() => SetOver(m_Swap_Flag);

    public void Swap_Exit() => SetOver(false);

    private void SetOver(bool isOver)
    {
        m_Swap_Enter = isOver;
        var scale = isOver ? Swollen : 1;
        m_DeckObj.LocalScale = new Vector3(scale, scale, 1);
    }

    private void Start_SwapNode()
    {
        m_Swap_Deck_TeamUnit = m_MenuTeam.GetDeckUnitTeam(1);
        m_Swap_List_TeamUnit = m_MenuTeam.GetListUnitTeam(0);

        // Without anybody to carry there is nothing to show.
        _isSwapped = m_Swap_List_TeamUnit is null;
        if (_isSwapped)
        {
            return;
        }

        PutCopy(m_Swap_Deck_TeamUnit, m_DeckObj);
        PutCopy(m_Swap_List_TeamUnit, m_ListObj);
        m_ListPos = m_ListObj.Position;
        Guide.PlaySwipAnim(new Vector2(m_ListPos.X, m_ListPos.Y), new Vector2(m_DeckObj.Position.X, m_DeckObj.Position.Y), ghost: null);
    }

    private bool IsSwapped()
    {
        if (m_Swap_Flag)
        {
            m_ListObj.Position = new Vector3(AppManager.Input.GetPos_UI(), 0);
        }

        return _isSwapped;
    }

    private void End_SwapNode()
    {
        foreach (var (card, place) in new[] { (m_Swap_Deck_TeamUnit, m_DeckObj), (m_Swap_List_TeamUnit, m_ListObj) })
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

    /// <summary>A copy stands where the card was, above the veil.</summary>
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
