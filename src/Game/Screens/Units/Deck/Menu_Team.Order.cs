using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Sorting and filtering the list. The sort order is saved with the settings; the filter is lost when the player leaves.</content>
public sealed partial class Menu_Team
{
    /// <summary>Texts of the sort orders, indexed by <see cref="ESort"/>.</summary>
    private static readonly string[] SortTexts =
    [
        "sortMenu_04_00", "sortMenu_04_02", "sortMenu_04_03", "sortMenu_04_04", "sortMenu_04_05", "sortMenu_04_06", "sortMenu_04_01",
    ];

    public Dropdown m_Sort_Dropdown;

    /// <summary>Shows whether the order is ascending or descending.</summary>
    public Image_Change m_SortOrder;

    public Image_Change m_FilterButton;
    public Label m_FilterText;

    private uint _filterFlag;

    private static ESort SortKey => (ESort)AppPlayerPrefs.Data.m_SortOrder;

    /// <summary>Called when the player has chosen a sort order.</summary>
    public void ClickSort(int key)
    {
        if (key == AppPlayerPrefs.Data.m_SortOrder)
        {
            return;
        }

        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        AppPlayerPrefs.Data.m_SortOrder = key;
        AppPlayerPrefs.SaveData();
        ShowSortKey();
        SortGroups();
        SetupUnit();
    }

    public void ClickChangeAscending()
    {
        AppPlayerPrefs.Data.m_IsAscending = !AppPlayerPrefs.Data.m_IsAscending;
        AppPlayerPrefs.SaveData();
        ShowDirection();
        SortGroups();
        SetupUnit();
    }

    public void ClickFilter() => Home.PopupCreate<Menu_FilterWindow>().Setup(this, _filterFlag);

    public void SetUnitFilter(uint filter)
    {
        _filterFlag = filter;
        SetupUnit();
        RefreshUnit(isReload: true);
    }

    private void SetupSort()
    {
        if (SortKey >= ESort.eSORT_NUM)
        {
            AppPlayerPrefs.Data.m_SortOrder = 0;
        }

        m_Sort_Dropdown.SetOptions(SortTexts.Select(M_MESSAGE_MULTI_DICT.GetText));
        m_Sort_Dropdown.SetSilently((int)SortKey);
        ShowDirection();
    }

    private void ShowDirection() => m_SortOrder.ChangeIndex(AppPlayerPrefs.Data.m_IsAscending ? 0 : 1);

    private void ShowSortKey()
    {
        foreach (var card in _deckCards.Concat(_unitCards))
        {
            card.RefreshSort(SortKey);
        }
    }

    private void SortGroups()
    {
        foreach (var group in _dispUnitList)
        {
            UnitOrder.Sort(group.m_List, SortKey, AppPlayerPrefs.Data.m_IsAscending);
        }
    }

    private void ShowFilterState()
    {
        var isOn = _filterFlag != 0;
        m_FilterButton.ChangeIndex(isOn ? 1 : 0);
        m_FilterText.Text = M_MESSAGE_MULTI_DICT.GetText(isOn ? "filterBtn_00_01" : "filterBtn_01_00");
    }
}
