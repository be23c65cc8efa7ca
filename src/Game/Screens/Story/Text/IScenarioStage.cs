using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>What the commands of a page act on: pictures, music and sounds behind the text, and how taps are taken.</summary>
public interface IScenarioStage
{
    /// <summary>A tap that nobody has acted on yet.</summary>
    bool clicked { get; set; }

    /// <summary>Taps wait until this is over.</summary>
    bool disableSkip { get; set; }

    /// <summary>False lets the page end by itself.</summary>
    bool waitForClick { get; set; }

    /// <summary>A picture to stand among the letters; none when there is no such picture.</summary>
    Sprite FindImage(string name);

    void FadeBG(string name, float duration);

    void ChangeBGScale(float scale, float duration);

    void SetTextAlpha(float alpha, float duration);

    /// <param name="record">Remembers it for readers who turn back.</param>
    void PlayBGM(string name, float fadeTime, bool record);

    /// <summary>Music that goes on into the battle.</summary>
    void PlayBGMAudioManager(string name, float fadeTime, bool record);

    void StopBGM(float fadeTime);

    /// <summary>Chooses the music of the battle that follows.</summary>
    void RegistBGMSerial(string name);

    void PlaySE(string name, float volume, bool loop);

    void StopSE(string name, float fadeTime);

    /// <summary>Makes a sound ready.</summary>
    void LoadSound(string name);
}
