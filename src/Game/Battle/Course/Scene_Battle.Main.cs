using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>The battle itself: its music, and the announcements as time runs out.</content>
[UsesAnimation("UI_battle_announcement_new", Sets = "timer timer_display cancel", States = "UI_battle_fin")]
[UsesAnimation("UI_battle_announcement_new", At = "UI_battle_countdown", Sets = "count")]
public sealed partial class Scene_Battle
{
    private const string LastMusic = "BGM_battle_last";
    private const float LastHalfMinute = 30;
    private const float CountdownStart = 11;

    /// <summary>The music that begins with the battle; null if it is already playing.</summary>
    private StageBgm? _stageBgm;

    private Node _announcementUI;
    private Animator _countUI;
    private int _announcementStep;
    private int _oldCountDownTime;

    private Animator Announcement => _announcementUI.Get<Animator>();

    private void SetupAnnouncements()
    {
        _announcementUI = Open("UI_battle_announcement_new", m_Node_Chat);
        _announcementUI.Part<Label>("Units/Top/Minute/Words").Text = TimeLeft(BattleContext.DoublePowerTime);
        _announcementUI.Part<Label>("Units/Top/HalfMinute/Words").Text = TimeLeft(LastHalfMinute);
        _countUI = _announcementUI.Part<Animator>("UI_battle_countdown");
    }

    private void UpdateMain()
    {
        if (Context.EndOfTheMatch)
        {
            EndMatch();
            return;
        }

        TutorialUpdate();
        var remaining = Context.GetDispTime();
        if (_announcementStep == 0 && remaining <= BattleContext.DoublePowerTime)
        {
            Announce(1);
            if (Plan.ChanceMusic.Length == 0)
            {
                PlayMusicOfLastMinute();
            }
        }
        else if (_announcementStep == 1 && remaining <= LastHalfMinute)
        {
            Announce(2);
        }

        if (remaining is >= 0 and < CountdownStart && (int)remaining != _oldCountDownTime)
        {
            _oldCountDownTime = (int)remaining;
            _countUI.SetInt("count", _oldCountDownTime);
        }
    }

    private static string TimeLeft(float seconds) =>
        M_MESSAGE_MULTI_DICT.GetText("mesBattle_TimeLeft", AppDateTime.GetDuration((int)seconds));

    private void Announce(int step)
    {
        _announcementStep = step;
        if (!IsCatchingUp)
        {
            Announcement.SetInt("timer", step);
            Announcement.SetBool("timer_display", true);
        }
    }

    /// <summary>Stops the music during the opening, unless the stage's own music is already playing.</summary>
    private void PrepareStageMusic()
    {
        if (_stageBgm is null || AppManager.Audio.GetNameBGM() == _stageBgm.m_Name)
        {
            _stageBgm = null;
            return;
        }

        AppManager.Audio.StopBGM();
        _stageBgm.m_Clip = LoadMusic(_stageBgm.m_File);
    }

    private void PlayStageMusic()
    {
        if (_stageBgm is null)
        {
            return;
        }

        if (_stageBgm.m_Loop)
        {
            AppManager.Audio.PlayBGM(_stageBgm.m_Clip);
        }
        else
        {
            AppManager.Audio.PlayJingle(_stageBgm.m_Clip);
        }
    }

    /// <summary>Switches to faster music on the next bar. Late spectators hear only that.</summary>
    private void PlayMusicOfLastMinute()
    {
        if (!AppManager.Audio.IsPlayBGM() || LoadMusic(LastMusic) is not { } music)
        {
            return;
        }

        if (IsCatchingUp)
        {
            AppManager.Audio.PlayBGM(music);
        }
        else
        {
            AppManager.Audio.TakeOverBGM(music);
        }
    }

    /// <param name="name">Includes the bundle if a story has chosen the music.</param>
    private static SoundClip? LoadMusic(string name) => AppManager.Resource.LoadAudioOnce(name.Contains('/') ? name : "Sound/BGM/" + name);
}
