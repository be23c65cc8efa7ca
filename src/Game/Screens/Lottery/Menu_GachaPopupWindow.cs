using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A lottery's machine, with its content and the draw buttons. Covers the home's face and tabs, but not the header.</summary>
[UsesAnimation(Sets = "leave", Awaits = "end")]
public sealed class Menu_GachaPopupWindow : Component
{
    /// <summary>Distance of two draw buttons from the middle.</summary>
    private const float ButtonPlace = 176;

    public Gacha_Shell m_Shell;
    public MessageLabel m_PickupMessage;
    public Label m_TextTime;
    public Node m_Node_Info;

    /// <summary>Covers everything but the back button when there is nothing left to draw.</summary>
    public Node m_CompleteImage;

    /// <summary>Featured units.</summary>
    public Menu_GachaPickup m_Normal;

    /// <summary>The current stamp card, with units from its rewards.</summary>
    public Menu_GachaStampPage m_Stamp;

    public Gacha_Turn[] m_Turns = [];

    /// <summary>Parts of the machine that fill the space beside a single button.</summary>
    public Node[] m_BesideSingle = [];

    public Animator m_Animator;

    private Menu_Gacha _menuGacha;
    private GACHA_DETAIL _gachaDetail;
    private int _timeIndex;

    private M_GACHA Row => _gachaDetail.m_GachaData.m_M_GACHA;

    public void Setup(Menu_Gacha face, GACHA_DETAIL lottery)
    {
        _menuGacha = face;
        _gachaDetail = lottery;
        m_Shell.Setup(Row.m_GachaID);
        ShowKind();
        m_Node_Info.Active = Row.m_GachaType is M_GACHA.eType.PICKUP or M_GACHA.eType.PLAYOUT or M_GACHA.eType.STAMP;
        var hasCards = StampCards.Has(lottery);
        m_Normal.Node.Active = !hasCards;
        m_Stamp.Node.Active = hasCards;
        if (!hasCards)
        {
            m_Normal.Setup(PickupUnits.Of(lottery));
        }

        var count = Math.Min(Row.Buttons, m_Turns.Length);
        for (var i = 0; i < m_Turns.Length; i++)
        {
            m_Turns[i].Node.Active = i < count;
            if (i < count)
            {
                m_Turns[i].Setup(Row, i);
                var x = count == 1 ? 0 : i == 0 ? -ButtonPlace : ButtonPlace;
                m_Turns[i].Node.LocalPosition = m_Turns[i].Node.LocalPosition with { X = x };
            }
        }

        foreach (var part in m_BesideSingle)
        {
            part.Active = count == 1;
        }

        UpdateGachaData();
    }

    /// <summary>Called by the draw buttons. Asks for confirmation if the draw costs something.</summary>
    public void ClickPrice(int button)
    {
        // The window is closing, and couldn't show the result.
        if (m_Animator.GetBool("leave"))
        {
            return;
        }

        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        var price = Row.m_ConsumeNumArray[button];
        if (price <= 0)
        {
            Draw(button);
            return;
        }

        GachaQuestion.Ask(Row, button, () => StartGachaForPrice(button));
    }

    public void ClickInfo() => Scene_MenuCube.Instance.PopupCreate<Menu_GachaInfoPopup>().Setup(Row);

    public void ClickProbability() => Scene_MenuCube.Instance.PopupCreate<Menu_GachaProbabilityPopup>().Setup(_gachaDetail);

    public void Click_DetailReturn()
    {
        AppManager.Audio.PlaySE(eResSE.SE_CLICK);
        Close();
    }

    public void Close() => m_Animator.SetBool("leave", true);

    protected override void OnCreate() => AppManager.Instance.PushAndroidBackFunc(new AndroidBackFunc(Node, AndroidBackCallback));

    protected override void OnStep()
    {
        if (m_Animator.GetBool("end"))
        {
            Node.Destroy();
        }
        else if (_gachaDetail is not null && _timeIndex != (int)Time.Now)
        {
            ShowTerms();
        }
    }

    private bool AndroidBackCallback()
    {
        Click_DetailReturn();
        return true;
    }

    /// <summary>One digit of the lottery's id is its kind.</summary>
    private void ShowKind()
    {
        var label = (Row.m_GachaID / 100_000 % 10) switch
        {
            1 => "mesGacha_PICKup",
            2 => "mesGacha_NewChara",
            8 => "mesGacha_Normal",
            _ => null,
        };
        m_PickupMessage.Node.Parent!.Active = label is not null;
        if (label is not null)
        {
            m_PickupMessage.SetLabel(label);
        }
    }

    private void StartGachaForPrice(int button)
    {
        if (Scene_MenuCube.Instance.HasEnough(Row.m_ConsumeItem, Row.m_ConsumeNumArray[button]))
        {
            Draw(button);
        }
    }

    /// <summary>The presentation only starts after the server's response; without one, nothing has happened.</summary>
    private void Draw(int button) => Menu_GachaResultWindow.Draw(this, _gachaDetail, button, UpdateDetail);

    private void UpdateDetail()
    {
        if (_gachaDetail.IsDisp(AppManager.UserData))
        {
            UpdateGachaData();
        }

        _menuGacha.CheckUpdateGacha(_gachaDetail);
    }

    private void UpdateGachaData()
    {
        if (StampCards.Has(_gachaDetail))
        {
            m_Stamp.Setup(_gachaDetail);
        }

        ShowTerms();
    }

    /// <summary>Updated once per second, as the lottery may close, or be refilled on a new day.</summary>
    private void ShowTerms()
    {
        _timeIndex = (int)Time.Now;
        m_TextTime.Text = Row.m_EndDatetime.Length == 0
            ? M_MESSAGE_MULTI_DICT.GetText("timeCom_NoDeadLine")
            : AppDateTime.GetRemainStringPack_FromString("timeCom_Title_Finish", Row.m_EndDatetime, "timeCom_Finish");
        for (var i = 0; i < m_Turns.Length && m_Turns[i].Node.Active; i++)
        {
            m_Turns[i].SetOpen(_gachaDetail.CanDraw(i, AppManager.UserData));
        }

        m_CompleteImage.Active = _gachaDetail.GetRemainCount(AppManager.UserData) < Row.GetGachaNum(0);
    }
}
