using System.Collections;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Shows a login bonus sheet: the days of the new stamps open one after the other, followed by their rewards.</summary>
[UsesAnimation(Sets = "skip rewards leave followed", Awaits = "ready shown end")]
public abstract class Menu_LoginBonusCommon : Ceremony
{
    private const float BetweenStamps = 0.25f;
    private const float BeforeRewards = 0.6f;

    public Picture m_Banner;
    public Label m_PlateTextDay;
    public Label m_TimeText;

    /// <summary>Explain their rewards until the new ones cover them.</summary>
    public Group m_Days;

    public Menu_LoginBonusDay[] m_BonusNode = [];
    public ShortList m_MultiItemNode;
    public Animator m_Animator;

    /// <summary>Whether the player has tapped to speed up the current animation.</summary>
    public bool IsHurried { get; private set; }

    protected abstract string BannerName { get; }

    /// <param name="isHurried">Whether the player was speeding up the previous sheet; this one then opens at once.</param>
    /// <param name="previous">The sheet that stays until this one covers it; null for the first.</param>
    /// <param name="isFollowed">Whether another sheet follows.</param>
    public IEnumerator Play(LoginSheet sheet, bool isHurried, Node? previous, bool isFollowed)
    {
        Show(sheet);
        m_Animator.SetBool("skip", isHurried);
        m_Animator.SetBool("followed", isFollowed);
        yield return Until(() => m_Animator.GetBool("ready"), Hurry);
        if (previous.IsAlive())
        {
            previous.Destroy();
        }

        var firstShown = FirstShown(sheet);
        for (var day = sheet.First; day < Math.Min(sheet.End, firstShown + m_BonusNode.Length); day++)
        {
            m_BonusNode[day - firstShown].Open(atOnce: IsHurried);
            yield return Pause(BetweenStamps);
        }

        yield return Pause(BeforeRewards);
        IsHurried = false;
        var rewards = sheet.NewRewards().ToArray();
        MakeRoom(rewards.Length);
        m_MultiItemNode.Fill(rewards, (Menu_LoginBonusItemWindow place, M_GIFT_REWARD reward) => place.SetItemData(reward));
        m_Days.TakesTaps = false;
        AppManager.GetHelpWindow.Get<HelpWindow>().CloseWindow();
        m_Animator.SetBool("rewards", true);
        yield return Until(() => m_Animator.GetBool("shown"), Hurry);
        yield return UntilTap();
        IsHurried = false;
        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        m_Animator.SetBool("leave", true);
        yield return Until(() => m_Animator.GetBool("end"), Hurry);
    }

    /// <summary>Index of the first day shown: a sheet for more than a week shows the week of the first new stamp.</summary>
    private int FirstShown(LoginSheet sheet) => sheet.First / m_BonusNode.Length * m_BonusNode.Length;

    private void Show(LoginSheet sheet)
    {
        m_Banner.Sprite = AppManager.Resource.LoadYearly(sheet.Row.m_GiftID, number => TextFormat.Fill(BannerName, number));
        m_PlateTextDay.Text = sheet.NewDays();
        m_TimeText.Node.Parent!.Active = sheet.Finish != "";
        m_TimeText.Text = AppDateTime.GetLoginBonusPeriod(sheet.Start, sheet.Finish);
        foreach (var (place, node) in m_BonusNode.Index())
        {
            var day = FirstShown(sheet) + place;
            node.Node.Active = day < sheet.Days;
            if (day < sheet.Days)
            {
                node.Setup(sheet, day);
            }
        }
    }

    /// <summary>Makes the rewards smaller if there are many, which happens after missed days of a campaign.</summary>
    private void MakeRoom(int rewards)
    {
        const int mostLarge = 4;
        const float smaller = 0.66f;
        var place = m_MultiItemNode.m_Content;
        place.Get<GridLayout>().Columns = rewards > mostLarge ? 3 : Math.Min(rewards, 2);
        if (rewards > mostLarge)
        {
            place.Size /= smaller;
            place.LocalScale *= smaller;
        }
    }

    private void Hurry()
    {
        IsHurried = true;
        m_Animator.Speed = 3;
    }

    private IEnumerator Pause(float seconds)
    {
        var end = Time.Now + seconds;
        yield return Until(() => IsHurried || Time.Now >= end, Hurry);
    }
}
