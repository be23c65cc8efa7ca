using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A present, shown as a letter with its reward as the stamp.</summary>
public sealed class Menu_PresentContent : Component
{
    public Label m_Text_Coment;
    public Label m_Text_Time;

    /// <summary>The letter's look: new, or opened or impossible to collect.</summary>
    public Image_Change m_Object_Plate;

    public Node m_Object_IconGet;

    /// <summary>Shown in place of the button once the present was collected.</summary>
    public Node m_Postmark;

    /// <summary>Shown for several rewards.</summary>
    public Node m_IconSet;

    public Small_Prize m_IconCommon;

    private Menu_PresentBoxWindow _menuPresentWindow;
    private PRESENT_DATA _presentData;

    /// <summary>Whether the player can't carry what is in it.</summary>
    private bool _isMax;

    /// <summary>Whether the text counts down to the present's end.</summary>
    private bool _timeCheck;

    private int _timeIndex;

    public void Setup(Menu_PresentBoxWindow window, PRESENT_DATA present)
    {
        (_menuPresentWindow, _presentData) = (window, present);
        var record = present.m_T_PRESENT;
        var isReceived = record.m_PresentStatus != 0;
        _isMax = !isReceived && !AppManager.UserData.CheckPresent(record);
        m_Text_Coment.Text = present.GetReasonComment_Text();
        m_Object_Plate.ChangeIndex(isReceived || _isMax ? 1 : 0);
        m_Object_IconGet.Active = !isReceived;
        m_Postmark.Active = isReceived;
        Util.SetBtnEnable(m_Object_IconGet, !_isMax);

        var isSingle = record.m_ApplyTypeArray.Length == 1;
        m_IconSet.Active = !isSingle;
        m_IconCommon.Node.Active = isSingle;
        if (isSingle)
        {
            m_IconCommon.Setup(record.m_ApplyTypeArray[0], record.m_ApplyIDArray[0], record.m_ApplyNumArray[0]);
        }

        _timeCheck = !isReceived && record.m_EndDatetime != "";
        ShowTime(isReceived
            ? M_MESSAGE_MULTI_DICT.GetText("mesPresent_03_ReceiveTime") + record.m_UpdateDatetime
            : M_MESSAGE_MULTI_DICT.GetText("mesPresent_03_TransmissionTime") + record.m_StartDatetime);
        _timeIndex = -1;
        CountDown();
    }

    public void Click() => _menuPresentWindow.PopupReceive(_presentData);

    public void ClickConfirm() => Scene_MenuCube.Instance.PopupCreate<Menu_PresentConfirmWindow>().Setup(_presentData);

    protected override void OnStep() => CountDown();

    private void CountDown()
    {
        var second = (int)Time.Now;
        if (_timeCheck && second != _timeIndex)
        {
            _timeIndex = second;
            ShowTime(AppDateTime.GetRemainStringPack_FromString(
                "timeCom_Title_DeadLine", _presentData.m_T_PRESENT.m_EndDatetime, "timeCom_DeadLine"));
        }
    }

    private void ShowTime(string time) =>
        m_Text_Time.Text = _isMax ? M_MESSAGE_MULTI_DICT.GetText("mesReward_MaxItem") + "\n" + time : time;
}
