using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Rewards and products.</content>
public sealed partial class Menu_IconCommon
{
    /// <summary>Shows a unit the player already had as it was before, so that its bar can count up.</summary>
    /// <param name="main_icon">Also shows the bar and the mark of new units.</param>
    /// <param name="param_icon">Shows the unit in its initial state instead of the player's.</param>
    public void Setup_M_REWARD_APPLY(M_REWARD_APPLY reward, bool main_icon, bool param_icon)
    {
        m_OverItem_Num = 0;
        m_ClassUp_Num = 0;
        m_UnitInfo = null;
        var unit = reward.GetUnitData();
        var row = reward.GetUnitParam();
        if (unit is null || row is null)
        {
            ShowPlainReward(reward, unit);
            return;
        }

        _unitDataTo = unit;
        Setup_BarType(1);
        var info = m_UnitInfo = new UNIT_INFO();
        info.SetDataParam(unit.Clone(), row);
        if (reward.m_ApplyType == eApplyType.ITEM)
        {
            UndoReward(reward, info);
        }

        if (param_icon)
        {
            Setup_M_UNIT(row, raycastTarget: true);
        }
        else
        {
            Setup_T_UNIT(info.Data, raycastTarget: true);
        }

        if (main_icon)
        {
            ShowProgress(reward, info);
        }
    }

    /// <summary>
    /// Rewards missing in the tables are shown with their picture, or that of number 0: the player has received them all the same.
    /// </summary>
    private void ShowPlainReward(M_REWARD_APPLY reward, T_UNIT_DATA? unknownUnit)
    {
        if (unknownUnit is not null)
        {
            Setup_T_UNIT(unknownUnit, raycastTarget: false);
        }
        else if (reward.m_ApplyType == eApplyType.EMBLEM)
        {
            Setup_M_EMBLEM(reward.GetEmblem(), raycastTarget: true);
        }
        else if (reward.GetItem() is { } item)
        {
            Setup_M_ITEM(item, raycastTarget: true);
        }
        else
        {
            SetHelpLabel(null, null);
            ShowItem(Resource.LoadItemIcon(reward.m_ApplyType == eApplyType.ITEM ? reward.m_ApplyID : 0, 0), raycastTarget: false);
        }
    }

    /// <param name="root">The first of several copies of a unit: it shows the bar for all.</param>
    public void Setup_GACHA(bool root, M_REWARD_APPLY reward)
    {
        const float itemScale = 0.025f;
        Setup_M_REWARD_APPLY(reward, main_icon: root, param_icon: !root);
        if (root && m_UnitInfo is not null && (m_Node_BarNum.Active || reward.m_ApplyType == eApplyType.UNIT))
        {
            var count = Resource.Scene_Prefab("menu_GachaResultNum");
            Util.SetParentAndLayer(count, m_Node_BarNum);
            count.LocalPosition = new Vector3(104.3f, 69.1f, 0);
            count.Active = false;
            _gachaCount = count.Get<Label>();
            m_Node_BarNum.Active &= !reward.IsUnit_New;
        }

        m_Node_Item.LocalScale = new Vector3(itemScale, itemScale, 1);
    }

    /// <param name="shopComment">Explains the product with its own text, if it has one, whatever it contains.</param>
    public void Setup_M_SHOP(M_SHOP shop, bool shopComment)
    {
        var type = shop.m_ApplyTypeArray.FirstOrDefault();
        var id = shop.IsEnergyOnly ? ITEM_ID.ENERGY : shop.m_ApplyIDArray.FirstOrDefault();
        var isOneThing = !shop.IsSetPack && (!shopComment || shop.GetComment() == "");
        var hasPicture = shop.m_IconName.Length > 0;
        if (hasPicture)
        {
            ShowPicture(shop.m_IconName);
        }
        else
        {
            Setup_ApplyType(type, id);
        }

        var energy = shop.GetEnergyPayAndFree();
        if (!isOneThing || (hasPicture && type is not (eApplyType.ITEM or eApplyType.EMBLEM)))
        {
            SetHelpLabel(HelpLabel.Direct(shop.GetTitle()), HelpLabel.Direct(shop.GetCommentText()));
        }
        else if (energy.GetNum() > 0)
        {
            SetHelpLabel(HelpLabel.Item(ITEM_ID.ENERGY), HelpLabel.Energy(energy.m_Pay, energy.m_Free));
        }
        else if (hasPicture)
        {
            SetHelpLabel(type == eApplyType.ITEM ? HelpLabel.Item(id) : HelpLabel.Emblem(id), null);
        }
    }

    /// <summary>Removes the reward's effect from the copy of the unit.</summary>
    private void UndoReward(M_REWARD_APPLY reward, UNIT_INFO info)
    {
        var unit = info.Data;
        if (reward.m_ApplyID != ITEM_ID.UNIT_DNA)
        {
            unit.m_Overlap = 0;
            m_OverItem_Num = reward.GetUnit_OverItemNum();
            m_Node_Item.Get<Image_LoadAsync>().SetSprite(Resource.LoadItemIcon(reward.m_ApplyID, 0));
            m_Node_Item.Get<Picture>().TakesTaps = true;
            return;
        }

        m_ClassUp_Num = UnitCopies.TakeBack(unit, info.ParamBase, reward.GetUnit_Overlap());
    }

    private void ShowProgress(M_REWARD_APPLY reward, UNIT_INFO info)
    {
        if (reward.IsUnit_New)
        {
            Setup_UNIT_New();
        }

        if (reward.m_ApplyType != eApplyType.ITEM)
        {
            return;
        }

        if (reward.m_ApplyID != ITEM_ID.UNIT_DNA)
        {
            SetHelpLabel(HelpLabel.Item(reward.m_ApplyID), null);
        }

        var canRise = info.Data.m_ClassID < M_CLASS_LIST.Instance.GetCount();
        if (canRise)
        {
            Setup_BarNum(info.Data.m_Overlap, UnitCopies.Needed(info.ParamBase, info.Data.m_ClassID));
        }
        else
        {
            Setup_OverItem(m_OverItem_Num);
        }

        SetEnable_NodeBarNum(canRise);
    }

    private void ShowPicture(string name)
    {
        var (cache, bundle) = name.Contains("item_")
            ? (eCacheType.Global, AppConfig.ASSET_BUNDLE_ITEM)
            : (eCacheType.Temp, AppConfig.ASSET_BUNDLE_PRODUCT);
        ShowFace(m_Node_Item);
        Image_LoadAsync.AddRequestBandle(m_Node_Item, cache, bundle, name);
        m_Node_Item.Get<Picture>().TakesTaps = true;
    }
}
