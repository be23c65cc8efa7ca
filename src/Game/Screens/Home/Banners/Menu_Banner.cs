using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Passes the event banners to the strip on the battle face and to the place above the deck. New players don't see them yet.
/// </summary>
public sealed class Menu_Banner : Component
{
    public Node m_Node_Team;
    public Picture m_TeamPicture;
    public Menu_BannerSlide m_Node_Battle;

    private M_EVENT_BANNER? _banner;
    private bool _tutorial;

    private static bool IsInTutorial => AppManager.UserData.m_T_USER_PROFILE.m_TutorialFlag != 0;

    public void SetBanner(List<M_EVENT_BANNER> banners)
    {
        var isComplete = AssetBundleSystem.IsComplete();
        var shown = isComplete ? banners : [];
        m_Node_Battle.Setup([.. shown.Where(banner => banner.IsViewFlag(BannerPlaces.BATTLE_FACE))]);
        SetBannerTeam([.. shown.Where(banner => banner.IsViewFlag(BannerPlaces.TEAM_FACE) && banner.IsOpen)]);
        _tutorial = !isComplete || IsInTutorial;
        m_Node_Team.Active = !_tutorial && _banner is not null;
        m_Node_Battle.SetDisp(!_tutorial);
    }

    /// <summary>Shows the first banner.</summary>
    public void SetBannerTeam(List<M_EVENT_BANNER> banners)
    {
        _banner = banners.FirstOrDefault();
        Enabled = _banner is not null;
        if (_banner is not null)
        {
            m_TeamPicture.Sprite = AppManager.Resource.LoadEventBannerStrip(_banner);
        }
    }

    public void Click() => Scene_MenuCube.Instance.PopBannerLink(_banner!.m_BannerLink);

    protected override void OnStep()
    {
        if (_banner is { IsOpen: false })
        {
            _banner = null;
            m_Node_Team.Active = false;
        }

        if (_tutorial && !IsInTutorial && AssetBundleSystem.IsComplete())
        {
            _tutorial = false;
            m_Node_Team.Active = _banner is not null;
            m_Node_Battle.SetDisp(true);
        }
    }
}
