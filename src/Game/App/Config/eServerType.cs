namespace Quillmoor.Game;

/// <summary>Server environments. Their names stand in the settings' key, the push topic and the redirect's host names.</summary>
public enum eServerType
{
    DEVELOP = 0,
    TORVANE = 1,
    BRIN = 2,
    DEMO = 3,
    PERSON = 4,
    STAGING = 5,
    XQV = 6,
    CBT = 7,
    PROD = 8,
    NUM = 9,
}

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

public enum eOsType
{
    NONE = 0,
    AND = 1,
    iOS = 2,
    WIN = 3,
    MAC = 4,
    ETC = 5,
}
