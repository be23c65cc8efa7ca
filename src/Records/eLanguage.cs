namespace Quillmoor.Records;

public enum eLanguage
{
    JP = 0,
    EN = 1
}
