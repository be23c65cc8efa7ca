using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The window in which a player's unit is improved: shows the changes and the cost, then plays the animation.</summary>
[UsesAnimation(Sets = "apply")]
public sealed class Menu_Profile_UnitWindow_Step : Menu_PopupWindowBase
{
    /// <summary>Seconds for which coins and materials are counted down.</summary>
    private const float PayTime = 1;

    /// <summary>Number of icons that fly from each cost to the unit, and the most king chips that fly from it.</summary>
    private const int ThingsOfCost = 5;

    private const float FlightPace = 2.2f;

    /// <summary>The texts of each kind of step, and its name in the request.</summary>
    private static readonly Dictionary<Menu_Profile_UnitWindow.eStepType, (string Title, string Button, string Reward, string Command)> Kinds = new()
    {
        [Menu_Profile_UnitWindow.eStepType.LIMIT_UP] =
            ("messCstatus_StepupLimitUp", "btnCstatus_LimitUp", "btnCstatus_Classup_Reward", "ClassUp"),
        [Menu_Profile_UnitWindow.eStepType.LEVEL_UP] =
            ("messCstatus_StepupLevelUp", "btnCstatus_Levelup", "btnCstatus_Levelup_Reward", "LevelUp"),
        [Menu_Profile_UnitWindow.eStepType.SKILL_UP] =
            ("messCstatus_StepupSkillUp", "btnCstatus_SkillUp", "btnCstatus_Skillup_Reward", "SkillUp"),
    };

    public Label m_TextTitle;
    public Picture m_PhotoPict;

    /// <summary>Levels before and after the step.</summary>
    public Node m_Text_Step;

    public Label m_Text_Before;
    public Label m_Text_After;

    /// <summary>Classes before and after the step, as icons.</summary>
    public Node m_Icon_Step;

    public Picture m_Icon_Before;
    public Picture m_Icon_After;

    public ShortList m_Node_Stepup;
    public ShortList m_ItemNode;

    /// <summary>Changes, costs and reward. While the unit is being improved, taps on them skip the counting, too.</summary>
    public Group m_Table;

    public Node m_KingObjectRoot;
    public Picture m_KingIcon;
    public Label m_KingText;
    public Label m_KingNum;

    public Image_Change m_Btn_Ok;
    public Label m_Btn_Ok_Text;
    public Image_Change m_MaxCheckBox;
    public Node m_MaxCheck;
    public Animator m_Animator;

    /// <summary>Plays until the jingle starts.</summary>
    public SoundPlayer m_SELevelup;

    /// <summary>Indexed by <see cref="Menu_Profile_UnitWindow.eStepType"/>.</summary>
    public SoundClip[] m_Jingle = [];

    private readonly List<Menu_Profile_UnitStepup> _changes = [];
    private M_UNIT_PROFILE _unitProfile;
    private Menu_Profile_UnitWindow.eStepType _stepType;
    private int _unitID;
    private GrowthStep _step;
    private bool _isLevelMax;
    private IReadOnlyList<CostBox> _costs = [];
    private Node? _newClass;

    public enum eDemo
    {
        /// <summary>The player is choosing.</summary>
        NON,

        /// <summary>Costs are counted down.</summary>
        PAY,

        /// <summary>Values are counted up, one after the other.</summary>
        APPLY,

        /// <summary>Everything has been shown; the next step can follow.</summary>
        END,
    }

    public eDemo m_DemoStep { get; private set; }

    /// <param name="unitId">A unit that the player owns.</param>
    public void Setup(int unitId, M_UNIT_PROFILE profile, Menu_Profile_UnitWindow.eStepType type)
    {
        (_unitID, _unitProfile, _stepType) = (unitId, profile, type);
        m_PhotoPict.Sprite = AppManager.Resource.LoadUnitPict(unitId, 0);
        m_TextTitle.Text = M_MESSAGE_MULTI_DICT.GetText(Kinds[type].Title);
        m_KingIcon.Sprite = AppManager.Resource.LoadItemIcon(ITEM_ID.KING_CHIP, 0);
        m_KingIcon.Node.Get<PresetHelpWindow>().SetItemMessage(ITEM_ID.KING_CHIP);
        m_KingText.Text = M_MESSAGE_MULTI_DICT.GetText(Kinds[type].Reward);
        ShowStep();
    }

    /// <summary>Improves the unit; after that, continues with its next step.</summary>
    public void ClickStepup()
    {
        switch (m_DemoStep)
        {
            case eDemo.NON:
                AppManager.Audio.PlaySE(eResSE.SE_CLICK);
                Grow();
                break;
            case eDemo.END when _isLevelMax || new GrowthStep(Info(), _stepType, AppManager.UserData).IsTop:
                ClickClose();
                break;
            case eDemo.END:
                AppManager.Audio.PlaySE(eResSE.SE_CLICK);
                m_DemoStep = eDemo.NON;
                ShowStep();
                break;
        }
    }

    /// <summary>
    /// Switches between a single step and as many as the player can pay for. These are offered at once; whoever cancels is back at a single one.
    /// </summary>
    public void ClickLevelMax()
    {
        if (m_DemoStep != eDemo.NON)
        {
            return;
        }

        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        _isLevelMax = !_isLevelMax;
        ShowStep();
        if (_isLevelMax)
        {
            AppManager.Instance.PopupMessage(
                    Menu_MessagePopup.eMode.OK_CANCEL, M_MESSAGE_MULTI_DICT.GetText("messCstatus_StepupMax_Msg"), ClickStepup)
                .Get<Menu_MessagePopup>().SetCancelFunc(ClickLevelMax);
        }
    }

    /// <summary>Called for a tap anywhere, which skips the counting of the values.</summary>
    public void ClickEventSkip()
    {
        if (m_DemoStep == eDemo.APPLY)
        {
            foreach (var row in _changes)
            {
                row.PlayApplyAnimSkip();
            }
        }
    }

    /// <summary>The window can't be closed while the unit is being improved.</summary>
    public override void ClickClose()
    {
        if (m_DemoStep is eDemo.NON or eDemo.END)
        {
            base.ClickClose();
        }
    }

    /// <summary>The player may have bought or received items.</summary>
    public override void RefreshParameters()
    {
        if (m_DemoStep == eDemo.NON)
        {
            ShowStep();
        }
    }

    protected override void OnStep()
    {
        if (m_DemoStep == eDemo.APPLY && !_newClass.IsAlive() && _changes.All(row => row.UpdateApplyLoop()))
        {
            m_DemoStep = eDemo.END;
            m_Btn_Ok.Node.Active = m_Table.TakesTaps = true;
            m_Btn_Ok_Text.Text = M_MESSAGE_MULTI_DICT.GetText("btnCom_Next");
        }
    }

    private UNIT_INFO Info()
    {
        var unit = new UNIT_INFO();
        unit.SetDataParam(AppManager.UserData.FindHaveUnitID(_unitID)!.Clone());
        return unit;
    }

    private void ShowStep()
    {
        var before = Info();
        _step = new GrowthStep(before, _stepType, AppManager.UserData, _isLevelMax);
        var after = _step.After();
        ShowReached();

        // Hiding the rows resets their animation.
        m_Node_Stepup.Node.Active = false;
        _changes.Clear();
        m_Node_Stepup.Fill(
            UnitChanges.Between(before, after, _unitProfile),
            (UnitChangesList list, UnitChanges changes) => _changes.AddRange(list.Setup(changes)));
        m_Node_Stepup.Node.Active = _changes.Count > 0;
        _costs = m_ItemNode.Fill(_step.Costs, (CostBox box, (int Item, int Count, bool IsEnough) cost) =>
            box.Setup(cost.Item, cost.Count, cost.Item == ITEM_ID.COIN ? 0 : _step.Copies));
        m_KingObjectRoot.Active = _step.KingChips > 0;
        m_KingNum.Text = string.Create(CultureInfo.InvariantCulture, $"x{_step.KingChips}");

        m_Btn_Ok_Text.Text = M_MESSAGE_MULTI_DICT.GetText(Kinds[_stepType].Button);
        m_Btn_Ok.SetOpen(_step.CanPay);
        m_MaxCheckBox.Node.Active = _stepType != Menu_Profile_UnitWindow.eStepType.LIMIT_UP;
        m_MaxCheckBox.SetOpen(_step.CanPay);
        m_MaxCheck.Active = _isLevelMax;
    }

    private void ShowReached()
    {
        var isClass = _stepType == Menu_Profile_UnitWindow.eStepType.LIMIT_UP;
        m_Icon_Step.Active = isClass;
        m_Text_Step.Active = !isClass;
        var (before, after) = (_step.Reached, _step.Reached + _step.Steps);
        if (isClass)
        {
            m_Icon_Before.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_ICON_CLASS, before);
            m_Icon_After.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_ICON_CLASS, after);
            return;
        }

        var kind = _stepType == Menu_Profile_UnitWindow.eStepType.LEVEL_UP ? "LV" : "SLV";
        m_Text_Before.Text = string.Create(CultureInfo.InvariantCulture, $"{kind} {before}");
        m_Text_After.Text = string.Create(CultureInfo.InvariantCulture, $"{kind} {after}");
    }

    private void Grow()
    {
        var call = new SERVER_TASK_UNIT_PROFILE(_unitID);
        call.SetCoomand(Kinds[_stepType].Command, _step.Steps);
        Ask(call, Pay);
    }

    private void Pay(SERVER_TASK_UNIT_PROFILE answer)
    {
        m_DemoStep = eDemo.PAY;
        GrowthAnswer.Take(answer);
        Scene_MenuCube.Instance.RefreshAll();
        m_Btn_Ok.Node.Active = m_MaxCheckBox.Node.Active = m_Table.TakesTaps = false;
        AppManager.Audio.PlaySE(eResSE.SE_BAR);
        m_SELevelup.Play();
        foreach (var cost in _costs)
        {
            cost.CountDown(PayTime);
            Menu_IconFly.Burst(cost.m_Cost.m_Icon.m_ItemID, cost.Node.Position, m_PhotoPict.Node.Position, ThingsOfCost, delay: 0, FlightPace);
        }

        m_Animator.SetTrigger("apply");
        After(PayTime, Apply);
    }

    private void Apply()
    {
        m_DemoStep = eDemo.APPLY;
        m_SELevelup.Stop();
        Menu_IconFly.Burst(
            ITEM_ID.KING_CHIP, m_PhotoPict.Node.Position, m_KingIcon.Node.Position, Math.Min(_step.KingChips, ThingsOfCost), delay: 0, FlightPace);
        if (_stepType == Menu_Profile_UnitWindow.eStepType.LIMIT_UP)
        {
            _newClass = Menu_AutoClassUpWindow.Create(Info());
            foreach (var row in _changes)
            {
                row.PlayApplyAnimSkip();
            }

            return;
        }

        AppManager.Audio.PlayJingle(m_Jingle[(int)_stepType]);
        Menu_Profile_UnitStepup.PlayApplyAnim(_changes);
    }
}
