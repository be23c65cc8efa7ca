using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>What the battlefield sounds like.</summary>
public sealed class FieldSounds : Component, IBattleShow
{
    private readonly Dictionary<(Battle_StageUnit Unit, LoopSound Sound), SoundPlay> _unitLoops = [];
    private readonly Dictionary<Battle_StageSkill, SoundPlay> _skillLoops = [];

    public void PlaySE(string soundName) => Make(soundName)?.Play(Clip(soundName));

    public void StartLoop(Battle_StageUnit unit, LoopSound sound, string soundName)
    {
        StopLoop(unit, sound);
        if (MakeLoop(soundName) is { } loop)
        {
            _unitLoops.Add((unit, sound), loop);
        }
    }

    public void StopLoop(Battle_StageUnit unit, LoopSound sound)
    {
        if (_unitLoops.Remove((unit, sound), out var loop) && loop.IsAlive())
        {
            loop.Stop();
        }
    }

    public void StartSkillLoop(Battle_StageSkill skill, string soundName)
    {
        StopSkillLoop(skill, atOnce: true);
        if (MakeLoop(soundName) is { } loop)
        {
            _skillLoops.Add(skill, loop);
        }
    }

    public void StopSkillLoop(Battle_StageSkill skill, bool atOnce)
    {
        if (!_skillLoops.Remove(skill, out var loop) || !loop.IsAlive())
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

    public void UnitRemoved(Battle_StageUnit unit)
    {
        foreach (var sound in Enum.GetValues<LoopSound>())
        {
            StopLoop(unit, sound);
        }
    }

    private static SoundClip Clip(string name) => AppManager.Resource.LoadAudioClip("sound/" + name);

    /// <summary>An empty name is silent.</summary>
    private SoundPlay Make(string name)
    {
        if (string.IsNullOrEmpty(name))
        {
            return null;
        }

        if (Clip(name) is null)
        {
            Log.Warning($"There is no sound {name}.");
            return null;
        }

        return new Node(name, Node).Add<SoundPlay>();
    }

    private SoundPlay MakeLoop(string name)
    {
        var loop = Make(name);
        loop?.PlayLoop(Clip(name));
        return loop;
    }
}
