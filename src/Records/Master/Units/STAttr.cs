namespace Quillmoor.Records;

/// <summary>Effects that a unit causes on others or itself.</summary>
[Flags]
public enum STAttr
{
    PARALYSIS = 1,
    CONFUSION = 2,
    POISON = 4,
    SLEEP = 8,
    STUN = 16,
    STONE = 32,
    MOVE_SPEEDUP = 64,
    MOVE_SPEEDDOWN = 128,
    ATTACK_SPEEDUP = 256,
    ATTACK_SPEEDDOWN = 512,
    ATTACK_POWERUP = 1024,
    ATTACK_POWERDOWN = 2048
}
