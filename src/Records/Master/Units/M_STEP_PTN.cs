namespace Quillmoor.Records;

/// <summary>The cost and the reward of one upgrade in class, level or skill level.</summary>
public sealed class M_STEP_PTN
{
    /// <summary>The pattern that the row belongs to.</summary>
    public int m_Ptn;

    /// <summary>The class, level or skill level before the upgrade.</summary>
    public int m_Step;

    /// <summary>Number of king chips granted.</summary>
    public int m_Reward_Num;

    public int m_Material_Coin_Num;

    /// <summary>Ids and counts of the materials, as parallel arrays.</summary>
    public string m_Material_ItemIDJson = "[]";

    public string m_Material_ItemNumJson = "[]";

    public M_STEP_PTN Clone() => (M_STEP_PTN)MemberwiseClone();
}
