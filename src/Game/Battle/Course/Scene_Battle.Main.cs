using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>The battle itself: its music, and what is announced while the clock runs down.</content>
[UsesAnimation("UI_battle_announcement_new", Sets = "timer timer_display cancel", States = "UI_battle_fin")]
[UsesAnimation("UI_battle_announcement_new", At = "UI_battle_countdown", Sets = "count")]
public sealed partial class Scene_Battle
{
    private const string LastMusic = "BGM_battle_last";
    private const float LastMinute = 60;
    private const float LastHalfMinute = 30;
    private const float CountdownStart = 11;

    /// <summary>Music that begins with the battle; none when it plays already.</summary>
    private StageBgm m_StageBgm;

    private Node m_announcementUI;
    private Animator m_CountUI;
    private int m_announcementStep;
    private int m_OldCountDownTime;

    private Animator Announcement => m_announcementUI.Get<Animator>();

    private void SetupAnnouncements()
    {
        m_announcementUI = Open("UI_battle_announcement_new", m_Node_Chat);
        m_CountUI = m_announcementUI.Part<Animator>("UI_battle_countdown");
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
        if (m_announcementStep == 0 && remaining <= LastMinute)
        {
            Announce(1);
            if (Plan.Chance.m_BgmName.Length == 0)
            {
                PlayMusicOfLastMinute();
            }
        }
        else if (m_announcementStep == 1 && remaining <= LastHalfMinute)
        {
            Announce(2);
        }

        if (remaining is >= 0 and < CountdownStart && (int)remaining != m_OldCountDownTime)
        {
            m_OldCountDownTime = (int)remaining;
            m_CountUI.SetInt("count", m_OldCountDownTime);
        }
    }

    private void Announce(int step)
    {
        m_announcementStep = step;
        Announcement.SetInt("timer", step);
        Announcement.SetBool("timer_display", true);
    }

    /// <summary>The opening has the stage to itself, unless the stage's music plays already.</summary>
    private void PrepareStageMusic()
    {
        if (m_StageBgm is null || AppManager.Audio.GetNameBGM() == m_StageBgm.m_Name)
        {
            m_StageBgm = null;
            return;
        }

        AppManager.Audio.StopBGM();
        m_StageBgm.m_Clip = LoadMusic(m_StageBgm.m_File);
    }

    private void PlayStageMusic()
    {
        if (m_StageBgm is null)
        {
            return;
        }

        if (m_StageBgm.m_Loop)
        {
            AppManager.Audio.PlayBGM(m_StageBgm.m_Clip);
        }
        else
        {
            AppManager.Audio.PlayJingle(m_StageBgm.m_Clip);
        }
    }

    /// <summary>The fight grows hotter on the next bar line.</summary>
    private static void PlayMusicOfLastMinute()
    {
        if (AppManager.Audio.IsPlayBGM() && LoadMusic(LastMusic) is { } music)
        {
            AppManager.Audio.TakeOverBGM(music);
        }
    }

    /// <param name="name">With its bundle where a story has chosen the tune.</param>
    private static SoundClip LoadMusic(string name) => AppManager.Resource.LoadAudioOnce(name.Contains('/') ? name : "sound/" + name);
}
