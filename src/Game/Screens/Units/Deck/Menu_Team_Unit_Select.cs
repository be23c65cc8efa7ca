using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// The menu of a picked card. It shows a larger copy of the card, which can be dragged out, or put into the deck with "use".
/// </summary>
public sealed class Menu_Team_Unit_Select : Component
{
    private const float CopyScale = 1.25f;
    private const float BelowButtons = 57;

    public Menu_Team m_MenuTeam;

    /// <summary>Covers the unit list while the player chooses the place in the deck.</summary>
    public Node m_MaskNode_List;

    /// <summary>The copy's position.</summary>
    public Node m_UnitNode;

    public Node m_Frame;

    /// <summary>Information, growth and use; the last only for units of the list.</summary>
    public Node[] m_BtnNodes = [];

    private Menu_Team_Unit _teamUnit;
    private Menu_Team_Unit.eDispType _selectedDispType = Menu_Team_Unit.eDispType.DISABLED;

    /// <summary>The picked card itself, which is hidden meanwhile.</summary>
    public Menu_Team_Unit? Selected { get; private set; }

    public Menu_Team_Unit GetTeamUnit() => _teamUnit;

    public Menu_Team_Unit.eDispType GetSelectedDsipType() => _selectedDispType;

    public bool IsChangeMode() => m_MaskNode_List.Active;

    public void Open(Menu_Team_Unit card, bool withMenu)
    {
        AppManager.Audio.PlaySE(eResSE.SE_CHARA_SELECT);
        if (!_teamUnit.IsAlive())
        {
            _teamUnit = m_MenuTeam.CreateUnit("Team_Unit_01", Node.Parent!, CopyScale);
        }

        Selected = card;
        _selectedDispType = card.DispType;
        card.ReleaseMouse();
        card.Node.Active = false;
        _teamUnit.SetUnitInfo(card.IndexNo, Menu_Team_Unit.eDispType.SELECT, card.m_UnitInfo);
        _teamUnit.SetRaycastTarget(withMenu);
        m_MaskNode_List.Active = false;
        Node.Active = withMenu;
        if (withMenu)
        {
            ShowButtons();
            UpdatePosition();
        }
    }

    public void Close()
    {
        if (Selected.IsAlive())
        {
            Selected.Node.Active = true;
        }

        Selected = null;
    }

    public void Refresh(bool isReload)
    {
        if (_teamUnit.IsAlive())
        {
            _teamUnit.RefreshCore(isReload);
        }
    }

    /// <summary>Closes the menu and leaves its copy to be dragged.</summary>
    public void DragStart()
    {
        Node.Active = false;
        _teamUnit.SetRaycastTarget(false);
    }

    public void Click_Info() => ShowUnit(Menu_Profile_UnitWindow.StatusTab);

    public void Click_Stepup() => ShowUnit(Menu_Profile_UnitWindow.GrowthTab);

    public void Click_Used()
    {
        m_MaskNode_List.Active = true;
        DragStart();
        _teamUnit.Node.Position = m_MaskNode_List.Position;
    }

    public void Click_Close() => m_MenuTeam.CloseSelectMenu();

    private void ShowUnit(int tab)
    {
        Menu_Profile_UnitWindow.SetCurrentTab(tab);
        m_MenuTeam.PopupUnitWindow(_teamUnit);
    }

    private void ShowButtons()
    {
        m_BtnNodes[^1].Active = _selectedDispType == Menu_Team_Unit.eDispType.LIST;
        var last = m_BtnNodes.Last(button => button.Active);
        m_Frame.Size = m_Frame.Size with { Y = m_Frame.LocalPosition.Y - last.LocalPosition.Y + BelowButtons };
    }

    /// <summary>Puts the menu where the card was, but entirely on the screen.</summary>
    private void UpdatePosition()
    {
        const float halfScreen = 3.75f;
        const float highest = 3.2f;
        var lowest = -1.6f + (ScreenFit.GetRoom(ScreenFit.eFitType.BOTTOM) / ReferenceScreen.PixelsPerUnit);
        var side = halfScreen - (m_Frame.Size.X / 2 / ReferenceScreen.PixelsPerUnit);
        var place = Node.Parent!.ToLocal(Selected!.Node.Position);
        Node.LocalPosition = new Vector3(Math.Clamp(place.X, -side, side), Math.Clamp(place.Y, lowest, highest), 0);
        _teamUnit.Node.LocalPosition = Node.Parent.ToLocal(m_UnitNode.Position);
    }
}
