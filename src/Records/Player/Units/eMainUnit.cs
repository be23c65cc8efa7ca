namespace Quillmoor.Records;

public enum eMainUnit
{
    King = 0,
    Healer = 1,
    Guard = 2
}
