using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Chooses which units the list shows.</summary>
public sealed class Menu_FilterWindow : Menu_PopupWindowBase
{
    public Rgba m_OnTextColor;
    public Rgba m_OffTextColor;

    /// <summary>Targets, then ways of moving, indexed by filter bit.</summary>
    public FilterButton[] m_Btn_AttackType = [];

    /// <summary>Starts with the first kind; units without a kind can't be chosen.</summary>
    public FilterButton[] m_Btn_Feature = [];

    private Menu_Team _menuTeam;
    private uint _filter;

    public void Setup(Menu_Team team, uint filter)
    {
        _menuTeam = team;
        _filter = filter;
        for (var i = 0; i < m_Btn_Feature.Length; i++)
        {
            m_Btn_Feature[i].m_Sign!.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_ICON_FEATURE, i + 1);
        }

        SetupFilterButton();
    }

    public void ChangeFilter(int bit) => Change(_filter ^ (1u << bit));

    public void ChangeFilterAll() => Change(uint.MaxValue);

    public void ChangeFilterNone() => Change(0);

    public void ClickOk()
    {
        if (IsOpenEnd())
        {
            _menuTeam.SetUnitFilter(_filter);
            AnimClose(eResSE.SE_OK);
        }
    }

    private void Change(uint filter)
    {
        _filter = filter;
        SetupFilterButton();
    }

    private void SetupFilterButton()
    {
        for (var i = 0; i < m_Btn_AttackType.Length; i++)
        {
            Show(m_Btn_AttackType[i], i);
        }

        for (var i = 0; i < m_Btn_Feature.Length; i++)
        {
            Show(m_Btn_Feature[i], UnitFilter.FirstFeature + 1 + i);
        }
    }

    private void Show(FilterButton button, int bit)
    {
        var isOn = (_filter & (1u << bit)) != 0;
        button.Show(isOn, isOn ? m_OnTextColor : m_OffTextColor);
    }
}
