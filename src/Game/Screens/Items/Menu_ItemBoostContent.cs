using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A boost with its remaining time. While it isn't active, it is pale, and a tap shows where to get it.</summary>
public sealed class Menu_ItemBoostContent : Component
{
    public Picture m_ItemIcon;
    public Node m_TimeNode;
    public Label m_TimeText;
    public Node m_UseNode;

    private T_ITEM _itemData;

    public void Setup(int itemId)
    {
        _itemData = AppManager.UserData.FindHaveItemID(itemId) ?? new T_ITEM { m_ItemID = itemId };
        m_ItemIcon.Sprite = AppManager.Resource.LoadItemIcon(itemId, 0);
        UpdateUseTime();
    }

    public void Click_Use()
    {
        if (m_UseNode.Active)
        {
            AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
            Scene_MenuCube.Instance.PopItemSearch(_itemData);
        }
    }

    protected override void OnStep()
    {
        if (m_TimeNode.Active)
        {
            UpdateUseTime();
        }
    }

    private void UpdateUseTime()
    {
        m_TimeNode.Active = _itemData.IsRunning;
        m_UseNode.Active = !m_TimeNode.Active;
        m_TimeText.Text = AppDateTime.GetRemainStringL_FromString(_itemData.m_ExpireDatetime);
        m_ItemIcon.Tint = Rgba.White.WithAlpha(m_TimeNode.Active ? 1 : 0.5f);
    }
}
