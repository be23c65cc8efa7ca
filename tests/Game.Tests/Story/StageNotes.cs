using Quillmoor.Engine;

namespace Quillmoor.Game.Tests;

/// <summary>Records what a page does.</summary>
internal sealed class StageNotes : IScenarioStage
{
    private readonly List<string> _notes = [];

    public bool clicked { get; set; }

    public bool disableSkip { get; set; }

    public bool waitForClick { get; set; } = true;

    public Sprite FindImage(string name) => null;

    public void FadeBG(string name, float duration) => _notes.Add(FormattableString.Invariant($"picture {name} {duration}"));

    public void KeepBG() => _notes.Add("same picture");

    public void ChangeBGScale(float scale, float duration) => _notes.Add(FormattableString.Invariant($"zoom {scale} {duration}"));

    public void SetTextAlpha(float alpha, float duration) => _notes.Add(FormattableString.Invariant($"text {alpha} {duration}"));

    public void PlayBGM(string name, float fadeTime, bool record) => _notes.Add("music " + name);

    public void PlayBGMAudioManager(string name, float fadeTime, bool record) => _notes.Add("lasting music " + name);

    public void StopBGM(float fadeTime) => _notes.Add("quiet");

    public void RegistBGMSerial(string name) => _notes.Add("regist " + name);

    public void PlaySE(string name, float volume, bool loop) => _notes.Add("sound " + name);

    public void StopSE(string name, float fadeTime) => _notes.Add("no sound " + name);

    public void LoadSound(string name) => _notes.Add("load " + name);

    public override string ToString() => string.Join(", ", _notes);
}
