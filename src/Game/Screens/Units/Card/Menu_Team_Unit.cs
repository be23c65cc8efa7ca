using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// A unit's card: portrait, class, kind, cost, and a line with the value that the list is sorted by. The deck editor uses it for the
/// leaders, the deck, the list and the copy that the player drags.
/// </summary>
public sealed partial class Menu_Team_Unit : Component
{
    private static readonly Rgba Grey = new(0.62f, 0.6f, 0.66f);

    /// <summary>Receives taps, and grows while it is pressed.</summary>
    public Node m_EventObject;

    /// <summary>Turns when the card flips.</summary>
    public Picture m_IconMain;

    public Picture m_IconUnit;
    public Picture m_IconFeature;
    public Picture m_ClassPlate;
    public Picture m_ClassFrame;
    public Picture m_NumCost;

    /// <summary>Leaders' cards don't have one.</summary>
    public Node? m_IconNew;

    private eDispType _dispType = eDispType.DISABLED;

    public enum eDispType
    {
        LIST = 0,
        DECK = 1,

        /// <summary>King, healer or guard.</summary>
        KGH = 2,

        /// <summary>The copy that the card menu shows and the player drags.</summary>
        SELECT = 4,

        /// <summary>A unit that the player doesn't own.</summary>
        DISABLED = 5,
    }

    /// <summary>Index in the deck or in the list's group.</summary>
    public int IndexNo { get; set; }

    public Menu_Team? MenuTeam { get; set; }

    public eDispType DispType => _dispType;

    public UNIT_INFO? m_UnitInfo { get; private set; }

    public float BaseScale { get; set; } = 1;

    /// <summary>Whether another unit may replace this one in the deck.</summary>
    public bool IsReplaceable => m_UnitInfo is null || m_UnitInfo.ParamBase.m_DisposeType == DisposeType.DECK;

    private bool IsLeaders => !m_IconNew.IsAlive();

    /// <summary>Whether to hide the unit, because the player hasn't met it yet.</summary>
    private bool IsSecret => _dispType == eDispType.DISABLED && m_UnitInfo is { ParamBase.IsSecretUnit: true };

    /// <summary>Shows a unit, or an empty slot for null.</summary>
    public void SetUnitInfo(int index, eDispType type, UNIT_INFO? unit)
    {
        // A card that still flips would otherwise turn to the unit that it had before.
        (IndexNo, _dispType, m_UnitInfo, _nextChangeUnitInfo) = (index, type, unit, unit);
        m_IconMain.Node.Active = unit is not null;
        SetRaycastTarget(!IsSecret);
        if (unit is not null)
        {
            SetupUnitParam();
        }
    }

    /// <summary>Updates the card after changes to the player's units. Returns true when the player now owns this card's unit.</summary>
    public bool RefreshCore(bool isReload)
    {
        if (m_UnitInfo is null)
        {
            return false;
        }

        if (isReload && AppManager.GameData.FindUnitInfo(m_UnitInfo.ID) is { } owned)
        {
            if (_dispType == eDispType.DISABLED)
            {
                SetUnitInfo(IndexNo, eDispType.LIST, owned);
                return true;
            }

            m_UnitInfo = owned;
        }

        var isOwned = _dispType != eDispType.DISABLED;
        var unitClass = isOwned ? m_UnitInfo.Data.m_ClassID : m_UnitInfo.ParamBase.m_ClassID;
        m_ClassPlate.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_CLASS_PLATE, unitClass);
        m_ClassFrame.Sprite = AppManager.Resource.GetClassFrame(unitClass, IsLeaders);
        if (m_IconNew.IsAlive())
        {
            m_IconNew.Active = isOwned && m_UnitInfo.Data.IsNew;
        }

        RefreshLine(isOwned);
        return false;
    }

    /// <summary>Whether the unit can be improved right now. A card that flips counts as the unit that it turns to.</summary>
    public bool IsGrowthBatch()
    {
        var owner = AppManager.UserData;
        var unit = _isFlipping ? _nextChangeUnitInfo : m_UnitInfo;
        return unit is not null
            && _dispType != eDispType.DISABLED
            && (unit.CheckStepPtnLevel(owner) || unit.CheckStepPtnSkill(owner) || unit.CheckStepPtnClass(owner));
    }

    public void SetRaycastTarget(bool on) => m_EventObject.Get<Picture>().TakesTaps = on;

    public void ResetScale() => Node.LocalScale = new Vector3(BaseScale, BaseScale, 1);

    private void SetupUnitParam()
    {
        var row = m_UnitInfo!.ParamCalc;
        var tint = _dispType == eDispType.DISABLED ? Grey : Rgba.White;
        Node.Name = row.GetName();
        m_IconMain.Tint = m_IconUnit.Tint = m_IconFeature.Tint = m_NumCost.Tint = tint;
        m_IconUnit.Sprite = AppManager.Resource.LoadUnitIcon(IsSecret ? 0 : row.m_UnitID);
        m_IconFeature.Node.Parent!.Active = row.m_Feature != FeatureType.NONE;
        m_IconFeature.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_ICON_FEATURE, (int)row.m_Feature);
        m_NumCost.Node.Parent!.Active = row.m_Cost != 0;
        m_NumCost.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.NUMBER_G, row.m_Cost);
        RefreshCore(isReload: false);
    }
}
