using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

public sealed class OptionsTests : OfflineGameTests
{
    [Fact]
    public void Options_take_effect_at_once()
    {
        var options = OpenWindow<Menu_OptionWindow>(home => home.PopOptionWindow());
        options.ClickBtn_Option(1);
        Assert.True(AppManager.Audio.IsMute(eVolGroup.VOL_BGM) && AppManager.Audio.IsMute(eVolGroup.VOL_JINGLE));
        AppPlayerPrefs.LoadData();
        Assert.True(AppPlayerPrefs.Data.m_Option_MuteBGM);

        options.ClickBtn_Option(99);
        AppManager.GetPopupNode.GetBelow<Menu_MessagePopup>().ClickOk();
        Assert.All(Home.m_PostEffects, effect => Assert.True(effect.Enabled));

        AppPlayerPrefs.LoadData();
        Assert.True(AppPlayerPrefs.Data.m_Option_PostEffect);
    }

    [Fact]
    public void External_pages_can_be_opened_if_they_have_an_address()
    {
        var videos = M_MESSAGE_MULTI_DICT.UI.Find("urlView_Youtube");
        videos.m_Text_EN = "https://videos.invalid/";
        var forum = M_MESSAGE_MULTI_DICT.UI.Find("cbtForum_Failure");
        forum.m_Text_EN = "https://forum.invalid/{0}";
        string opened = null;
        var open = Util.OpenOutside;
        Util.OpenOutside = address => opened = address;
        try
        {
            var options = OpenWindow<Menu_OptionWindow>(home => home.PopOptionWindow());
            Assert.Equal([false, true, false], options.m_OutsideRows.Select(row => row.Active));
            options.ClickBtn_Option(101);
            Assert.Equal(videos.m_Text_EN, opened);

            Assert.Equal([false, true], Home.m_Btn_Forum.Select(button => button.Active));
            Home.CBT_Forum_Failure();
            Assert.Equal($"https://forum.invalid/{AppManager.UserData.m_UserCode}", opened);
        }
        finally
        {
            videos.m_Text_EN = forum.m_Text_EN = "";
            Util.OpenOutside = open;
        }
    }

    [Fact]
    public void A_game_can_be_linked_with_an_available_games_service()
    {
        var options = OpenWindow<Menu_OptionWindow>(home => home.PopOptionWindow());
        Assert.Equal((false, false), (options.m_GamesServiceRow.Active, options.m_BtnTransferData.Active));

        AppManager.SocialServices.Service = new KnownPlayer();
        _game.World.Focus();
        Assert.Equal((true, true), (options.m_GamesServiceRow.Active, options.m_BtnTransferData.Active));
        options.ClickBtn_TransferData();
        Until(AppManager.Instance.IsPopupMessage);
        Assert.True(AppManager.SocialServices.LoggedIn);
        Assert.Equal("Sign out", options.m_GamesServiceText.Get<Label>().Text);
    }
}
