namespace Quillmoor.Battle;

public enum ReplayMode
{
    NO_REPLAY = 0,
    RECORD_REPLAY = 1,
    LOAD_REPLAY = 2,
}
