using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game.Tests;

/// <summary>The welcome for a player who is new to a server but has played elsewhere.</summary>
public sealed class NewPlayerTests : OfflineGameTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_guest_is_told_that_their_own_game_is_kept(bool hasPlayed)
    {
        var home = Folders.Home = hasPlayed ? Folders.Home : Path.Combine(Folders.Home, "fresh");
        Folders.Visit("elsewhere");
        Assert.StartsWith(home, Folders.Home, StringComparison.Ordinal);
        var welcome = Util.Create<Login_RegistPopup>(AppManager.GetPopupNode).m_Welcome.Text;
        Assert.Equal(hasPlayed, welcome.Contains("Your own game waits at home", StringComparison.Ordinal));
    }

    [Fact]
    public void After_agreeing_the_name_can_be_typed_at_once()
    {
        var popup = Util.Create<Login_RegistPopup>(AppManager.GetPopupNode);
        foreach (var button in new[] { "Btn_NewGame", "Btn_Terms_Yes", "Btn_Privacy_Yes" })
        {
            Run(1);
            _game.Tap(button);
        }

        Run(1);
        Assert.True(popup.m_Input_NikeName.IsEditing);
    }

    /// <summary>Both buttons to agree are in the same place.</summary>
    [Fact]
    public void Quick_taps_on_the_first_page_dont_agree_to_the_second()
    {
        var popup = Util.Create<Login_RegistPopup>(AppManager.GetPopupNode);
        Run(1);
        _game.Tap("Btn_NewGame");
        Run(1);
        var place = OnScreen(popup.Node.FindDeep("Btn_Terms_Yes").Position.AsVector2());
        for (var tap = 0; tap < 4; tap++)
        {
            Drag(place);
            Run(0.2);
        }

        Assert.Equal((int)Login_RegistPopup.eGroup.Agreement_02, popup.m_Pages.Current);
        Run(1);
        _game.Tap("Btn_Privacy_Yes");
        Assert.Equal((int)Login_RegistPopup.eGroup.REGIST, popup.m_Pages.Current);
    }

    [Fact]
    public void A_mistyped_invitation_code_can_be_corrected()
    {
        var popup = Util.Create<Login_RegistPopup>(AppManager.GetPopupNode);
        popup.m_Input_NikeName.Text = "Rita";
        popup.m_Input_Introducer.Text = "abc";
        popup.ClickIntroducer_Check();
        Run(1);
        Assert.Contains("abc", popup.m_Message.Get<Label>().Text, StringComparison.Ordinal);

        _game.Tap("Btn_Result_Again");
        Run(1);
        Assert.True(popup.m_Input_Introducer.IsEditing);
        _game.Tap("Input_Name");
        Assert.False(popup.m_Input_NikeName.IsEditing);

        popup.m_Input_Introducer.Text = "abd";
        Run(1);
        var sounds = AppManager.Audio.m_Audio[(int)eAudio.AUDIO_SE];
        sounds.Clip = null;
        _game.Tap("Btn_Regist_OK");
        Assert.Equal(nameof(eResSE.SE_OK), sounds.Clip?.Name);
        Run(1);
        Assert.Contains("abd", popup.m_Message.Get<Label>().Text, StringComparison.Ordinal);
    }

    [Fact]
    public void An_invitation_code_can_be_entered_later()
    {
        var hasGoneOn = false;
        var popup = Util.Create<Login_RegistPopup>(AppManager.GetPopupNode);
        popup.SetupIntroducer(() => hasGoneOn = true);
        Run(1);
        popup.m_Input_Introducer.Text = "abc";
        _game.Tap("Btn_Introducer_OK");
        Run(1);
        Assert.Contains("abc", popup.m_Message.Get<Label>().Text, StringComparison.Ordinal);

        _game.Tap("Btn_Result_OK");
        Run(1);
        Assert.Equal((true, false), (hasGoneOn, popup.IsAlive()));
    }

    [Fact]
    public void A_private_server_is_on_this_computer_and_offers_no_transfer_by_password()
    {
        Deployment.IsPrivate = true;
        try
        {
            var popup = Util.Create<Login_RegistPopup>(AppManager.GetPopupNode);
            Run(1);
            Assert.Contains("this computer", popup.m_Privacy.Text, StringComparison.Ordinal);
            popup.ClickTransfer();
            Assert.Contains(Folders.Home, popup.m_Message.Get<Label>().Text, StringComparison.Ordinal);

            var options = OpenWindow<Menu_OptionWindow>(home => home.PopOptionWindow());
            Assert.Equal((true, false), (options.m_TransferFolder.Active, options.m_BtnTransferChange.Active));
        }
        finally
        {
            Deployment.IsPrivate = false;
        }
    }
}
