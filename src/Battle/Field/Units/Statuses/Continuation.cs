namespace Quillmoor.Battle;

/// <summary>
/// A factor that holds for as long as the unit stands inside an aura: each tick asks for it anew, and the unit's next tick obeys.
/// </summary>
public struct Continuation()
{
    private bool _isRequested;
    private float _requestedValue = 1;

    public Battle_StageSkill m_Aura;

    /// <summary>It is in force in this tick.</summary>
    public bool m_ExecFlag { get; private set; }

    /// <summary>1 while it isn't in force.</summary>
    public float Value { get; private set; } = 1;

    public void Request(float value)
    {
        _isRequested = true;
        _requestedValue = value;
    }

    public void TakeRequest()
    {
        m_ExecFlag = _isRequested;
        Value = _isRequested ? _requestedValue : 1;
        _isRequested = false;
    }
}
