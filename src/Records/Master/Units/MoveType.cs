namespace Quillmoor.Records;

public enum MoveType
{
    GROUND = 0,
    SKY = 1
}
