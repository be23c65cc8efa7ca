using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>The music, which continues from page to page, and sounds, which end with their page.</content>
public sealed partial class UIEventWindow
{
    private const string PlayedMusic = "PlayBGM";
    private const string FadingMusic = "FadeBGM";
    private const string FadingSound = "StopSE";

    /// <summary>As long as loading and the opening take at least.</summary>
    private const float SecondsToBattle = 6;

    /// <summary>The parent of all sounds, which are found by name.</summary>
    public Node soundNode;

    private readonly List<BGMControl> _bgmControls = [];
    private string _currentBgmName = "";

    public void LoadSound(string name) => AppManager.Resource.LoadAudioClip(GetSoundPathName(name));

    public void PlayBGM(string name, float fadeTime, bool record)
    {
        if (IsSame(name, _currentBgmName))
        {
            return;
        }

        StopBGM(fadeTime);

        // Music for the battle, from a later page, would play at the same time.
        AppManager.Audio.StopBGM();
        MakeSound(PlayedMusic, PlayedMusic).PlayFade(AppManager.Resource.LoadAudioClip(GetSoundPathName(name)), fadeTime);
        Remember(name, fadeTime, record, goesOn: false);
    }

    public void PlayBGMAudioManager(string name, float fadeTime, bool record)
    {
        if (!Scene_Scenario.Instance.IsBackMenuBattle())
        {
            PlayBGM(name, fadeTime, record);
            return;
        }

        StopBGM(fadeTime);
        AppManager.Audio.PlayBGM(AppManager.Resource.LoadAudioClip(GetSoundPathName(name)));
        Remember(name, fadeTime, record, goesOn: true);
    }

    /// <summary>Doesn't stop music that continues in the battle.</summary>
    public void StopBGM(float fadeTime)
    {
        FadeOut(PlayedMusic, FadingMusic, fadeTime);
        _currentBgmName = "";
    }

    /// <summary>The battle's own music starts with the fight, several seconds after the last page.</summary>
    public void LetMusicFadeIntoBattle()
    {
        if (soundNode.Find(PlayedMusic) is { } music)
        {
            music.SetParent(AppManager.Audio.Node);
            music.Get<SoundPlay>().StopFade(SecondsToBattle);
        }
    }

    public void RegistBGMSerial(string name) => Scene_Scenario.Instance.RegistBGMSerial = GetSoundPathName(name);

    public void PlaySE(string name, float volume, bool loop) =>
        MakeSound("PlaySE", name).PlayCore(AppManager.Resource.LoadAudioClip(GetSoundPathName(name)), volume, loop);

    public void StopSE(string name, float fadeTime) => FadeOut(name, FadingSound, fadeTime);

    /// <summary>A name with an @ is one of the game's common sounds, others belong to the story.</summary>
    private static string GetSoundPathName(string name) => AppManager.Resource.GetSpelledPath(
        name.Contains('@') ? "sound/" + name.Replace("@", "") : $"{Scene_Scenario.GetBandleName()}/{name}");

    private SoundPlay MakeSound(string template, string name)
    {
        var sound = AppManager.Resource.Scene_Prefab(template);
        sound.SetParent(soundNode);
        sound.Name = name;
        return sound.Get<SoundPlay>();
    }

    private void Remember(string name, float fadeTime, bool record, bool goesOn)
    {
        _currentBgmName = name;
        Scene_Scenario.Instance.IsBGMSerial = goesOn;
        if (record)
        {
            _bgmControls.Add(new BGMControl(_scenarioNo, goesOn, name, fadeTime));
        }
    }

    /// <summary>Renames the fading sound, so that it isn't mistaken for the next one of its name.</summary>
    private void FadeOut(string name, string fading, float fadeTime)
    {
        // Not Find: a sound's name may contain slashes.
        if (soundNode.FindDeep(name) is { } sound)
        {
            sound.Name = fading;
            sound.Get<SoundPlay>().StopFade(fadeTime);
        }
    }

    private void FadeSE()
    {
        const float seconds = 0.5f;
        foreach (var sound in soundNode.Children.Where(sound => sound.Name is not (PlayedMusic or FadingMusic or FadingSound)).ToArray())
        {
            StopSE(sound.Name, seconds);
        }
    }

    private bool IsCtrlBgm(int page) => _bgmControls.Exists(music => music.page == page);

    /// <summary>Plays the music of a page that the reader has turned back to.</summary>
    private void CtrlBgmData(int page)
    {
        if (_bgmControls.FindLast(music => music.page <= page) is not { } music || IsSame(music.bgmName, _currentBgmName))
        {
            return;
        }

        if (music.goesOn)
        {
            PlayBGMAudioManager(music.bgmName, music.fadeTime, record: false);
        }
        else
        {
            PlayBGM(music.bgmName, music.fadeTime, record: false);
        }
    }

    /// <param name="goesOn">Whether the music continues in the battle.</param>
    private sealed record BGMControl(int page, bool goesOn, string bgmName, float fadeTime);
}
