namespace Quillmoor.Battle;

/// <summary>Damage or healing inside an aura: immediately when it starts to apply, then periodically.</summary>
public struct PeriodicContinuation
{
    private bool _isRequested;
    private bool _isRunning;
    private float _timing;
    private float _timingCount;

    /// <summary>Whether it applies in this tick.</summary>
    public bool m_ExecFlag { get; private set; }

    public float m_Value { get; private set; }

    public Battle_StageUnit? m_Unit { get; private set; }

    /// <summary>Stored with the request, in case the attacker falls.</summary>
    public int m_ID { get; private set; }

    /// <param name="timing">Seconds between two effects.</param>
    public void Request(float timing, float value, Battle_StageUnit? attacker)
    {
        _isRequested = true;
        _timing = timing;
        m_Value = value;
        m_Unit = attacker;
        m_ID = attacker.IsAlive() ? attacker.m_CurrentUnitParam.m_UnitID : 0;
    }

    public void TakeRequest()
    {
        m_ExecFlag = _isRequested;
        _isRequested = false;
    }

    /// <summary>Advances by one tick; true if the unit is affected in it.</summary>
    public bool IsDue()
    {
        if (!m_ExecFlag)
        {
            _isRunning = false;
            return false;
        }

        if (_isRunning)
        {
            _timingCount -= Measure.FixedDeltaTime;
            if (_timingCount > 0)
            {
                return false;
            }
        }

        _isRunning = true;
        _timingCount = _timing;
        return true;
    }
}
