namespace Quillmoor.Records;

/// <summary>Progress of the crossover story.</summary>
public sealed class T_SCENARIO_NX5
{
    public int m_UserID;
    public int m_Chapter;
    public string m_UpdateDatetime = "";
}
