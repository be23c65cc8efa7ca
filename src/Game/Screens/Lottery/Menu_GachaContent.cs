using System.Collections;
using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A lottery's booth on the capsule face.</summary>
[UsesAnimation(Sets = "large delete", Awaits = "end")]
public sealed class Menu_GachaContent : Component
{
    private const float Height = 324;
    private const float LargeHeight = 768;

    public Picture m_ImageBanner;

    /// <summary>Bears the lottery's name, in place of a missing picture.</summary>
    public Node m_Node_Title;

    public Label m_TextTitle;

    /// <summary>Parts attached to the booth's upper and lower edge.</summary>
    public Node m_Upper;

    public Node m_Lower;
    public Node m_Node_Time;
    public Label m_TextTime;
    public Node m_Node_Soldout;
    public Node m_Node_New;

    private GACHA_DETAIL _gachaDetail;
    private Action<GACHA_DETAIL> _click;
    private int _timeIndex;

    /// <summary>Whether its removal is being shown.</summary>
    public bool IsClosing { get; private set; }

    public void Setup(GACHA_DETAIL lottery, bool isLarge, Action<GACHA_DETAIL> click)
    {
        _gachaDetail = lottery;
        _click = click;
        var row = lottery.m_GachaData.m_M_GACHA;
        Node.Name = $"Booth_{row.m_GachaID}";
        m_ImageBanner.Sprite = AppManager.Resource.LoadGachaImage(row.m_GachaID, isLarge ? "_L_XX" : "_m_XX");
        Node.Size = m_ImageBanner.Node.Size = m_Node_Title.Size =
            m_ImageBanner.Sprite?.FullSize ?? Node.Size with { Y = isLarge ? LargeHeight : Height };
        m_ImageBanner.Node.Active = m_ImageBanner.Sprite is not null;
        m_Node_Title.Active = !m_ImageBanner.Node.Active;
        m_TextTitle.Text = row.GetTitle();
        m_Upper.LocalPosition = new Vector3(0, Node.Size.Y / 2, 0);
        m_Lower.LocalPosition = new Vector3(0, -Node.Size.Y / 2, 0);
        Node.Get<Animator>().SetBool("large", isLarge);
        m_Node_Time.Active = row.m_EndDatetime.Length > 0;
        ShowTime();
        Refresh();
    }

    public void Refresh()
    {
        m_Node_Soldout.Active = !_gachaDetail.IsDisp(AppManager.UserData);
        m_Node_New.Active = _gachaDetail.IsNew;
    }

    public void Click()
    {
        _click(_gachaDetail);
        m_Node_New.Active = _gachaDetail.IsNew;
    }

    public bool IsCheckGacha(GACHA_DETAIL lottery) =>
        _gachaDetail.m_GachaData.m_M_GACHA.m_GachaID == lottery.m_GachaData.m_M_GACHA.m_GachaID;

    /// <summary>Removes the booth with an animation, during which all taps are blocked.</summary>
    public void DeleteUpdateGacha(Action then)
    {
        Run(DeleteAnim());

        IEnumerator DeleteAnim()
        {
            const float before = 0.5f;
            const float after = 0.2f;
            IsClosing = true;
            AppManager.Instance.PushClickMask(this);
            yield return Wait.Seconds(before);
            m_Node_Soldout.Active = true;
            Node.Get<Animator>().SetBool("delete", true);
            AppManager.Audio.PlaySE(eResSE.SE_SOLDOUT);
            yield return Wait.Until(() => Node.Get<Animator>().GetBool("end"));
            yield return Wait.Seconds(after);
            AppManager.Instance.PopClickMask(this);
            Node.Get<Animator>().SetBool("delete", false);
            IsClosing = false;
            then();
        }
    }

    protected override void OnStep()
    {
        if (_gachaDetail is not null && _timeIndex != (int)Time.Now)
        {
            ShowTime();
        }
    }

    /// <summary>Updated once per second, as the booths stay for as long as the home is open.</summary>
    private void ShowTime()
    {
        _timeIndex = (int)Time.Now;
        m_TextTime.Text = AppDateTime.GetRemainStringPack_FromString(
            "timeCom_Title_Finish", _gachaDetail.m_GachaData.m_M_GACHA.m_EndDatetime, "timeCom_Finish");
    }
}
