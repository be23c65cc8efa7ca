using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>The event banners on the faces of the home.</summary>
public sealed class BannerTests : OfflineGameTests
{
    private static readonly M_EVENT_BANNER First = Banner(1, "Tab:STORY"), Second = Banner(2, "Tab:GACHA"), Third = Banner(3, "");

    private static Menu_Banner Banners => Home.Node.Get<Menu_Banner>();

    private static Menu_BannerSlide Strip => Banners.m_Node_Battle;

    private static int Page =>
        Strip.m_BtnNode.Children.ToList().FindIndex(lamp => lamp.Get<Picture>().Sprite == lamp.Get<Image_Change>().m_sprite[1]);

    [Fact]
    public void The_strip_advances_by_itself_and_follows_flicks_and_drags()
    {
        Show(First, Second, Third);
        Assert.Equal(0, Page);
        Run(5.5);
        Assert.Equal(1, Page);

        Drag(At(1), At(-0.7f));
        Run(0.5);
        Assert.Equal(2, Page);
        Drag(At(-1), At(0.7f));
        Run(0.5);
        Assert.Equal(1, Page);

        // Too slow for a flick, and not dragged far enough: the banner returns, and the cube hasn't moved.
        Drag(At(0), At(1.4f));
        Run(0.5);
        Assert.Equal(1, Page);
        Assert.Equal(0, Strip.m_ImgNode.LocalPosition.X);
        Assert.Equal(Scene_MenuCube.eMenu.BATTLE, Home.GetCurrentMenu());

        Drag(At(0));
        Run(1);
        Assert.Equal(Scene_MenuCube.eMenu.GACHA, Home.GetCurrentMenu());
    }

    /// <summary>By itself, or after the flick before. Otherwise the cube turns, or the banner's link leads to another face.</summary>
    [Theory]
    [InlineData(5.1, 1)]
    [InlineData(0, 2)]
    public void A_strip_that_still_moves_follows_the_next_flick(double seconds, int flicks)
    {
        const int longerThanSlide = 25;
        Show(First, Second, Third);
        Run(seconds);
        for (var i = 0; i < flicks; i++)
        {
            DragWithin(longerThanSlide, At(1.5f), At(-2));
        }

        Run(1);
        Assert.Equal((Scene_MenuCube.eMenu.BATTLE, 2), (Home.GetCurrentMenu(), Page));
    }

    [Fact]
    public void Expired_banners_lose_their_pages()
    {
        var (closing, last) = (Banner(2, ""), Banner(3, ""));
        Show(First, closing, last);
        Run(10.8);
        Assert.Equal(2, Page);
        closing.m_EndDatetime = last.m_EndDatetime = "2020-01-01 00:00:00";
        Strip.SetDisp(true);
        Assert.Equal(0, Page);

        // A single banner doesn't move.
        Run(6);
        Assert.Equal(0, Strip.m_ImgNode.LocalPosition.X);
        Show();
        Assert.False(Strip.Node.Active);
    }

    [Fact]
    public void Each_of_many_banners_has_its_lamp()
    {
        Show([.. Enumerable.Range(1, 9).Select(number => Banner(number, ""))]);
        Drag(At(-1), At(0.7f));
        Run(0.5);
        Assert.Equal(8, Page);
    }

    [Fact]
    public void The_home_takes_taps_after_all_banners_have_expired_in_the_players_hand()
    {
        var (closing, last) = (Banner(1, ""), Banner(2, ""));
        Show(closing, last);
        Press(At(1));
        Pull(At(-0.7f));
        closing.m_EndDatetime = last.m_EndDatetime = "2020-01-01 00:00:00";
        Release();
        Run(0.5);
        Assert.False(Strip.Node.Active);
        Assert.True(Home.IsClickMode);
    }

    [Fact]
    public void New_players_see_no_banners_until_the_tutorial_is_over()
    {
        OpenHome();
        var profile = AppManager.UserData.m_T_USER_PROFILE;
        profile.m_TutorialFlag = 20;
        Banners.SetBanner([First]);
        Run(0.2);
        Assert.Equal((false, false), (Banners.m_Node_Team.Active, Strip.Node.Active));
        profile.m_TutorialFlag = 0;
        Run(0.2);
        Assert.Equal((true, true), (Banners.m_Node_Team.Active, Strip.Node.Active));
    }

    [Fact]
    public void Offers_without_a_flat_picture_show_their_usual_one()
    {
        Show(new M_EVENT_BANNER { m_ID = 100, m_ViewBitFlag = BannerPlaces.BATTLE_FACE });
        Assert.NotNull(Strip.m_Images[0].Sprite);
    }

    private static Vector2 At(float x) => OnScreen(new Vector2(x, 4.8f));

    private static M_EVENT_BANNER Banner(int number, string link) =>
        new() { m_ID = 1000, m_SubID = number, m_BannerLink = link, m_ViewBitFlag = BannerPlaces.BATTLE_FACE | BannerPlaces.TEAM_FACE };

    private void Show(params M_EVENT_BANNER[] banners)
    {
        if (!Scene_MenuCube.IsInstance)
        {
            OpenHome();
        }

        Banners.SetBanner([.. banners]);
    }
}
