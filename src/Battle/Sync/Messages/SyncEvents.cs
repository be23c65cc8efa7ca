using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Codes of the lockstep's messages. Codes up to <see cref="LAST_SCENE_CODE"/> belong to <see cref="SceneEvent"/>.</summary>
public static class SyncEvents
{
    public const byte LAST_SCENE_CODE = RelayTerms.LastSceneEvent;

    /// <summary>The client is ready; contains the player's id.</summary>
    public const byte SYNCED_START_CODE = 55;

    /// <summary>The client continues alone; contains the player's id.</summary>
    public const byte EXIT_NOTICE = 75;

    /// <summary>The client's battle has ended normally; contains the player's id.</summary>
    public const byte EXIT_NOTICE_NORMAL = 76;

    /// <summary>A player's input for one tick.</summary>
    public const byte SEND_CODE = 100;

    /// <summary>One of the control bytes below.</summary>
    public const byte CONTROL_CODE = 150;

    /// <summary>A heartbeat: the player's id, a tick and the battle's checksums in that tick.</summary>
    public const byte CHECKSUM_CODE = 199;

    public const byte CONTROL_EVENT_PAUSE = 0;
    public const byte CONTROL_EVENT_RUN = 1;
    public const byte CONTROL_EVENT_END = 3;
}
