using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>What the battlefield sounds like.</summary>
public sealed class FieldSounds : Component, IBattleShow
{
    /// <summary>Sounds that go on until their owner ends them.</summary>
    private readonly Dictionary<object, SoundPlay> _loops = [];

    public void PlaySE(string soundName)
    {
        if (Find(soundName) is { } clip)
        {
            Make(clip).Play(clip);
        }
    }

    public void StartLoop(Battle_StageUnit unit, LoopSound sound, string soundName) => Start((unit, sound), soundName);

    public void StopLoop(Battle_StageUnit unit, LoopSound sound) => Stop((unit, sound), atOnce: true);

    public void StartSkillLoop(Battle_StageSkill skill, string soundName) => Start(skill, soundName);

    public void StopSkillLoop(Battle_StageSkill skill, bool atOnce) => Stop(skill, atOnce);

    public void StartGimmickLoop(GimmickData gimmick, eBTSEID sound) => Start(gimmick, sound.ToString());

    public void StopGimmickLoop(GimmickData gimmick) => Stop(gimmick, atOnce: true);

    public void UnitRemoved(Battle_StageUnit unit)
    {
        foreach (var sound in Enum.GetValues<LoopSound>())
        {
            StopLoop(unit, sound);
        }
    }

    private void Start(object owner, string soundName)
    {
        Stop(owner, atOnce: true);
        if (Find(soundName) is { } clip)
        {
            var loop = Make(clip);
            loop.PlayLoop(clip);
            _loops.Add(owner, loop);
        }
    }

    /// <param name="atOnce">Otherwise it plays to its end.</param>
    private void Stop(object owner, bool atOnce)
    {
        if (!_loops.Remove(owner, out var loop) || !loop.IsAlive())
        {
            return;
        }

        if (atOnce)
        {
            loop.Stop();
        }
        else
        {
            loop.SetLoop(false);
        }
    }

    private SoundPlay Make(SoundClip clip) => new Node(clip.Name, Node).Add<SoundPlay>();

    /// <summary>An empty name is silent.</summary>
    private static SoundClip Find(string name)
    {
        if (string.IsNullOrEmpty(name))
        {
            return null;
        }

        var clip = AppManager.Resource.LoadAudioClip("sound/" + name);
        if (clip is null)
        {
            Log.Warning($"There is no sound {name}.");
        }

        return clip;
    }
}
