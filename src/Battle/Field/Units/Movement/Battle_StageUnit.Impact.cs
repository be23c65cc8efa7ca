namespace Quillmoor.Battle;

/// <summary>What wears on the unit in every tick, and blows that throw it back.</summary>
public sealed partial class Battle_StageUnit
{
    public Vec2 m_NockBackVec;
    public float m_NockBackTime;
    public float m_NockBackPower;

    /// <summary>Seconds for which the unit stands still after a knock-back.</summary>
    public float m_NockBackStopTime;

    /// <summary>Seconds until the unit loses its next share of life.</summary>
    public float m_LifeSubTimming;

    /// <param name="source">Where the blow comes from.</param>
    public void SetNockBack(Vec2 source, float power) => throw new NotImplementedException();

    partial void CalcImpact();

    private bool NockBackStopExec()
    {
        var stopped = m_NockBackStopTime > 0;
        m_NockBackStopTime = CountDown(m_NockBackStopTime);
        return stopped;
    }
}
