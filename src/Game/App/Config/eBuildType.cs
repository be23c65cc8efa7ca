namespace Quillmoor.Game;

public enum eBuildType
{
    NORMAL = 0,
    RELEASE = 1,
    BAT = 2,
    MONITOR = 3,
    SCENARIO = 4,
    STRESSTEST = 5,
    NUM = 6,
}
