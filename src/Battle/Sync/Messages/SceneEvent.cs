using Quillmoor.Records;

namespace Quillmoor.Battle;

public delegate void OnSceneEvent(SceneEvent what, ReadOnlySpan<byte> content, int senderId);

/// <summary>
/// Messages between the clients of a battle outside the lockstep. The numbers end at <see cref="SyncEvents.LAST_SCENE_CODE"/>.
/// </summary>
public enum SceneEvent : byte
{
    /// <summary>A player's profile and units.</summary>
    SETUP_DATA = 10,

    /// <summary>The sender has entered the battle scene.</summary>
    ENTERED_SCENE = 15,

    /// <summary>The sender is ready to begin.</summary>
    SETUP_FINISHED = 16,

    /// <summary>A player's chat stamp, by its number.</summary>
    CHAT_STAMP = 18,

    /// <summary>Whether the players fight each other or play together.</summary>
    BATTLE_MODE = 19,

    /// <summary>A late spectator's request for the record of the battle. The relay knows this code, too.</summary>
    RECORD_PLEASE = RelayTerms.RecordPlease,

    /// <summary>The answer to <see cref="RECORD_PLEASE"/>.</summary>
    RECORD = 34
}
