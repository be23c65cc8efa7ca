using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>
/// The bar that counts the copies of a unit, and its steps when one more arrives: count up and, when it is full, rise to the next class.
/// </content>
[UsesAnimation(nameof(Menu_IconCommon), Sets = "state SE_mute change_wait", Awaits = "end change_wait")]
public sealed partial class Menu_IconCommon
{
    private const int CountUp = 1;
    private const int ClassReached = 2;
    private const int ClassChange = 3;

    public Node m_Node_BarNum;
    public Picture m_Bar;
    public Picture m_BarShine;
    public Image_Change m_BarFlash;
    public Label m_BarText;

    private T_UNIT_DATA? _unitDataTo;
    private int _pushGacha;

    /// <summary>Shown beside the picture for capsules.</summary>
    private Label? _gachaCount;

    /// <summary>A copy of the unit for the steps to change: never the player's own record.</summary>
    public UNIT_INFO? m_UnitInfo { get; set; }

    /// <summary>Items given in place of copies beyond the top class.</summary>
    public int m_OverItem_Num { get; set; }

    /// <summary>The number of classes the unit has risen by the reward.</summary>
    public int m_ClassUp_Num { get; set; }

    private Animator Bar => m_Node_BarNum.Get<Animator>();

    public void SetEnable_NodeBarNum(bool enable) => m_Node_BarNum.Active = enable;

    public void Setup_BarType(int type) => m_Bar.Node.Get<Image_Change>().ChangeIndex(type);

    public void Setup_BarNum(int num, int max)
    {
        num = Math.Max(num, 0);
        var fill = max > 0 ? Math.Min((float)num / max, 1) : 1;
        m_Bar.Fill = m_BarShine.Fill = fill;
        SetBarText(string.Create(CultureInfo.InvariantCulture, $"{num}/{max}"));
    }

    public void Setup_OverItem(int num)
    {
        m_Bar.Node.Active = false;
        SetBarText(string.Create(CultureInfo.InvariantCulture, $"+{num}"));
    }

    /// <summary>Adds one copy.</summary>
    /// <param name="root">Whether the unit becomes what the reward made it; otherwise it gets one more copy.</param>
    /// <param name="gacha">Counts the copies beside the bar, and mutes it.</param>
    /// <returns>Whether the unit has reached a new class. Units missing in the tables have no class, and no bar.</returns>
    public bool Push_GACHA(bool root, bool gacha)
    {
        if (m_UnitInfo is null || _unitDataTo is null)
        {
            return false;
        }

        if (gacha)
        {
            CountPush();
        }

        SetEnable_NodeBarNum(true);
        var unit = m_UnitInfo.Data;
        if (unit.m_ClassID >= M_CLASS_LIST.Instance.GetCount())
        {
            m_OverItem_Num += root ? 0 : 1;
            Setup_OverItem(m_OverItem_Num);
            return false;
        }

        var needed = UnitCopies.Needed(m_UnitInfo.ParamBase, unit.m_ClassID);
        unit.m_Overlap = root ? _unitDataTo.m_Overlap : unit.m_Overlap + 1;
        var shown = unit.m_Overlap;
        var hasRisen = root ? unit.m_ClassID != _unitDataTo.m_ClassID : unit.m_Overlap >= needed;
        if (hasRisen)
        {
            unit.m_ClassID = root ? _unitDataTo.m_ClassID : unit.m_ClassID + 1;
            unit.m_Overlap = root ? unit.m_Overlap : 1;
            m_UnitInfo.UnitParamCalc();
            shown = needed;
        }

        Bar.SetBool("SE_mute", gacha);
        PlayBar(hasRisen ? ClassReached : CountUp);
        Setup_BarNum(shown, needed);
        return hasRisen;
    }

    public bool IsEnd_GACHA() => Bar.GetBool("end");

    public void StartClass_GACHA() => PlayBar(ClassChange);

    /// <summary>True while the old class is hidden, which is the moment to show the new one.</summary>
    public bool IsStartClass_GACHA() => Bar.GetBool("change_wait");

    public void ChangeClass_GACHA(bool gacha)
    {
        if (m_UnitInfo is null)
        {
            return;
        }

        var unit = m_UnitInfo.Data;
        if (!gacha)
        {
            Setup_T_UNIT(unit, raycastTarget: true);
        }
        else
        {
            ShowClass(unit.m_UnitID, unit.m_ClassID);
        }

        if (unit.m_ClassID < M_CLASS_LIST.Instance.GetCount())
        {
            Setup_BarNum(unit.m_Overlap, UnitCopies.Needed(m_UnitInfo.ParamBase, unit.m_ClassID));
        }
        else
        {
            SetBarText(M_MESSAGE_MULTI_DICT.GetText("mesCstatus_Max"));
        }

        Bar.SetBool("change_wait", false);
    }

    /// <summary>Turns from the unit to the item given in its place.</summary>
    public void Change_ItemGACHA(bool bar)
    {
        if (!m_Node_Item.Active)
        {
            ShowFace(m_Node_Item);
            m_Node_BarNum.Active |= bar;
        }
    }

    private void CountPush()
    {
        _pushGacha++;
        if (_pushGacha > 1 && _gachaCount.IsAlive())
        {
            _gachaCount.Node.Active = true;
            _gachaCount.Text = string.Create(CultureInfo.InvariantCulture, $"x{_pushGacha}");
        }
    }

    /// <summary>Resets the flag of the previous step, which must not end this one.</summary>
    private void PlayBar(int state)
    {
        Bar.SetBool("end", false);
        Bar.SetInt("state", state);
    }

    private void SetBarText(string text) => m_BarText.Text = text;
}
