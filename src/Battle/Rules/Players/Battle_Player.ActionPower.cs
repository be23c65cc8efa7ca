using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>The player's action power, which pays for cards.</summary>
public sealed partial class Battle_Player
{
    public const float c_ActionPowerMax = 10;

    public float m_ActionPower = 5;

    /// <summary>Seconds left in which action power comes back twice as fast. No rule of the game sets it so far.</summary>
    public float m_BoostTimer;

    /// <summary>
    /// Action power gained beyond the limit. Other clients pay for a card slightly later than the player who plays it, and the player had
    /// room for these points.
    /// </summary>
    private float _overflow;

    private float RecoveryTime => Context.IsMultiBattle ? Context.Tuning.m_MultiActionRecovery : Context.Tuning.m_ActionRecovery;

    public void SubActionPower(float value) => m_ActionPower = MathF.Max(m_ActionPower - value, 0);

    /// <summary>Adds action power, with an effect at its source.</summary>
    public void PushMessage_PlusCost(Spot at, int points)
    {
        _overflow += MathF.Max(m_ActionPower + points - c_ActionPowerMax, 0);
        m_ActionPower = MathF.Min(m_ActionPower + points, c_ActionPowerMax);
        Context.Show.PushMessage_PlusCost(this, at, points);
    }

    /// <summary>Whether a player at another client can have paid this amount.</summary>
    internal bool CanHavePaid(float cost, float spare)
    {
        var missing = MathF.Max(cost - spare - m_ActionPower, 0);
        if (missing > _overflow)
        {
            return false;
        }

        _overflow -= missing;
        return true;
    }

    private void UpdateActionGauge()
    {
        if (!Context.IsBattle || m_CostStop)
        {
            return;
        }

        var rate = 1 / RecoveryTime * Measure.FixedDeltaTime;
        if (m_BoostTimer > 0)
        {
            rate *= 2;
            m_BoostTimer -= Measure.FixedDeltaTime;
        }

        rate *= Context.IsSpeed1_5Time ? 1.5f : Context.IsSpeed2Time ? 2 : 1;
        if (Context.Settings.TagMatch is { } match && GetFieldSide() == eFieldSide.BACK)
        {
            rate *= match.CostSpeed;
        }

        m_ActionPower = MathF.Min(m_ActionPower + rate, c_ActionPowerMax);
    }
}
