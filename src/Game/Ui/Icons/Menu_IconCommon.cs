using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The common icon of units, items, emblems, products and rewards. It has a face for each, of which one is shown, a name, and a bar that
/// counts the copies of a unit. A tap explains what is shown.
/// </summary>
public sealed partial class Menu_IconCommon : Component
{
    private const float HelpOffset = 0.2f;

    public Node m_Node_Unit;
    public UnitPortrait m_Portrait;
    public Picture m_ClassMark;

    /// <summary>Covers units that stand for their copies.</summary>
    public Picture m_CopyChip;

    public Node m_New;
    public Node m_Node_Item;
    public Node m_Node_Emblem;
    public Picture m_EmblemPicture;
    public Node m_EmblemGlitter;
    public Node m_Node_Name;
    public Label m_NameText;

    /// <summary>Whether a tap explains the item; otherwise it shows where to get it.</summary>
    public bool m_IsEnableHelp = true;

    /// <summary>Darkens the unit behind the copy chip.</summary>
    public Rgba DnaColor = new(0.8f, 0.8f, 0.8f);

    private T_UNIT_DATA? _unitData;
    private string? _helpTitleLabel;
    private string? _helpBodyLabel;

    /// <summary>The item to search for on a tap when help is disabled.</summary>
    public int m_ItemID { get; set; }

    public int m_ItemNum { get; set; }

    private static bool IsHome => AppManager.Instance.GetSceneName() == nameof(AppManager.eScene.MenuCube);

    private static AppResource Resource => AppManager.Resource;

    public static Menu_IconCommon Create(Node parent)
    {
        var node = Resource.Global_Prefab(nameof(Menu_IconCommon));
        Util.SetParentAndLayer(node, parent);
        node.ChildIndex = 0;
        node.LocalPosition = default;
        node.LocalScale = Vector3.One;
        return node.Get<Menu_IconCommon>();
    }

    /// <summary>Replaces a placeholder picture by an icon.</summary>
    public static Menu_IconCommon CreateRep(Node placeholder)
    {
        if (placeholder.Find<Picture>() is { } picture)
        {
            picture.Enabled = false;
        }

        return Create(placeholder);
    }

    /// <param name="setFormat">Format of the set pictures' names, filled with their numbers.</param>
    public void Setup_ApplyType(eApplyType type, int id, string? setFormat = null)
    {
        ShowFace(null);
        switch (type)
        {
            case eApplyType.ITEM when M_ITEM_DICT.Instance.Find(id) is { } item:
                Setup_M_ITEM(item, raycastTarget: true);
                break;
            case eApplyType.UNIT when M_UNIT_PARAM_DICT.Instance.Find(id) is { } unit:
                Setup_M_UNIT(unit, raycastTarget: true);
                break;
            case eApplyType.EMBLEM:
                Setup_M_EMBLEM(M_EMBLEM_LIST.Instance.FindID(id), raycastTarget: true);
                break;
            case eApplyType.GROUP_SET:
                Setup_SET_ITEM(id, setFormat);
                break;
        }
    }

    public void Setup_M_UNIT(M_UNIT_PARAM unit, bool raycastTarget)
    {
        _unitData = new T_UNIT_DATA { m_UnitID = unit.m_UnitID, m_ClassID = unit.m_ClassID };
        ShowUnit(unit.m_UnitID, unit.m_ClassID, raycastTarget);
        Setup_Name(unit.GetName());
    }

    public M_UNIT_PARAM? Setup_T_UNIT(T_UNIT_DATA unit, bool raycastTarget)
    {
        _unitData = unit;
        ShowUnit(unit.m_UnitID, unit.m_ClassID, raycastTarget);
        m_BarFlash.ChangeIndex((unit.m_ClassID * 2) - 1);
        return M_UNIT_PARAM_DICT.Instance.Find(unit.m_UnitID);
    }

    public void Setup_M_ITEM(M_ITEM item, bool raycastTarget)
    {
        var id = M_ITEM.IsEnergyPay(item.m_ItemID) ? ITEM_ID.ENERGY_PAY : item.m_ItemID;
        SetHelpLabel(HelpLabel.Item(id), null);
        ShowItem(Resource.LoadItemIcon(id, 0), raycastTarget);
        Setup_Name(item.GetName());
    }

    /// <param name="emblem">Null shows an empty portrait.</param>
    public void Setup_M_EMBLEM(M_EMBLEM? emblem, bool raycastTarget)
    {
        SetHelpLabel(emblem is null ? null : HelpLabel.Emblem(emblem.m_EmblemID), null);
        ShowFace(m_Node_Emblem);
        m_EmblemPicture.Sprite = emblem is null ? Resource.LoadUnitIcon(0) : Resource.LoadEmblemIcon(emblem.m_EmblemID);
        m_EmblemPicture.TakesTaps = raycastTarget;
        m_EmblemGlitter.Active = emblem is { m_Type: (int)EMBLEM_TYPE.EXTRA };
    }

    public void Setup_SET_ITEM(int id, string? format)
    {
        SetHelpLabel(null, null);
        ShowItem(format is null ? Resource.LoadUnitIcon(0) : Resource.LoadProductName(TextFormat.Fill(format, id)), raycastTarget: false);
    }

    public void Setup_UNIT_New() => m_New.Active = true;

    public void Setup_Name(string name) => m_NameText.Text = name;

    public void SetHelpLabel(string? title, string? body) => (_helpTitleLabel, _helpBodyLabel) = (title, OrTitle(body, title));

    public void SetHelpBodyLabel(string body) => _helpBodyLabel = OrTitle(body, _helpTitleLabel);

    public void SetColor_Gray() => SetColor_OnOff(false);

    public void SetColor_OnOff(bool enable)
    {
        var tint = Util.OnOffTint(enable);
        if (m_Node_Unit.Active)
        {
            if (m_CopyChip.Node.Active)
            {
                m_CopyChip.Tint = tint;
                tint *= DnaColor;
            }

            m_Portrait.Tint = tint;
        }
        else if (m_Node_Item.Active)
        {
            m_Node_Item.Get<Picture>().Tint = tint;
            m_NameText.Tint = tint;
        }
    }

    public void Click_Icon()
    {
        if (!m_IsEnableHelp)
        {
            if (IsHome)
            {
                AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
                var item = AppManager.UserData.FindHaveItemID(m_ItemID) ?? new T_ITEM { m_ItemID = m_ItemID, m_Num = m_ItemNum };
                ScreenCalls.SearchItem?.Invoke(item);
            }
        }
        else if (!string.IsNullOrEmpty(_helpTitleLabel))
        {
            AppManager.GetHelpWindow.Get<HelpWindow>().OpenWindow(Node, _helpTitleLabel, _helpBodyLabel ?? "", HelpOffset);
        }
        else if ((_pushGacha > 0 ? m_UnitInfo?.Data : _unitData) is { } unit)
        {
            ScreenCalls.ShowUnit?.Invoke(unit);
        }
    }

    private static string? OrTitle(string? body, string? title) => string.IsNullOrEmpty(body) ? title : body;

    private void ShowFace(Node? face)
    {
        m_Node_Unit.Active = face == m_Node_Unit;
        m_Node_Item.Active = face == m_Node_Item;
        m_Node_Emblem.Active = face == m_Node_Emblem;
    }

    private void ShowUnit(int unitId, int unitClass, bool raycastTarget)
    {
        // Icons are reused: a unit must not show the explanation of the previous item.
        SetHelpLabel(null, null);
        ShowFace(m_Node_Unit);
        ShowClass(unitId, unitClass);
        m_Portrait.m_Plate.TakesTaps = raycastTarget && IsHome;
        m_New.Active = false;
    }

    private void ShowClass(int unitId, int unitClass)
    {
        m_Portrait.Setup(unitId, unitClass);
        m_ClassMark.Sprite = Resource.GetResAtlasSpr(eAtlas.UNIT_ICON_CLASS, unitClass);
    }

    private void ShowItem(Sprite? sprite, bool raycastTarget)
    {
        ShowFace(m_Node_Item);
        m_Node_Item.Get<Image_LoadAsync>().SetSprite(sprite);
        m_Node_Item.Get<Picture>().TakesTaps = raycastTarget;
    }
}
