namespace Quillmoor.Records;

/// <summary>Stages of the tutorial.</summary>
public enum eTutorial
{
    END = 0,
    START = 1,
    DECK = 10,
    BATTLE_1 = 20,
    CAPUSEL = 40,
    STEPUP = 50,
    BATTLE_3 = 60,
    SKILLUP_REWARD = 70,
    SKILLUP = 75,
    CLASSUP_REWARD = 80,
    CLASSUP = 85,
    CLASSUP_END = 90,

    /// <summary>Everything is done except for viewing the ending.</summary>
    FINISH = 100
}
