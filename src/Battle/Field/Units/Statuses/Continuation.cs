namespace Quillmoor.Battle;

/// <summary>
/// A factor that applies while the unit is inside an aura. The aura requests it again in each tick, and it takes effect in the unit's next
/// one.
/// </summary>
public struct Continuation()
{
    private bool _isRequested;
    private float _requestedValue = 1;

    public Battle_StageSkill? m_Aura;

    /// <summary>Whether it applies in this tick.</summary>
    public bool m_ExecFlag { get; private set; }

    /// <summary>1 while it doesn't apply.</summary>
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
