/*
 * Stages of the lockstep; Update advances ticks only while RUNNING.
 */
namespace Quillmoor.Battle;

public enum SyncState
{
    NOT_STARTED = 0,
    WAITING_PLAYERS = 1,
    RUNNING = 2,
    PAUSED = 3,
    ENDED = 4
}
