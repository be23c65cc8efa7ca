namespace Quillmoor.Records;

/// <summary>What one step up in class, level or skill level costs and brings.</summary>
public sealed class M_STEP_PTN
{
    /// <summary>The pattern that the row belongs to.</summary>
    public int m_Ptn;

    /// <summary>The value that the step starts from.</summary>
    public int m_Step;

    /// <summary>King chips granted.</summary>
    public int m_Reward_Num;

    public int m_Material_Coin_Num;

    /// <summary>Ids and counts of the materials, read position by position.</summary>
    public string m_Material_ItemIDJson = "[]";

    public string m_Material_ItemNumJson = "[]";

    public M_STEP_PTN Clone() => (M_STEP_PTN)MemberwiseClone();
}
