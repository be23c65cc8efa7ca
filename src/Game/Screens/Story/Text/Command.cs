using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>An action at a certain time of a page. When a tap skips past it, <see cref="Skip"/> is called instead.</summary>
/// <param name="startTime">Seconds on the page's clock.</param>
public abstract record Command(float startTime)
{
    public abstract void Exec(IScenarioStage stage);

    public virtual void Skip(IScenarioStage stage) => Exec(stage);
}

/// <param name="bgStr">Empty for the previous picture.</param>
public sealed record BGFadeCommand(float startTime, string bgStr, float duration, bool execOnSkip = true) : Command(startTime)
{
    private const float Quickly = 0.1f;

    public override void Exec(IScenarioStage stage) => stage.FadeBG(bgStr, duration);

    public override void Skip(IScenarioStage stage)
    {
        if (execOnSkip)
        {
            stage.FadeBG(bgStr, Quickly);
        }
        else
        {
            stage.KeepBG();
        }
    }
}

public sealed record BGScaleCommand(float startTime, float scale, float duration) : Command(startTime)
{
    public override void Exec(IScenarioStage stage) => stage.ChangeBGScale(scale, duration);
}

public sealed record SetTextAlpha(float startTime, float alpha, float duration) : Command(startTime)
{
    private const float Quickly = 0.1f;

    public override void Exec(IScenarioStage stage) => stage.SetTextAlpha(alpha, duration);

    public override void Skip(IScenarioStage stage) => stage.SetTextAlpha(alpha, Quickly);
}

/// <param name="volume">In percent; music ignores it.</param>
/// <param name="isAudioBGM">Whether the music continues in the battle.</param>
public sealed record PlayBGMCommand(float startTime, string bgmID, int volume, float fadeTime, bool isAudioBGM) : Command(startTime)
{
    public override void Exec(IScenarioStage stage)
    {
        Log.Info($"[TextFX]Play BGM id={bgmID} vol={volume} fade={fadeTime}");
        if (isAudioBGM)
        {
            stage.PlayBGMAudioManager(bgmID, fadeTime, record: true);
        }
        else
        {
            stage.PlayBGM(bgmID, fadeTime, record: true);
        }
    }
}

public sealed record StopBGMCommand(float startTime, float fadeTime) : Command(startTime)
{
    public override void Exec(IScenarioStage stage)
    {
        Log.Info($"[TextFX]Stop BGM fade={fadeTime}");
        stage.StopBGM(fadeTime);
    }
}

public sealed record PlaySECommand(float startTime, string seID, float volume = 1, bool loop = false) : Command(startTime)
{
    public override void Exec(IScenarioStage stage)
    {
        Log.Info($"[TextFX]Play SE id={seID} vol={volume} loop={loop}");
        stage.PlaySE(seID, volume, loop);
    }

    public override void Skip(IScenarioStage stage)
    {
    }
}

public sealed record StopSECommand(float startTime, string seID, float fadeTime) : Command(startTime)
{
    public override void Exec(IScenarioStage stage)
    {
        Log.Info($"[TextFX]Stop SE id={seID} fadeTime={fadeTime}");
        stage.StopSE(seID, fadeTime);
    }
}

/// <summary>Blocks taps, or allows them again.</summary>
public sealed record DisableSkip(float startTime, bool disable) : Command(startTime)
{
    public override void Exec(IScenarioStage stage) => stage.disableSkip = disable;

    public override void Skip(IScenarioStage stage)
    {
    }
}

/// <summary>Lets the page end without a tap from here on.</summary>
public sealed record AutoFinishCommand(float startTime) : Command(startTime)
{
    public override void Exec(IScenarioStage stage) => (stage.disableSkip, stage.waitForClick) = (true, false);
}
