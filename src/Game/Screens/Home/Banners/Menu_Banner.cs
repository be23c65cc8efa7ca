using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Hands the events' banners to their places: the strip on the battle face, and one above the deck. New players see none yet.</summary>
public sealed class Menu_Banner : Component
{
    private const int BattleFace = 1;
    private const int TeamFace = 2;

    public Node m_Node_Team;
    public Picture m_TeamPicture;
    public Menu_BannerSlide m_Node_Battle;

    private M_EVENT_BANNER m_M_EVENT_BANNER;
    private bool m_Tutorial;

    private static bool IsInTutorial => AppManager.UserData.m_T_USER_PROFILE.m_TutorialFlag != 0;

    public void SetBanner(List<M_EVENT_BANNER> banners)
    {
        var isComplete = AssetBundleSystem.IsComplete();
        var shown = isComplete ? banners : [];
        m_Node_Battle.Setup([.. shown.Where(banner => banner.IsViewFlag(BattleFace))]);
        SetBannerTeam([.. shown.Where(banner => banner.IsViewFlag(TeamFace) && banner.IsOpen)]);
        m_Tutorial = !isComplete || IsInTutorial;
        m_Node_Team.Active = !m_Tutorial && m_M_EVENT_BANNER is not null;
        m_Node_Battle.SetDisp(!m_Tutorial);
    }

    /// <summary>Shows the first one.</summary>
    public void SetBannerTeam(List<M_EVENT_BANNER> banners)
    {
        m_M_EVENT_BANNER = banners.FirstOrDefault();
        Enabled = m_M_EVENT_BANNER is not null;
        if (m_M_EVENT_BANNER is not null)
        {
            m_TeamPicture.Sprite = AppManager.Resource.LoadEventBannerStrip(m_M_EVENT_BANNER);
        }
    }

    public void Click()
    {
        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        Scene_MenuCube.Instance.PopBannerLink(m_M_EVENT_BANNER.m_BannerLink);
    }

    protected override void OnStep()
    {
        if (m_M_EVENT_BANNER is { IsOpen: false })
        {
            m_M_EVENT_BANNER = null;
            m_Node_Team.Active = false;
        }

        if (m_Tutorial && !IsInTutorial && AssetBundleSystem.IsComplete())
        {
            m_Tutorial = false;
            m_Node_Team.Active = m_M_EVENT_BANNER is not null;
            m_Node_Battle.SetDisp(true);
        }
    }
}
