namespace Quillmoor.Battle;

/// <summary>What the player pays for cards with.</summary>
public sealed partial class Battle_Player
{
    public const float c_ActionPowerMax = 10;

    public float m_ActionPower = 5;

    public void SubActionPower(float value) => m_ActionPower = MathF.Max(m_ActionPower - value, 0);

    /// <summary>A gift of action power, shown where it comes from.</summary>
    public void PushMessage_PlusCost(Spot at, int points)
    {
        m_ActionPower = MathF.Min(m_ActionPower + points, c_ActionPowerMax);
        Context.Show.PushMessage_PlusCost(this, at, points);
    }

    partial void UpdateActionGauge();
}
