using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The featured units. One is shown in the machine's globe, and replaced by the next after a while or by a tap on another.
/// </summary>
public sealed class Menu_GachaPickup : Component
{
    private const float SecondsForEach = 10;

    public ShortList m_PickupList;
    public Menu_GachaPopupPict m_PopPict;

    private IReadOnlyList<M_UNIT_PARAM> _unitPickupList = [];
    private float _pickupTimer;

    public void Setup(IReadOnlyList<M_UNIT_PARAM> units)
    {
        _unitPickupList = units;
        m_PopPict.Node.Active = units.Count > 0;
        if (units.Count > 0)
        {
            ChangePickup(units[0]);
        }
    }

    protected override void OnStep()
    {
        _pickupTimer -= Time.Delta;
        if (_pickupTimer < 0 && _unitPickupList.Count > 1)
        {
            var shown = _unitPickupList.ToList().IndexOf(m_PopPict.Unit);
            ChangePickup(_unitPickupList[(shown + 1) % _unitPickupList.Count]);
        }
    }

    private void ClickPickUp(M_UNIT_PARAM unit)
    {
        if (unit != m_PopPict.Unit)
        {
            ChangePickup(unit);
        }
    }

    private void ChangePickup(M_UNIT_PARAM unit)
    {
        _pickupTimer = SecondsForEach;
        m_PopPict.Setup(unit);
        m_PickupList.Fill(_unitPickupList, (Menu_GachaPopupTemplate row, M_UNIT_PARAM other) => row.Setup(other, other == unit, ClickPickUp));
    }
}
