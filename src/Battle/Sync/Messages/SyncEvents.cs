namespace Quillmoor.Battle;

/// <summary>The lockstep's own messages. Up to <see cref="LAST_SCENE_CODE"/> the numbers are those of <see cref="SceneEvent"/>.</summary>
public static class SyncEvents
{
    public const byte LAST_SCENE_CODE = 50;

    /// <summary>"I am ready", with the player's id.</summary>
    public const byte SYNCED_START_CODE = 55;

    /// <summary>"I play on alone", with the player's id.</summary>
    public const byte EXIT_NOTICE = 75;

    /// <summary>"My battle is over", with the player's id.</summary>
    public const byte EXIT_NOTICE_NORMAL = 76;

    /// <summary>A player's input for one tick.</summary>
    public const byte SEND_CODE = 100;

    /// <summary>One of the control bytes below.</summary>
    public const byte CONTROL_CODE = 150;

    /// <summary>A sign of life, with the player's id, a tick and what the battle looks like there.</summary>
    public const byte CHECKSUM_CODE = 199;

    public const byte CONTROL_EVENT_PAUSE = 0;
    public const byte CONTROL_EVENT_RUN = 1;
    public const byte CONTROL_EVENT_END = 3;
}
