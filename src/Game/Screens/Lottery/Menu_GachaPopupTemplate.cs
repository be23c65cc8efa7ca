using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A button to select one of the featured units.</summary>
public sealed class Menu_GachaPopupTemplate : Component
{
    public Menu_IconCommon m_Icon;
    public Label m_NameText;

    /// <summary>Highlights the selected unit.</summary>
    public Node m_Light;

    private M_UNIT_PARAM _unit;
    private Action<M_UNIT_PARAM> _click;

    public void Setup(M_UNIT_PARAM unit, bool isShown, Action<M_UNIT_PARAM> click)
    {
        (_unit, _click) = (unit, click);
        m_Icon.Setup_M_UNIT(unit, raycastTarget: false);
        m_NameText.Text = unit.GetName();
        m_Light.Active = isShown;
    }

    public void Click() => _click(_unit);
}
