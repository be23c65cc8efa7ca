using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>What the player pays for cards with.</summary>
public sealed partial class Battle_Player
{
    public const float c_ActionPowerMax = 10;

    public float m_ActionPower = 5;

    private float RecoveryTime => Context.IsMultiBattle ? Context.Tuning.m_MultiActionRecovery : Context.Tuning.m_ActionRecovery;

    public void SubActionPower(float value) => m_ActionPower = MathF.Max(m_ActionPower - value, 0);

    /// <summary>A gift of action power, shown where it comes from.</summary>
    public void PushMessage_PlusCost(Spot at, int points)
    {
        m_ActionPower = MathF.Min(m_ActionPower + points, c_ActionPowerMax);
        Context.Show.PushMessage_PlusCost(this, at, points);
    }

    private void UpdateActionGauge()
    {
        if (!Context.IsBattle || m_CostStop)
        {
            return;
        }

        var rate = 1 / RecoveryTime * Measure.FixedDeltaTime;
        rate *= Context.IsSpeed1_5Time ? 1.5f : Context.IsSpeed2Time ? 2 : 1;
        if (Context.m_TagMatchBattle && GetFieldSide() == eFieldSide.BACK)
        {
            rate *= Context.Settings.TagMatch.CostSpeed;
        }

        m_ActionPower = MathF.Min(m_ActionPower + rate, c_ActionPowerMax);
    }
}
