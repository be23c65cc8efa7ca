using Quillmoor.Engine;

namespace Quillmoor.Game.Tests;

/// <summary>The options window.</summary>
public sealed class OptionsTests : OfflineGameTests
{
    [Fact]
    public void Options_take_effect_at_once()
    {
        var options = OpenWindow<Menu_OptionWindow>(home => home.PopOptionWindow());
        options.ClickBtn_Option(1);
        Assert.True(AppManager.Audio.IsMute(eVolGroup.VOL_BGM) && AppManager.Audio.IsMute(eVolGroup.VOL_JINGLE));

        options.ClickBtn_Option(99);
        AppManager.GetPopupNode.GetBelow<Menu_MessagePopup>().ClickOk();
        Assert.All(_game.World.FindAll<Bloom>(), bloom => Assert.True(bloom.Enabled));

        AppPlayerPrefs.LoadData();
        Assert.True(AppPlayerPrefs.Data.m_Option_MuteBGM && AppPlayerPrefs.Data.m_Option_PostEffect);
    }
}
