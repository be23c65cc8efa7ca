using System.Globalization;
using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Shows a player's action power.</summary>
[UsesAnimation("ActionGauge", Sets = "action used full flash")]
public sealed class ActionGauge : Component, IBattleShow
{
    public Picture m_Bar;
    public Label m_Number;
    public Animator m_Animator;

    private int _playerGaugeNumNow = -1;

    /// <summary>Null while no player's cards are shown.</summary>
    public Battle_Player? Player { get; set; }

    /// <summary>Called when the player gains action power.</summary>
    public void PushMessage_PlusCost(Battle_Player player, Spot at, int points)
    {
        if (player == Player)
        {
            m_Animator.SetTrigger("flash");
        }
    }

    protected override void OnStep()
    {
        if (Player is not { } player)
        {
            return;
        }

        m_Bar.Fill = player.m_ActionPower / Battle.Battle_Player.c_ActionPowerMax;
        m_Animator.SetBool("full", m_Bar.Fill >= 1);
        var points = (int)player.m_ActionPower;
        if (points != _playerGaugeNumNow)
        {
            m_Animator.SetTrigger(points > _playerGaugeNumNow ? "action" : "used");
            _playerGaugeNumNow = points;
            m_Number.Text = points.ToString(CultureInfo.InvariantCulture);
        }
    }
}
