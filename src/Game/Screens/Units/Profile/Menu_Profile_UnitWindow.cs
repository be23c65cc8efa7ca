using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Shows everything about a unit, and lets the player improve it if it is theirs.</summary>
public sealed partial class Menu_Profile_UnitWindow : Menu_PopupWindowBase
{
    public const int GrowthTab = 1;
    public const int StatusTab = 2;

    private const int SkillTab = 0;
    private const int StoryTab = 3;

    public Label m_UnitName;
    public Picture m_PhotoPict;
    public Picture m_ClassPlate;
    public Picture m_ClassFrame;
    public Picture m_Class;
    public Picture m_Feature;
    public Node m_Cost;
    public Picture m_Cost_Digit;

    /// <summary>Shows the unit fighting, which items don't do.</summary>
    public Node m_Btn_Anim_Attack;

    public Label m_Unit_Level;
    public Label m_Skill_Level;

    /// <summary>How often the unit was the best in a battle.</summary>
    public Label m_MVPText;

    /// <summary>Progress of the unit's copies towards its next class.</summary>
    public Picture m_Copies;

    public Label m_Copies_Text;

    /// <summary>Opens the list of units that this one is strong against.</summary>
    public Node m_CharaDiagramIcon;

    /// <summary>Skill, growth, values and story.</summary>
    public Pages m_Tabs;

    /// <summary>Arrows to the neighbouring units.</summary>
    public Node m_SlideArrow;

    private static int _currentTab = StatusTab;

    private UNIT_INFO _unitInfo;
    private M_UNIT_PROFILE? _unitProfile;
    private bool _isViewMode;
    private Action<int> _slideAction;

    /// <summary>Sets the tab on which the next window opens. Links may name one that doesn't exist.</summary>
    public static void SetCurrentTab(int tab) => _currentTab = tab is >= 0 and <= StoryTab ? tab : StatusTab;

    public static void ResetCurrentTab() => _currentTab = StatusTab;

    /// <summary>Shows one of the player's own units, which can be improved here.</summary>
    public void SetUnitData(T_UNIT_DATA unit) => Setup(unit, isViewMode: false);

    /// <summary>Shows any unit, without a way to improve it.</summary>
    public void SetUnitDataViewMode(T_UNIT_DATA unit) => Setup(unit, isViewMode: true);

    /// <param name="slide">Opens the previous (-1) or next (1) unit.</param>
    public void SetSlideAction(Action<int> slide)
    {
        _slideAction = slide;
        m_SlideArrow.Active = true;
    }

    public void ClickCharaSelectButton(int move)
    {
        _slideAction(move);
        MaskBlock(true);
        SlideClose(-move);
    }

    public void ClickCharaDiagramIcon() => Util.Create<Menu_CharaDiagramWindow>(Node.Parent!).Setup(_unitInfo.ID);

    public void ClickFeatureDialogIcon() => Util.Create<Menu_FeatureDiagramWindow>(Node.Parent!);

    /// <summary>Shows the items that the player has for improving units.</summary>
    public void ClickItem() => Scene_MenuCube.Instance.PopItemListWindow();

    public override void RefreshParameters()
    {
        if (!_isViewMode)
        {
            Show(AppManager.UserData.FindHaveUnitID(_unitInfo.ID)!);
            if (_unitProfile is not null)
            {
                ShowProfile(_unitProfile);
            }
        }
    }

    protected override void OnStep() => CheckFlick();

    /// <summary>Lets flicks switch to the neighbouring units, unless another window covers this one.</summary>
    private void CheckFlick()
    {
        if (!m_SlideArrow.Active || !AppManager.Input.IsFlick || IsMaskBlock() || !IsOpenEnd() || Node.Parent!.Children[^1] != Node
            || AppManager.GetPopupNode.FindBelow<Menu_PopupWindowBase>() is not null)
        {
            return;
        }

        switch (AppManager.Input.GetFlick)
        {
            case AppInput.eDirection.RIGHT:
                ClickCharaSelectButton(-1);
                break;
            case AppInput.eDirection.LEFT:
                ClickCharaSelectButton(1);
                break;
        }
    }

    private void Setup(T_UNIT_DATA unit, bool isViewMode)
    {
        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        _isViewMode = isViewMode;
        Node.Get<OneshotHint>().Enabled = !isViewMode;
        m_SlideArrow.Active = false;
        Show(unit);
        m_Tabs.Tabs[GrowthTab].SetEnable(!isViewMode);
        m_Tabs.Show(isViewMode ? StatusTab : _currentTab);
        if (M_UNIT_PROFILE_DICT.Instance.Find(unit.m_UnitID) is { } known)
        {
            TakeProfile(known);
        }
        else
        {
            Ask(new SERVER_TASK_UNIT_PROFILE(unit.m_UnitID), answer =>
            {
                // A unit without a profile has an empty one. It still has values, and can be improved.
                M_UNIT_PROFILE_DICT.Instance.Add(answer.m_M_UNIT_PROFILE);
                TakeProfile(answer.m_M_UNIT_PROFILE);
            });
        }
    }

    private void Show(T_UNIT_DATA unit)
    {
        _unitInfo = new UNIT_INFO();
        _unitInfo.SetDataParam(unit);
        var (row, images) = (_unitInfo.ParamCalc, AppManager.Resource);
        m_UnitName.Text = row.GetName();
        m_PhotoPict.Sprite ??= images.LoadUnitPict(row.m_UnitID, 0);
        m_ClassPlate.Sprite = images.GetResAtlasSpr(eAtlas.UNIT_CLASS_PLATE, unit.m_ClassID);
        m_ClassFrame.Sprite = images.GetResAtlasSpr(eAtlas.UNIT_CLASS_FRAME, unit.m_ClassID);
        m_Class.Sprite = images.GetResAtlasSpr(eAtlas.UNIT_ICON_CLASS, unit.m_ClassID);
        m_Feature.Node.Active = row.m_Feature != FeatureType.NONE && !row.Is3Roles;
        m_Feature.Sprite = images.GetResAtlasSpr(eAtlas.UNIT_ICON_FEATURE, (int)row.m_Feature);
        m_Feature.Node.Get<PresetHelpWindow>().SetFeatureMessage((int)row.m_Feature);
        m_Cost.Active = row.m_Cost != 0;
        m_Cost_Digit.Sprite = images.GetResAtlasSpr(eAtlas.NUMBER_G, row.m_Cost);
        m_Btn_Anim_Attack.Active = row.m_Feature != FeatureType.ITEM;
        m_Unit_Level.Text = row.IsLevelUp ? unit.m_Level.ToString(CultureInfo.InvariantCulture) : "--";
        m_Skill_Level.Node.Parent!.Active = row.IsSkillUp;
        m_Skill_Level.Text = unit.m_Skill.ToString(CultureInfo.InvariantCulture);
        m_MVPText.Text = unit.m_MVP.ToString(CultureInfo.InvariantCulture);
        m_CharaDiagramIcon.Active = Menu_CharaDiagramWindow.CheckUnit(row.m_UnitID).Any();
        ShowCopies();
        var values = StatusData.ListOf(_unitInfo);
        m_Status.Fill(values.Where(value => !value.IsSummons), (Menu_Profile_UnitStatus value, StatusData status) => value.Setup(_unitInfo, status));
        m_Called.Setup(values.Find(value => value.IsSummons)?.FindCalled(_unitInfo), M_MESSAGE_MULTI_DICT.GetText("mesCstatus_200_46") + "  ");
        ShowGrowth();
    }

    private void ShowCopies()
    {
        // Nobody sees the king chips of others.
        m_Copies.Node.Parent!.Active = !_isViewMode || _unitInfo.ParamBase.m_DisposeType == DisposeType.DECK;
        var (held, needed) = UnitCopies.ForNextClass(_unitInfo);
        m_Copies.Fill = needed == 0 ? 1 : Math.Min((float)held / needed, 1);
        m_Copies_Text.Text = needed == 0 ? M_MESSAGE_MULTI_DICT.GetText("mesCstatus_Max") : $"{held}/{needed}";
    }
}
