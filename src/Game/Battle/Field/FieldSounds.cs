using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>The sounds of the battlefield.</summary>
public sealed class FieldSounds : Component, IBattleShow
{
    /// <summary>6 dB less than elsewhere, because so much sounds at once.</summary>
    private const float BattleVolume = 0.925f;

    private const int MostAlikeAtOnce = 3;
    private const float AtOnce = 0.08f;

    /// <summary>When each sound was last started, and how often since.</summary>
    private readonly Dictionary<string, (double Time, int Count)> _begun = [];

    private const float FadeSeconds = 0.3f;

    /// <summary>Seconds in which looping sounds fall silent when the battle is paused.</summary>
    private const float PauseFade = 0.15f;

    /// <summary>Seconds between two warnings that the player's king is hit.</summary>
    private const float KingWarning = 0.8f;

    /// <summary>Sounds that play until their owner stops them.</summary>
    private readonly Dictionary<object, SoundPlay> _loops = [];

    private double _kingWarned;
    private float _loopVolume = 1;

    public void PlaySE(string soundName)
    {
        if (!IsTooMany(soundName) && Find(soundName) is { } clip)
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

    public void SetColorAnim(Battle_StageUnit unit, ColorAnim anim)
    {
        if (anim == ColorAnim.TAP_START)
        {
            PlaySE(nameof(eBTSEID.SE_BT_skill_generate_flash));
        }
        else if (anim == ColorAnim.DAMAGE_KING && unit.IsKing && unit.m_Player == Scene_Battle.Instance.m_MyPlayer
            && Time.Since(_kingWarned) > KingWarning)
        {
            _kingWarned = Time.Now;
            PlaySE("SE_BT_king_hurt");
        }
    }

    public void PushMessage_PlusCost(Battle_Player player, Spot at, int points) => PlaySE("SE_BT_skill_731_bar");

    /// <summary>Fades out all looping sounds when the battle is decided.</summary>
    public void FadeLoops()
    {
        foreach (var loop in _loops.Values.Where(loop => loop.IsAlive()))
        {
            loop.StopFade(FadeSeconds);
        }

        _loops.Clear();
    }

    protected override void OnCreate() => AppManager.Audio.SetVolume(eVolGroup.VOL_MASTER, BattleVolume);

    protected override void OnDestroy()
    {
        if (AppManager.IsInstance)
        {
            AppManager.Audio.SetVolume(eVolGroup.VOL_MASTER, 1);
        }
    }

    /// <summary>Looping sounds are silent while the field stands still, and the volume of the wind changes.</summary>
    protected override void OnStep()
    {
        var step = Time.Delta / PauseFade;
        _loopVolume = Math.Clamp(_loopVolume + (Delta > 0 ? step : -step), 0, 1);
        foreach (var (owner, loop) in _loops)
        {
            if (loop.IsAlive())
            {
                loop.SetVolume(VolumeOf(owner));
            }
        }
    }

    private float VolumeOf(object owner) => _loopVolume * (owner is GimmickData gimmick ? gimmick.m_Volume : 1);

    private void Start(object owner, string soundName)
    {
        Stop(owner, atOnce: true);
        if (Find(soundName) is { } clip)
        {
            var loop = Make(clip);
            loop.PlayCore(clip, VolumeOf(owner), loop: true);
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

    /// <summary>Limits identical sounds at the same moment, which would only be loud.</summary>
    private bool IsTooMany(string soundName)
    {
        var (time, count) = _begun.GetValueOrDefault(soundName);
        if (Time.Since(time) > AtOnce)
        {
            (time, count) = (Time.Now, 0);
        }

        _begun[soundName] = (time, count + 1);
        return count >= MostAlikeAtOnce;
    }

    private SoundPlay Make(SoundClip clip) => new Node(clip.Name, Node).Add<SoundPlay>();

    /// <summary>An empty name is silent.</summary>
    private static SoundClip? Find(string name) => string.IsNullOrEmpty(name) ? null : Scene_Battle.Instance.SoundList.Find(name);
}
