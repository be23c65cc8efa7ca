using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Routes the sounds of a node and everything below it to the effects group.</summary>
public sealed class PresetAudioOutput : Component
{
    public static void SetAudioMixerGroupChildrens(eAudio group, Node node)
    {
        foreach (var player in node.AllBelow<SoundPlayer>())
        {
            player.Group = AppAudio.GetAudioMixerGroup(group);
        }
    }

    protected override void OnStart()
    {
        Enabled = false;
        SetAudioMixerGroupChildrens(eAudio.AUDIO_SE, Node);
    }
}
