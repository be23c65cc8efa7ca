using Quillmoor.Records;

namespace Quillmoor.Battle;

public delegate void OnSceneEvent(SceneEvent what, ReadOnlySpan<byte> content, int senderId);

/// <summary>
/// What the clients of a battle tell each other besides its lockstep. The numbers end at <see cref="SyncEvents.LAST_SCENE_CODE"/>.
/// </summary>
public enum SceneEvent : byte
{
    /// <summary>Who somebody is, and which units they bring.</summary>
    SETUP_DATA = 10,

    /// <summary>"I have come to the battle".</summary>
    ENTERED_SCENE = 15,

    /// <summary>"For me it can begin".</summary>
    SETUP_FINISHED = 16,

    /// <summary>A player says something, with the stamp's number.</summary>
    CHAT_STAMP = 18,

    /// <summary>Whether the players fight each other or somebody else together.</summary>
    BATTLE_MODE = 19,

    /// <summary>Somebody who has come to watch wants to know what has happened until now. The relay knows it, too.</summary>
    RECORD_PLEASE = RelayTerms.RecordPlease,

    /// <summary>The answer.</summary>
    RECORD = 34
}
