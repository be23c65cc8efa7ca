using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Opens a treasure capsule, for stars or for energy.</summary>
public sealed class Menu_CapsuleOpenWindow : Menu_PopupWindowBase
{
    public Picture m_Capsule;
    public Picture m_Rank;
    public Label m_Title;
    public Price_Turn m_Btn_Star;
    public Price_Turn m_Btn_Energy;

    private int _index;
    private M_ITEM _row;

    public void Setup(int slot)
    {
        var capsules = AppManager.UserData.m_T_CAPSULE;
        _index = slot < capsules.m_RankArray.Length ? slot : 0;
        var row = M_ITEM_DICT.Instance.Find(capsules.m_RewardArray.ElementAtOrDefault(_index));
        m_Btn_Star.Node.Active = m_Btn_Energy.Node.Active = row is not null;
        if (row is null)
        {
            return;
        }

        _row = row;
        m_Capsule.Sprite = AppManager.Resource.LoadItemIcon(_row.m_ItemID, 1);
        m_Rank.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.ARENA_RANK, capsules.m_RankArray[_index]);
        m_Title.Text = _row.GetName();
        m_Btn_Star.Setup(ITEM_ID.STAR, _row.m_TypeValue);
        m_Btn_Energy.Setup(ITEM_ID.ENERGY, _row.m_Request_Num);
    }

    public void Click_Star()
    {
        var isEnough = Scene_MenuCube.Instance.HasEnough(ITEM_ID.STAR, _row.m_TypeValue);
        AppManager.Audio.PlaySE(isEnough ? eResSE.SE_OK : eResSE.SE_SELECT_SIMPLE);
        if (isEnough)
        {
            CapsuleOpen(energy: null);
        }
    }

    public void Click_Energy() =>
        Scene_MenuCube.Instance.AskForEnergy("mesCapsuleOpen_Enegy", _row.m_Request_Num, () => CapsuleOpen(_row.m_Request_Num));

    private void CapsuleOpen(int? energy)
    {
        Scene_MenuCube.Instance.PopTreasureCapsuleWindow().PlayCapsule(_index, _row.m_ItemID, energy);
        AnimClose(eResSE.SE_NUM);
    }
}
