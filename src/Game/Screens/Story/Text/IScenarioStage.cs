using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>What a page's commands control: pictures, music and sounds behind the text, and the handling of taps.</summary>
public interface IScenarioStage
{
    /// <summary>Whether there was a tap that hasn't been handled yet.</summary>
    bool clicked { get; set; }

    /// <summary>Whether taps are held back.</summary>
    bool disableSkip { get; set; }

    /// <summary>Whether the page waits for a tap before it ends.</summary>
    bool waitForClick { get; set; }

    /// <summary>A picture to show between the characters; null when it doesn't exist.</summary>
    Sprite? FindImage(string name);

    void FadeBG(string name, float duration);

    /// <summary>Call when a tap has skipped an inserted picture, so that the return from it changes nothing.</summary>
    void KeepBG();

    void ChangeBGScale(float scale, float duration);

    void SetTextAlpha(float alpha, float duration);

    /// <param name="record">Whether to play it again when the reader turns back to this page.</param>
    void PlayBGM(string name, float fadeTime, bool record);

    /// <summary>Plays music that continues in the battle.</summary>
    void PlayBGMAudioManager(string name, float fadeTime, bool record);

    void StopBGM(float fadeTime);

    /// <summary>Sets the music of the battle that follows.</summary>
    void RegistBGMSerial(string name);

    void PlaySE(string name, float volume, bool loop);

    void StopSE(string name, float fadeTime);

    void LoadSound(string name);
}
