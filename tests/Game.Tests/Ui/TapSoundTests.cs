namespace Quillmoor.Game.Tests;

public sealed class TapSoundTests : OfflineGameTests
{
    /// <summary>The Close button leaves the sound to its window, which can also be closed by the back key.</summary>
    [Fact]
    public void A_button_plays_the_common_sound_unless_its_template_or_action_has_its_own()
    {
        var options = OpenWindow<Menu_OptionWindow>(home => home.PopOptionWindow());
        options.m_Pages.Turn(1);
        Run(1);
        var taps = _game.World.Taps;
        var play = taps.PlaySound;
        var heard = new List<string>();
        taps.PlaySound = sound =>
        {
            heard.Add(sound.Name);
            play(sound);
        };

        foreach (var button in new[] { "Btn_Japanese", "Btn_Language_No", "Close" })
        {
            _game.Tap(button);
            heard.Add(AppManager.Audio.m_Audio[(int)eAudio.AUDIO_SE].Clip.Name);
            Run(1);
        }

        taps.PlaySound = play;
        Assert.Equal(["SE_SELECT_SIMPLE", "SE_SELECT_SIMPLE", "SE_CANCEL", "SE_CANCEL", "SE_WIN_CLOSE"], heard);
    }
}
