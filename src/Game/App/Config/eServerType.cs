namespace Quillmoor.Game;

/// <summary>Server environments. Their names are used in the settings' key, the push topic and the redirect's host names.</summary>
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
